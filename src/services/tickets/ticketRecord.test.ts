import { displayLabel } from '../../utils/displayLabel';
import type { SubEventContent } from '../content/sales/bookingContent';
import type { CmsTicketType } from '../content/sales/ticketTypes';
import { mapEventToTicket, mapTicketStatus, type WalletTicket } from './ticketRecord';
import { formatSingleTime, formatTimeRange } from './ticketTexts';

const NOW = '2026-05-01T12:00:00.000Z';
const PAST = '2026-05-01T11:59:59Z';
const FUTURE = '2026-05-01T12:00:01Z';

beforeEach(() => jest.useFakeTimers({ now: Date.parse(NOW) }));
afterEach(() => jest.useRealTimers());

const dayPass: CmsTicketType = {
  _id: 'day',
  ticketTypeId: 'DAY',
  name: 'Day pass',
  ticketTypeSubtitle: 'Rising Tide',
  startDate: '2026-05-09',
  startTime: '10:30',
  locationName: 'Quay',
  tags: [{ text: 'New' }, { text: ' ' }],
};
const event: SubEventContent = {
  _id: 'festival',
  _type: 'event',
  title: 'Night Tide',
  startTime: '2026-05-09T02:00:00Z',
  endTime: '2026-05-09T04:30:00Z',
  locationName: 'Pier',
};
const activity: SubEventContent = { ...event, _type: 'subevent', requiresReservation: true };
const slot = {
  ticketTypeValidFrom: '2026-05-10T05:00:00Z',
  ticketTypeValidTo: '2026-05-10T06:00:00Z',
};

type Sources = Parameters<typeof mapEventToTicket>;

test.each<[string, Sources, Partial<WalletTicket>]>([
  [
    'a bought ticket by its type',
    [{ eventDate: NOW }, dayPass, event],
    {
      eventTitle: 'Rising Tide',
      eventLocation: 'Quay',
      eventDate: '2026-05-09',
      displayDate: '09/05/2026 (Saturday)',
      displayTime: '10:30',
      ticketTypeName: 'Day pass',
      ticketTypeId: 'DAY',
      tags: [{ text: 'New', fontColor: '#000000', backgroundColor: '#FFFFFF' }],
      bookingId: undefined,
    },
  ],
  [
    'one without a day',
    [{}, { ...dayPass, startDate: null, startTime: '2026-03-20T02:30:00Z' }],
    { eventDate: NOW, displayDate: 'Date TBD', displayTime: '10:30AM (GMT+8)' },
  ],
  [
    'a booked slot by the activity and its time',
    [{ eventServiceId: 2401, ...slot }, dayPass, activity],
    {
      eventTitle: 'Night Tide',
      eventDate: slot.ticketTypeValidFrom,
      slotEndDate: slot.ticketTypeValidTo,
      displayDate: '10/05/2026 (Sunday)',
      displayTime: '1:00PM - 2:00PM (GMT +8)',
      requiresReservation: true,
      bookingId: '2401',
    },
  ],
  [
    'an activity without a slot',
    [{ requiresReservation: false }, null, activity],
    { displayTime: '10:00AM (GMT+8)', requiresReservation: false },
  ],
  [
    'an activity whose end is unknown',
    [{}, null, { ...activity, endTime: null }],
    { displayDate: '09/05/2026 (Saturday)', displayTime: 'Time TBD' },
  ],
  [
    'a ticket that came with a bundle, not by the activity',
    [
      { grant_key: 'bundle', name: 'Breakfast', eventDate: slot.ticketTypeValidFrom },
      null,
      activity,
    ],
    { eventTitle: 'Breakfast', displayDate: '10/05/2026 (Sunday)', displayTime: 'Time TBD' },
  ],
  [
    'an invitation by its event',
    [
      { isRSVPEvent: true, requiresReservation: true, eventTitle: 'Supper', ...slot },
      dayPass,
      event,
    ],
    {
      eventTitle: 'Night Tide',
      eventLocation: 'Pier',
      displayTime: '10:00AM (GMT+8)',
      requiresReservation: false,
    },
  ],
  [
    'an invitation that the CMS doesn’t know',
    [{ isRSVPEvent: true, name: 'Supper', eventTime: '19:30', eventDate: '2026-05-09T11:30:00Z' }],
    {
      eventTitle: 'Supper',
      eventDate: '2026-05-09T11:30:00Z',
      displayDate: '09/05/2026 (Saturday)',
      displayTime: '7:30PM (GMT+8)',
    },
  ],
  [
    'a ticket that nobody knows',
    [{ eventTitle: 'Supper' }],
    {
      eventTitle: 'Supper',
      eventDate: NOW,
      displayDate: 'Date TBD',
      displayTime: 'Time TBD',
      ticketTypeName: 'General Admission',
      primaryColor: '#000000',
      currency: 'HKD',
      price: 0,
      tags: [],
      priceOptions: null,
      purchaseConditions: [],
    },
  ],
])('describes %s', (_case, sources, expected) => {
  expect(mapEventToTicket(...sources)).toMatchObject(expected);
});

test('reads both spellings, and numbers where texts are meant', () => {
  const claim = {
    ticket_guid: 'guid',
    human_readable_ticket_id: 1037,
    event_id: 24,
    ticketType: { ticket_short_name: 'VIP', ticket_description: 'Front row' },
    intended_holder_sub: 'ken',
    originTicketGuid: 'parent',
    userFirstName: 'Ken',
    price: '180',
    maxTicketsPerGuest: 0,
    preselectedTicketQuantity: 1.5,
  };
  expect(mapEventToTicket(claim)).toMatchObject({
    id: 'guid',
    ticketNumber: '1037',
    eventId: '24',
    ticketTypeId: 'VIP',
    ticketTypeName: 'VIP',
    userId: 'ken',
    intendedHolderSub: 'ken',
    originTicketGuid: 'parent',
    holderName: 'Ken',
    price: 180,
    maxTicketsPerGuest: null,
    preselectedTicketQuantity: null,
    transferable: true,
  });
});

test.each([
  ['ISSUED', FUTURE, 'active'],
  ['ISSUED', PAST, 'expired'],
  ['claimed', undefined, 'active'],
  ['activated', 'one day', 'active'],
  ['Redeemed', PAST, 'used'],
  ['cancelled', FUTURE, 'used'],
  ['pending', FUTURE, 'used'],
  [undefined, undefined, 'used'],
])('a ticket that is %s until %s is %s', (status, end, expected) => {
  expect(mapTicketStatus(status, end)).toBe(expected);
});

test.each<[string, object, string]>([
  ['without any end', { eventDate: PAST }, 'active'],
  ['by its validity where only a start was sent', { eventDate: PAST, valid_to: FUTURE }, 'active'],
  ['by its validity that is over', { eventDate: PAST, validTo: PAST }, 'expired'],
  ['by the end of the event', { eventDate: PAST, endDate: PAST, valid_to: FUTURE }, 'expired'],
  ['by the end of its slot', { eventDate: PAST, ticketTypeValidTo: FUTURE }, 'active'],
  ['as an invitation, not by the slot', { isRSVPEvent: true, ticketTypeValidTo: PAST }, 'active'],
  [
    'not while it is to be paid',
    { paymentDue: true, status: 'cancelled', endDate: PAST },
    'active',
  ],
])('a ticket ends %s', (_case, fields, expected) => {
  expect(mapEventToTicket({ status: 'issued', ...fields }).status).toBe(expected);
});

test.each([
  ['00:15', '12:15AM (GMT+8)'],
  ['12:00', '12:00PM (GMT+8)'],
  ['14:30:00', '2:30PM (GMT+8)'],
  ['2026-03-20T02:05:00Z', '10:05AM (GMT+8)'],
  ['2026-03-20T16:05:00Z', '12:05AM (GMT+8)'],
  ['TBC', 'Time TBD'],
  ['soon', 'Time TBD'],
  [null, 'Time TBD'],
])('the time %s is shown as %s', (time, expected) => {
  expect(formatSingleTime(time)).toBe(expected);
});

test('a range needs both ends', () => {
  expect(formatTimeRange('10:00', '2026-03-20T04:30:00Z')).toBe('10:00AM - 12:30PM (GMT +8)');
  expect(formatTimeRange('10:00', undefined)).toBe('Time TBD');
});

test.each([
  [[null, ' ', 0], '0'],
  [[true, NaN, ['A'], ''], ''],
  [['[object Object]', { name: ' VIP ' }], 'VIP'],
  [[{ title: 'B', text: 'A', name: ' ' }], 'A'],
])('the label of %j is "%s"', (values, expected) => {
  expect(displayLabel(...values)).toBe(expected);
});
