import { runInThisContext } from 'node:vm';

import { formatInstant, localizeInstant } from './instant';
import { getRelativeTime } from './relativeTime';
import {
  convertUTCTimeToHongKong,
  convertUTCTimeToLocal,
  formatDateDisplay,
  formatDateShort,
  formatHktClock,
  formatRsvpDateCard,
  formatSubeventTimeRange,
  formatTimeLeft,
  getDatesInRange,
  getHKTDateString,
  getScheduleItemSortMinutes,
  isBookingStillUpcoming,
  isDateTimeInPast,
  isDayOnlyDisplayTime,
  parseIsoDateAndUtcTime,
  resolveBookingSlotBounds,
  sessionTimeToSortMinutes,
  stripDayNameFromSectionTitle,
} from './time';

/** Jest gives each test a copy of `process.env`; only the real one changes the time zone. */
const { env } = runInThisContext('process') as NodeJS.Process;
const homeZone = env.TZ;
afterEach(() => {
  env.TZ = homeZone;
  jest.useRealTimers();
  jest.restoreAllMocks();
});

const silence = () => {
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
  jest.spyOn(console, 'warn').mockImplementation(() => undefined);
};

const EVENT = { eventDate: '2025-03-21T02:00:00Z', endDate: '2025-03-21T04:00:00Z' };

describe.each([
  ['Asia/Hong_Kong', '11:00'],
  ['America/Los_Angeles', '20:00'],
  ['Asia/Kathmandu', '08:45'],
])('on a phone in %s', (zone, threeInUtc) => {
  beforeEach(() => {
    env.TZ = zone;
  });

  test('the phone has its own clock', () => {
    expect(convertUTCTimeToLocal('03:00', '2025-03-21')).toBe(threeInUtc);
    jest.useFakeTimers({ now: new Date('2025-03-28T03:00:00Z') });
    expect(getRelativeTime('2025-03-21T03:00:00Z', String)).toMatch(
      /^2025-03-2\d {2}\d+:\d\d [AP]M$/,
    );
  });

  test.each<[unknown, () => unknown]>([
    ['2025-03-21', () => getHKTDateString('2025-03-20T16:30:00Z')],
    ['2025-03-22', () => getHKTDateString('2025-03-22')],
    ['', () => getHKTDateString('05/03/2026 (Thursday)')],
    ['11:00 AM', () => formatHktClock('2025-03-21T03:00:00')],
    ['10:00 AM', () => formatHktClock('2025-03-21T03:00:00+01:00')],
    ['12:05 AM', () => formatHktClock(new Date('2025-03-20T16:05:00Z'))],
    ['', () => formatHktClock(null)],
    ['02:30', () => convertUTCTimeToHongKong('18:30', '2025-03-21')],
    ['00:05', () => convertUTCTimeToHongKong('16:05', '2025-03-21')],
    ['05 Mar 2025 (Wed)', () => formatDateDisplay('2025-03-05')],
    ['3月5日 (周三)', () => formatDateDisplay('2025-03-05', 'zh-Hant')],
    ['5 Mar 2025 (Wed)', () => formatDateShort('2025-03-05')],
    [
      { month: 'SEP', day: '5', time: '11:00 am' },
      () => formatRsvpDateCard('2025-09-05T03:00:00Z'),
    ],
    [{ month: 'MAR', day: '21', time: '11:00am' }, () => formatRsvpDateCard('soon')],
    ['20/03/2026 (Friday)', () => formatInstant('2026-03-19T16:00:00Z', 'DD/MM/YYYY (dddd)')],
    ['星期五', () => localizeInstant('2026-03-19T16:00:00Z', 'zh-Hant-TW', { weekday: 'long' })],
    [
      '10:00 AM - 12:30 PM',
      () => formatSubeventTimeRange('2025-03-21T02:00:00Z', '2025-03-21T04:30:00Z'),
    ],
    [
      '3/21 10:00 AM - 3/22 12:30 PM',
      () => formatSubeventTimeRange('2025-03-21T02:00:00Z', '2025-03-22T04:30:00Z'),
    ],
    ['12:05 AM', () => formatSubeventTimeRange('2025-03-20T16:05:00Z', '')],
    [
      '00:05 - 01:00',
      () =>
        formatSubeventTimeRange('2025-03-20T16:05:00Z', '2025-03-20T17:00:00Z', { hour12: false }),
    ],
    [585, () => getScheduleItemSortMinutes('TBC', '2025-03-21T01:45:00Z')],
    [1200, () => getScheduleItemSortMinutes('Friday, 8:00 PM', '2025-03-21T01:45:00Z')],
    [1440, () => getScheduleItemSortMinutes('TBC', undefined)],
    [
      ['2025-03-21', '2025-03-22', '2025-03-23'],
      () => getDatesInRange('2025-03-21T10:00:00Z', '2025-03-23T01:00:00Z'),
    ],
    [[], () => getDatesInRange('2025-03-23T01:00:00Z', '2025-03-21T10:00:00Z')],
  ])('it writes %j', (expected, write) => {
    expect(write()).toEqual(expected);
  });
});

test.each([
  ['12:15 AM', 15],
  ['12:15 PM', 735],
  ['Saturday, 1:05pm', 785],
  ['13:05', 785],
  ['13:00 PM', 780],
  ['Friday', 1440],
  ['25:00', 1440],
  [null, 1440],
])('a session at "%s" sorts at %i', (text, minutes) => {
  expect(sessionTimeToSortMinutes(text)).toBe(minutes);
});

test.each([
  [' Friday,  7:30 PM', '7:30 PM'],
  ['Friday', 'Friday'],
  ['Fridays at 7:30 PM', 'Fridays at 7:30 PM'],
  ['7:30 PM', '7:30 PM'],
])('the section "%s" is titled "%s"', (title, shown) => {
  expect(stripDayNameFromSectionTitle(title)).toBe(shown);
});

test('only a whole weekday name is a day without a time', () => {
  expect([' friday ', 'Friday 2pm', 'Fri', null].map(isDayOnlyDisplayTime)).toEqual([
    true,
    false,
    false,
    false,
  ]);
});

test.each([
  ['2025-03-21T09:30:00Z', { date: '2025-03-21', utcTime: '09:30' }],
  ['2025-03-21T9:30', null],
  ['2025-03-21', null],
  [null, null],
])('%s is split into day and time', (instant, parts) => {
  expect(parseIsoDateAndUtcTime(instant)).toEqual(parts);
});

test('the time left is shown in minutes, even above an hour', () => {
  expect([65, 0, 3600].map(formatTimeLeft)).toEqual(['1:05', '0:00', '60:00']);
});

describe('the slot of a booking', () => {
  const window = { ticketTypeValidFrom: '2025-03-01', ticketTypeValidTo: '2025-03-20' };
  const slot = {
    ticketTypeValidFrom: '2025-03-21T02:00:00Z',
    ticketTypeValidTo: '2025-03-21T03:00:00Z',
  };

  test.each([
    [
      'of a ticket that could be booked for weeks',
      { ...EVENT, ...window },
      [EVENT.eventDate, EVENT.endDate, true],
    ],
    [
      'of a ticket for one slot',
      { ...EVENT, ...slot },
      [slot.ticketTypeValidFrom, slot.ticketTypeValidTo, false],
    ],
    [
      'without a validity',
      { ...EVENT, ticketTypeValidFrom: null },
      [EVENT.eventDate, EVENT.endDate, false],
    ],
    [
      'with nothing but a start',
      { ticketTypeValidFrom: '2025-03-01' },
      ['2025-03-01', '2025-03-01', false],
    ],
  ])('%s', (_, times, [slotStart, slotEnd, isBookingWindow]) => {
    expect(resolveBookingSlotBounds(times)).toEqual({ slotStart, slotEnd, isBookingWindow });
  });

  test('is unknown when only the end is known', () => {
    expect(resolveBookingSlotBounds({ endDate: EVENT.endDate })).toBeNull();
  });
});

describe('now', () => {
  const now = '2025-03-21T03:00:00.000Z';
  beforeEach(() => jest.useFakeTimers({ now: new Date(now) }));

  test("a moment before it is past, one that can't be read is not", () => {
    silence();
    expect(isDateTimeInPast('2025-03-21', '02:59')).toBe(true);
    expect(isDateTimeInPast('2025-03-21', '03:00')).toBe(false);
    expect(isDateTimeInPast('2025-03-21', '25:00')).toBe(false);
    expect(isDateTimeInPast()).toBe(false);
  });

  test('a booking is upcoming until its time, and when its time is unknown', () => {
    const past = '2025-03-21T02:59:59.999Z';
    expect(isBookingStillUpcoming(now)).toBe(true);
    expect(isBookingStillUpcoming(past)).toBe(false);
    expect(isBookingStillUpcoming('', past)).toBe(false);
    expect(isBookingStillUpcoming('soon', past)).toBe(true);
    expect(isBookingStillUpcoming(null)).toBe(true);
  });

  test.each([
    [-1, 'justNow'],
    [0.99, 'justNow'],
    [59, 'minutesAgo 59'],
    [23 * 60 + 59, 'hoursAgo 23'],
    [(6 * 24 + 23) * 60, 'daysAgo 6'],
    [7 * 24 * 60, '2025-03-14  11:00 AM'],
  ])('a message of %d minutes ago', (minutes, expected) => {
    const sent = new Date(Date.parse(now) - minutes * 60_000);
    const age = getRelativeTime(sent, (key, values) =>
      `${key.split('.')[1]} ${values?.count ?? ''}`.trim(),
    );
    expect(age).toBe(expected);
  });
});
