import {
  formatInstant,
  localizeInstant,
  readInstant,
  type DateLocale,
  type Instant,
} from './instant';
import { formatHktClock } from './time';

/** The programme's times are shown in Hong Kong time, with this suffix. */
export const PROGRAMME_ZONE = '(GMT +8)';

const LOCALES: Partial<Record<string, DateLocale>> = {
  'zh-Hans': 'zh-Hans-CN',
  'zh-Hant': 'zh-Hant-TW',
};

/** The locale for dates in a language of the app. */
export const displayLocale = (language: string) => LOCALES[language] ?? 'en-US';

/** "Friday", "星期五" */
export const formatWeekday = (instant: Instant, language: string) =>
  localizeInstant(instant, displayLocale(language), { weekday: 'long' });

/** "21/3 (Friday)" */
export const formatProgrammeDay = (instant: Instant, language: string) =>
  `${formatInstant(instant, 'D/M')} (${formatWeekday(instant, language)})`;

/** "20/3 (Friday), 7:00 PM (GMT +8)"; empty without a readable start. */
export const formatSessionDateLine = (start: Instant, displayTime?: string | null) =>
  readInstant(start) === null
    ? ''
    : `${formatProgrammeDay(start, 'en')}, ${displayTime ?? ''} ${PROGRAMME_ZONE}`;

/** "Friday, March 20, 7:00 PM (GMT +8)", the date in the phone's locale; empty without a start. */
export function formatEventDateLine(start: Instant): string {
  const date = localizeInstant(start, undefined, {
    weekday: 'long',
    month: 'long',
    day: 'numeric',
  });
  return date === '' ? '' : `${date}, ${formatHktClock(start)} ${PROGRAMME_ZONE}`;
}

/** "Mar 21, 2025", or with the month written out. */
export const formatPublicationDate = (
  instant: Instant,
  language: string,
  month: 'short' | 'long' = 'short',
) =>
  localizeInstant(
    instant,
    displayLocale(language),
    { month, day: 'numeric', year: 'numeric' },
    'phone',
  );
