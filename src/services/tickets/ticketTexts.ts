import { formatInstant, type Instant } from '../../utils/instant';
import { PROGRAMME_ZONE } from '../../utils/programmeDates';

export const NO_TIME = 'Time TBD';
export const NO_DATE = 'Date TBD';

/** "2:30PM", from a timestamp or a time of day such as "14:30"; undefined for anything else. */
function clockTime(value: unknown): string | undefined {
  if (typeof value !== 'string') return undefined;
  if (value.includes('T')) {
    const time = formatInstant(value, 'h:mmA');
    return time === '' ? undefined : time;
  }
  const [, hours, minutes] = /^\s*(\d+):([^:]*)/.exec(value) ?? [];
  if (hours === undefined) return undefined;
  const hour = Number(hours);
  const hour12 = hour % 12 === 0 ? 12 : hour % 12;
  return `${hour12}:${minutes}${hour < 12 ? 'AM' : 'PM'}`;
}

/** "2:30PM (GMT+8)" */
export function formatSingleTime(value: unknown): string {
  const time = clockTime(value);
  return time === undefined ? NO_TIME : `${time} (GMT+8)`;
}

/** "10:00AM - 12:30PM (GMT +8)" */
export function formatTimeRange(start: unknown, end: unknown): string {
  const times = [clockTime(start), clockTime(end)];
  return times.includes(undefined) ? NO_TIME : `${times.join(' - ')} ${PROGRAMME_ZONE}`;
}

/** "20/03/2026 (Friday)", the day in Hong Kong. */
export function formatDateDisplay(value: unknown): string {
  const date = formatInstant(value as Instant, 'DD/MM/YYYY (dddd)');
  return date === '' ? NO_DATE : date;
}

/** The number that a user tells the help desk. */
export const ticketIdText = ({ ticketNumber, id }: { ticketNumber: string; id: string }): string =>
  ticketNumber === '' ? id.slice(0, 8).toUpperCase() : ticketNumber;
