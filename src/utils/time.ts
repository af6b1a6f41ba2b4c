import {
  formatInstant,
  localizeInstant,
  readInstant,
  WEEKDAYS,
  type Clock,
  type DateLocale,
  type Instant,
} from './instant';
import { logError } from './logError';
import { asText } from './text';

const DAY = 24 * 60 * 60_000;

/** The date in Hong Kong, by which the programme is grouped: "2025-03-21". */
export const getHKTDateString = (instant: Instant) => formatInstant(instant, 'YYYY-MM-DD');

/** "9:05 PM" */
export const formatHktClock = (instant: Instant) => formatInstant(instant, 'h:mm A');

/** A countdown in minutes: "9:05". */
export const formatTimeLeft = (seconds: number): string =>
  `${Math.floor(seconds / 60)}:${String(seconds % 60).padStart(2, '0')}`;

/** "05 Mar 2025 (Wed)", "3月5日 (周三)" */
export const formatDateDisplay = (day: string, language = 'en') =>
  formatDay(day, language.startsWith('zh') ? 'M月D日 (周)' : 'DD MMM YYYY (ddd)', 'date');

/** "5 Mar 2025 (Wed)" */
export const formatDateShort = (day: string) => formatDay(day, 'D MMM YYYY (ddd)', 'short date');

function formatDay(day: string, pattern: string, name: string) {
  const text = formatInstant(day, pattern);
  if (text !== '') return text;
  logError(`[TimeUtils] Error formatting ${name}:`, day);
  return day;
}

const utcMoment = (time?: string, day?: string) => `${day}T${time}:00.000Z`;

/** Converts a UTC time of day to Hong Kong time: "09:30" becomes "17:30". */
export const convertUTCTimeToHongKong = (time: string, day: string) =>
  convertUtcTime(time, day, 'hongKong', 'Hong Kong');

export const convertUTCTimeToLocal = (time: string, day: string) =>
  convertUtcTime(time, day, 'phone', 'local');

function convertUtcTime(time: string, day: string, clock: Clock, name: string) {
  const text = formatInstant(utcMoment(time, day), 'HH:mm', clock);
  if (text !== '') return text;
  logError(`[TimeUtils] Error converting UTC time to ${name}:`, utcMoment(time, day));
  return time;
}

export function isDateTimeInPast(day?: string, utcTime?: string): boolean {
  const moment = readInstant(utcMoment(utcTime, day));
  if (moment === null) {
    console.warn('[TimeUtils] Invalid date/time for past check:', day, utcTime);
    return false;
  }
  return moment.getTime() < Date.now();
}

export interface IsoDateAndUtcTime {
  date: string;
  utcTime: string;
}

/** Splits a UTC timestamp into its day, as written, and its time as "HH:MM". */
export function parseIsoDateAndUtcTime(instant: unknown): IsoDateAndUtcTime | null {
  const [, date, utcTime] = /^([^T]+)T(\d\d:\d\d)/.exec(String(instant ?? '')) ?? [];
  return date !== undefined && utcTime !== undefined ? { date, utcTime } : null;
}

const utcDay = (instant: Instant) => readInstant(instant)?.toISOString().slice(0, 10);

/** Every day from start to end, both included, in UTC. */
export function getDatesInRange(start: Instant, end: Instant): string[] {
  const firstDay = readInstant(utcDay(start))?.getTime();
  const lastDay = readInstant(utcDay(end))?.getTime();
  const days: string[] = [];
  if (firstDay === undefined || lastDay === undefined) return days;
  for (let day = firstDay; day <= lastDay; day += DAY) {
    days.push(new Date(day).toISOString().slice(0, 10));
  }
  return days;
}

export interface RsvpDateCard {
  month: string;
  day: string;
  time: string;
}

/** The parts of an invitation's date card. A missing date is shown as the festival's opening. */
export function formatRsvpDateCard(instant: Instant): RsvpDateCard {
  if (readInstant(instant) === null) return { month: 'MAR', day: '21', time: '11:00am' };
  return {
    month: formatInstant(instant, 'MMM').toUpperCase(),
    day: formatInstant(instant, 'D'),
    time: formatHktClock(instant).toLowerCase(),
  };
}

/** "10:00 AM - 12:30 PM", with the day before each time when the end falls on another one. */
export function formatSubeventTimeRange(
  start: Instant,
  end?: Instant,
  { hour12 = true, locale = 'en-US' }: { hour12?: boolean; locale?: DateLocale } = {},
): string {
  const time = (instant: Instant) =>
    localizeInstant(instant, locale, {
      hour: 'numeric',
      minute: '2-digit',
      hourCycle: hour12 ? 'h12' : 'h23',
    });
  const dayAndTime = (instant: Instant) =>
    `${localizeInstant(instant, locale, { month: 'numeric', day: 'numeric' })} ${time(instant)}`;

  if (readInstant(start) === null || readInstant(end) === null) return time(start);
  const write = getHKTDateString(start) === getHKTDateString(end) ? time : dayAndTime;
  return `${write(start)} - ${write(end)}`;
}

/** The time of a session is free text in the CMS: "7:30pm", "Friday", "Saturday, 2:00 PM". */
export const normalizeSessionTimeDisplay = (displayTime: unknown): string =>
  typeof displayTime === 'string' ? displayTime.trim().replace(/\s+/g, ' ') : '';

const WEEKDAY = WEEKDAYS.join('|');
const ONLY_WEEKDAY = new RegExp(`^(${WEEKDAY})$`, 'i');
const LEADING_WEEKDAY = new RegExp(`^(${WEEKDAY})(?![a-z])\\s*,?\\s*`, 'i');

export const isDayOnlyDisplayTime = (displayTime: unknown): boolean =>
  ONLY_WEEKDAY.test(normalizeSessionTimeDisplay(displayTime));

/** "Friday, 7:30 PM" becomes "7:30 PM"; a title that is only a weekday stays as it is. */
export function stripDayNameFromSectionTitle(title: string): string {
  const rest = normalizeSessionTimeDisplay(title).replace(LEADING_WEEKDAY, '');
  return rest === '' ? title : rest;
}

/** Sorts sessions without a usable time behind all others of their day. */
const NO_TIME = 24 * 60;

/** The time in the text, in minutes after midnight. */
export function sessionTimeToSortMinutes(displayTime: unknown): number {
  const text = normalizeSessionTimeDisplay(displayTime);
  const [, hour12, minute12, half] = /(\d{1,2}):(\d\d) ?(AM|PM)/i.exec(text) ?? [];
  const [, hour24, minute24] = /(\d{1,2}):(\d\d)/.exec(text) ?? [];
  const hour = (Number(hour12) === 12 ? 0 : Number(hour12)) + (/PM/i.test(half ?? '') ? 12 : 0);
  return (
    minutesOfDay(hour, Number(minute12)) ??
    minutesOfDay(Number(hour24), Number(minute24)) ??
    NO_TIME
  );
}

const minutesOfDay = (hour: number, minute: number) =>
  hour < 24 && minute < 60 ? hour * 60 + minute : undefined;

/** The sort key of a session within its day: the time in its text, else its start time. */
export function getScheduleItemSortMinutes(displayTime: unknown, start: Instant): number {
  const minutes = sessionTimeToSortMinutes(displayTime);
  return minutes === NO_TIME ? sessionTimeToSortMinutes(formatInstant(start, 'HH:mm')) : minutes;
}

type Maybe<T> = T | null | undefined;

export interface BookingTimes {
  eventDate?: Maybe<string>;
  endDate?: Maybe<string>;
  ticketTypeValidFrom?: Maybe<string>;
  ticketTypeValidTo?: Maybe<string>;
}

export interface BookingSlotBounds {
  slotStart: string;
  slotEnd: string;
  /** The ticket type can be booked over some days, and the slot is one of them. */
  isBookingWindow: boolean;
}

/**
 * The slot of a booking. A ticket type that is valid for several days only says when it can be
 * booked, so the event's own time is the slot. Any other ticket type is valid during its slot.
 */
export function resolveBookingSlotBounds(times: BookingTimes): BookingSlotBounds | null {
  const eventDate = asText(times.eventDate);
  const endDate = asText(times.endDate);
  const validFrom = asText(times.ticketTypeValidFrom);
  const validTo = asText(times.ticketTypeValidTo);

  const firstDay = utcDay(validFrom);
  const lastDay = utcDay(validTo);
  const spansDays = firstDay !== undefined && lastDay !== undefined && firstDay !== lastDay;
  if (spansDays && eventDate !== undefined && firstDay !== utcDay(eventDate)) {
    return {
      slotStart: eventDate,
      slotEnd: endDate ?? validTo ?? eventDate,
      isBookingWindow: true,
    };
  }
  if (validFrom !== undefined && validTo !== undefined) {
    return { slotStart: validFrom, slotEnd: validTo, isBookingWindow: false };
  }
  const slotStart = eventDate ?? validFrom;
  if (slotStart === undefined) return null;
  return { slotStart, slotEnd: endDate ?? validTo ?? slotStart, isBookingWindow: false };
}

/**
 * A booking with an unreadable time counts as upcoming, so that it isn't hidden among the past
 * ones.
 */
export function isBookingStillUpcoming(instant: Instant, fallback?: Instant): boolean {
  const moment = readInstant(instant === '' ? fallback : (instant ?? fallback));
  return moment === null || moment.getTime() >= Date.now();
}
