/**
 * A date, with or without a time, as the back end and the CMS send it (ISO 8601). Without a time
 * zone it is in UTC, so that it doesn't depend on the phone's own.
 */
export type Instant = string | Date | null | undefined;

/** The festival's own clock, or the one that the phone shows in its status bar. */
export type Clock = 'hongKong' | 'phone';

const MINUTE = 60_000;
/** Hong Kong has no daylight saving time. */
const HONG_KONG_OFFSET = 8 * 60;

const MONTHS = 'Jan Feb Mar Apr May Jun Jul Aug Sep Oct Nov Dec'.split(' ');
export const WEEKDAYS = 'Sunday Monday Tuesday Wednesday Thursday Friday Saturday'.split(' ');

const ISO_TEXT = /^\d{4}-\d\d-\d\d(T[\d:.]+(?<zone>.*))?$/;

export function readInstant(instant: Instant): Date | null {
  if (typeof instant === 'string') {
    // Other formats are rejected, since `Date` is free to guess: "05/03/2026" can be in March or in
    // May.
    const iso = ISO_TEXT.exec(instant.trim().replace(/^(.{10}) (?=\d)/, '$1T'));
    if (iso === null) return null;
    return readInstant(new Date(iso.groups?.zone === '' ? `${iso[0]}Z` : iso[0]));
  }
  return instant instanceof Date && !Number.isNaN(instant.getTime()) ? instant : null;
}

/**
 * Shifts a date so that its UTC fields hold the local time, since the phone's time zone doesn't
 * affect those.
 */
function localTimeOf(instant: Instant, clock: Clock): Date | null {
  const moment = readInstant(instant);
  if (moment === null) return null;
  const offset = clock === 'hongKong' ? HONG_KONG_OFFSET : -moment.getTimezoneOffset();
  return new Date(moment.getTime() + offset * MINUTE);
}

const twoDigits = (value: number) => String(value).padStart(2, '0');

/** What each token of a pattern is replaced with. */
const PATTERN_TOKENS: Record<string, (localTime: Date) => string | number | undefined> = {
  YYYY: (localTime) => localTime.getUTCFullYear(),
  MMM: (localTime) => MONTHS[localTime.getUTCMonth()],
  MM: (localTime) => twoDigits(localTime.getUTCMonth() + 1),
  M: (localTime) => localTime.getUTCMonth() + 1,
  DD: (localTime) => twoDigits(localTime.getUTCDate()),
  D: (localTime) => localTime.getUTCDate(),
  dddd: (localTime) => WEEKDAYS[localTime.getUTCDay()],
  ddd: (localTime) => WEEKDAYS[localTime.getUTCDay()]?.slice(0, 3),
  周: (localTime) => `周${'日一二三四五六'.charAt(localTime.getUTCDay())}`,
  HH: (localTime) => twoDigits(localTime.getUTCHours()),
  h: (localTime) => ((localTime.getUTCHours() + 11) % 12) + 1,
  mm: (localTime) => twoDigits(localTime.getUTCMinutes()),
  A: (localTime) => (localTime.getUTCHours() < 12 ? 'AM' : 'PM'),
};
const ANY_TOKEN = new RegExp(Object.keys(PATTERN_TOKENS).join('|'), 'g');

/**
 * Formats a date by a pattern, with English names: 'DD/MM/YYYY (dddd)', 'MMM D', 'h:mm A'. Returns
 * an empty string for a missing or invalid date.
 */
export function formatInstant(
  instant: Instant,
  pattern: string,
  clock: Clock = 'hongKong',
): string {
  const localTime = localTimeOf(instant, clock);
  if (localTime === null) return '';
  return pattern.replace(ANY_TOKEN, (token) => String(PATTERN_TOKENS[token]?.(localTime)));
}

/**
 * Chinese needs its script: the phone's engine doesn't know "zh-TW", and can take the phone's own
 * language instead.
 */
export type DateLocale = 'en-US' | `zh-${'Hant' | 'Hans'}-${string}`;

const formatters = new Map<string, Intl.DateTimeFormat>();

/** Formats a date for a locale: `{ weekday: 'long' }` returns "星期五" for "zh-Hant-TW". */
export function localizeInstant(
  instant: Instant,
  /** Undefined means the phone's locale. */
  locale: DateLocale | undefined,
  form: Intl.DateTimeFormatOptions,
  clock: Clock = 'hongKong',
): string {
  const localTime = localTimeOf(instant, clock);
  if (localTime === null) return '';
  // Cached, because creating a formatter takes longer on a phone than rendering the row that needs
  // it.
  const key = JSON.stringify([locale, form]);
  const formatter =
    formatters.get(key) ?? new Intl.DateTimeFormat(locale, { ...form, timeZone: 'UTC' });
  formatters.set(key, formatter);
  // Newer locale data (CLDR) has a narrow no-break space before AM and PM.
  return formatter.format(localTime).replace(/\u202F/g, ' ');
}
