/**
 * A moment as the back end and the CMS write it: an ISO date, or date and time. One without a zone
 * is in UTC, else it would mean another moment on every phone.
 */
export type Instant = string | Date | null | undefined;

/** The festival's own clock, or the one that the phone shows in its status bar. */
export type Clock = 'hongKong' | 'phone';

const MINUTE = 60_000;
/** Hong Kong keeps the same time all year. */
const HONG_KONG_OFFSET = 8 * 60;

const MONTHS = 'Jan Feb Mar Apr May Jun Jul Aug Sep Oct Nov Dec'.split(' ');
export const WEEKDAYS = 'Sunday Monday Tuesday Wednesday Thursday Friday Saturday'.split(' ');

const ISO_TEXT = /^\d{4}-\d\d-\d\d(T[\d:.]+(?<zone>.*))?$/;

export function readInstant(instant: Instant): Date | null {
  if (typeof instant === 'string') {
    // Other texts are read as each phone likes: "05/03/2026" is a day in March or in May.
    const iso = ISO_TEXT.exec(instant.trim().replace(/^(.{10}) (?=\d)/, '$1T'));
    if (iso === null) return null;
    return readInstant(new Date(iso.groups?.zone === '' ? `${iso[0]}Z` : iso[0]));
  }
  return instant instanceof Date && !Number.isNaN(instant.getTime()) ? instant : null;
}

/** What a clock shows at a moment, in the UTC fields of a date: those no phone's zone can move. */
function readingOf(instant: Instant, clock: Clock): Date | null {
  const moment = readInstant(instant);
  if (moment === null) return null;
  const offset = clock === 'hongKong' ? HONG_KONG_OFFSET : -moment.getTimezoneOffset();
  return new Date(moment.getTime() + offset * MINUTE);
}

const twoDigits = (value: number) => String(value).padStart(2, '0');

/** What stands for each sign of a pattern. */
const SIGNS: Record<string, (reading: Date) => string | number | undefined> = {
  YYYY: (reading) => reading.getUTCFullYear(),
  MMM: (reading) => MONTHS[reading.getUTCMonth()],
  MM: (reading) => twoDigits(reading.getUTCMonth() + 1),
  M: (reading) => reading.getUTCMonth() + 1,
  DD: (reading) => twoDigits(reading.getUTCDate()),
  D: (reading) => reading.getUTCDate(),
  dddd: (reading) => WEEKDAYS[reading.getUTCDay()],
  ddd: (reading) => WEEKDAYS[reading.getUTCDay()]?.slice(0, 3),
  周: (reading) => `周${'日一二三四五六'.charAt(reading.getUTCDay())}`,
  HH: (reading) => twoDigits(reading.getUTCHours()),
  h: (reading) => ((reading.getUTCHours() + 11) % 12) + 1,
  mm: (reading) => twoDigits(reading.getUTCMinutes()),
  A: (reading) => (reading.getUTCHours() < 12 ? 'AM' : 'PM'),
};
const ANY_SIGN = new RegExp(Object.keys(SIGNS).join('|'), 'g');

/**
 * Writes a moment as the pattern says, with English names: 'DD/MM/YYYY (dddd)', 'MMM D', 'h:mm A'.
 * Gives "" for one that is missing or can't be read.
 */
export function formatInstant(
  instant: Instant,
  pattern: string,
  clock: Clock = 'hongKong',
): string {
  const reading = readingOf(instant, clock);
  if (reading === null) return '';
  return pattern.replace(ANY_SIGN, (sign) => String(SIGNS[sign]?.(reading)));
}

const formatters = new Map<string, Intl.DateTimeFormat>();

/** Writes a moment as people of a locale do: `{ weekday: 'long' }` gives "星期五" for "zh-TW". */
export function localizeInstant(
  instant: Instant,
  /** Without one, the phone's own. */
  locale: string | undefined,
  form: Intl.DateTimeFormatOptions,
  clock: Clock = 'hongKong',
): string {
  const reading = readingOf(instant, clock);
  if (reading === null) return '';
  // Kept, since to make one takes a phone longer than to draw the row that needs it.
  const key = JSON.stringify([locale, form]);
  const formatter =
    formatters.get(key) ?? new Intl.DateTimeFormat(locale, { ...form, timeZone: 'UTC' });
  formatters.set(key, formatter);
  // Newer tables put a narrow blank before AM and PM.
  return formatter.format(reading).replace(/\u202F/g, ' ');
}
