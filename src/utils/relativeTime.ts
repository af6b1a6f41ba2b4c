/*
 * Turns an instant into a translated age, trying minutes, hours and days in turn, so that each
 * count is at least 1. An unreadable instant gives an empty text.
 */
import { formatInstant, readInstant, type Instant } from './instant';

type AgeKey = 'justNow' | 'minutesAgo' | 'hoursAgo' | 'daysAgo';
type Translate = (key: `notifications.${AgeKey}`, values?: { count: number }) => string;

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

/** The age of a message or payment; after a week its date, by the phone's own clock. */
export function getRelativeTime(instant: Instant, t: Translate): string {
  const moment = readInstant(instant);
  if (moment === null) return '';
  const age = Date.now() - moment.getTime();
  // A time ahead of the phone's clock gives a negative age and lands here too.
  if (age < MINUTE) return t('notifications.justNow');
  if (age < HOUR) return t('notifications.minutesAgo', { count: Math.floor(age / MINUTE) });
  if (age < DAY) return t('notifications.hoursAgo', { count: Math.floor(age / HOUR) });
  if (age < 7 * DAY) return t('notifications.daysAgo', { count: Math.floor(age / DAY) });
  return formatInstant(moment, 'YYYY-MM-DD  h:mm A', 'phone');
}
