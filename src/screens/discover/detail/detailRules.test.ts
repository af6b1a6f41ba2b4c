import { i18n } from '../../../i18n/i18n';
import type { CmsTicketType } from '../../../services/content/sales/ticketTypes';
import { readAvailability } from '../../../services/discover/ticketAvailability';
import { readReservationError } from './reservationError';
import {
  resolveDiscoverOrderCurrency,
  withFirst,
  withOneLess,
  withOneMore,
} from './selectionRules';
import { sectionLines, sectionsOf } from './ticketInfoSections';

const { ticketTypes } = readAvailability({
  ticketTypes: [
    { id: 'a', code: 'DAY', name: 'Day', currency: 'USD', max_per_user: 2 },
    { id: 'b', currency: 'EUR', maxPerUser: 0 },
  ],
});
const [day, barred] = [ticketTypes[0]!, ticketTypes[1]!];

test('a selection respects both limits, and has no entries with 0 tickets', () => {
  expect(withOneMore({ a: 1 }, day, null)).toEqual({ a: 2 });
  expect(withOneMore({ a: 2 }, day, 8)).toEqual({ a: 2 });
  expect(withOneMore({ a: 1, b: 1 }, day, 2)).toEqual({ a: 1, b: 1 });
  expect(withFirst({ a: 2 }, barred, 2)).toEqual({ a: 2 });
  expect([withFirst({}, barred, 2), withOneMore({}, barred, 2)]).toEqual([{ b: 1 }, {}]);
  expect([withOneLess({ a: 1 }, day), withOneLess({}, day)]).toEqual([{}, {}]);
});

test.each([
  [ticketTypes, { b: 1, a: 1 }, 'SGD', 'USD'],
  [ticketTypes, { b: 1 }, 'SGD', 'EUR'],
  [ticketTypes, {}, 'SGD', 'SGD'],
  [ticketTypes, {}, null, 'USD'],
  [[], {}, null, 'HKD'],
])('the currency of an order: %#', (types, selection, fallback, currency) => {
  expect(resolveDiscoverOrderCurrency(types, selection, fallback)).toBe(currency);
});

test.each([
  [
    { max_tickets_per_person: 8, max_per_user: 2 },
    { kind: 'eventLimit', maxTicketsPerPerson: 8 },
  ],
  [
    { max_tickets_per_person: null, max_per_user: 0, tickettype_id: 'DAY', available: 1 },
    { kind: 'limit', maxPerUser: 0, ticketName: 'Day' },
  ],
  [
    { available: 0, tickettype_id: 'gone' },
    { kind: 'soldOut', available: 0 },
  ],
  [{ error: 'CONDITION_FAILED' }, 'cardRefused'],
  [
    { error: 'CLOSED', message: 'Sales have ended' },
    { kind: 'generic', rawMessage: 'Sales have ended' },
  ],
  [undefined, { kind: 'generic' }],
])('the refusal %j is read as %j', (data, error) => {
  expect(readReservationError({ response: { status: 409, data } }, ticketTypes)).toEqual(error);
});

test('sections without a title or lines are left out; terms keep their own lists', () => {
  const termsConditions = [{ _type: 'block', listItem: 'bullet', children: [{ text: 'No dogs' }] }];
  const record = {
    infoSections: [
      { title: 'Blank', items: [' '] },
      { items: ['No title'] },
      null,
      { title: 'Included', items: ['', 'Tea'] },
    ],
    qrInstructionText: ' ',
    termsConditions,
  } as CmsTicketType;
  expect(sectionsOf(record, i18n.t).map((one) => [one.title, sectionLines(one)])).toEqual([
    ['Included', ['Tea']],
    ['Ticketing Terms and Conditions', null],
  ]);
});
