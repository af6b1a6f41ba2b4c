/*
 * Pins down the rules of the top-up screens with small made-up records: which top-ups are listed
 * and in what order, which tickets can be upgraded, and how names, zones, dates, map pins and
 * payment errors read. The list tests compare only ids, so each sample's id says why it is there.
 * Expected texts are in English, so they depend on the language that `i18n` has during the run.
 */
import { i18n } from '../../i18n/i18n';
import type { WalletTicket } from '../../services/tickets/ticketRecord';
import type { TopUp } from '../../services/topup/topUpRecord';
import { upgradeCandidates } from '../../services/topup/upgradeCandidates';
import { pointsPackage, upgrade } from '../../testing/sampleTopUps';
import { describePaymentError } from './paymentAlerts';
import {
  cardName,
  CHECKOUT_ZONES,
  formatDisplayDate,
  getZoneBadge,
  layOutFloorMap,
  LIST_ZONES,
} from './topUpDescription';
import { listTopUps } from './topUpListRules';

const ids = (topUps: TopUp[]) => topUps.map(({ id }) => id);
const day = { ticketGuid: 'day', ticketTypeId: 'DAY' };
/**
 * Limits an upgrade to one origin ticket. An upgrade without this field, such as 'for all' below,
 * is offered for any ticket type.
 */
const forTicket = (ticket_guid: string, tickettype_id: string) => ({
  eligible_origin_tickets: [{ ticket_guid, tickettype_id }],
});

// 'for its type' names another guid but the same type, and that is enough to be listed. 'for the
// pass' matches neither and is left out, as is the points package. A status that the app doesn't
// know, here PAUSED, ranks after MAX_ACQUIRED but before UNAVAILABLE.
test('upgrades are sorted by their status for the selected ticket, else in the original order', () => {
  const topUps = [
    upgrade('unknown', { status: 'PAUSED' }),
    upgrade('sold out', { status: 'UNAVAILABLE' }),
    upgrade('bought', { per_origin_ticket: { day: { status: 'MAX_ACQUIRED' } } }),
    upgrade('conflicting', { status: 'CONFLICTING' }),
    upgrade('for its type', forTicket('another day', 'DAY')),
    upgrade('for the pass', forTicket('pass', 'PASS')),
    pointsPackage(10),
    upgrade('for all'),
  ];
  expect(ids(listTopUps(topUps, { isPoints: false, selectedTicket: day, leaving: [] }))).toEqual([
    'for its type',
    'for all',
    'conflicting',
    'bought',
    'unknown',
    'sold out',
  ]);
});

// No ticket is selected here. 'a' goes because its only origin ticket is leaving, while 'b' stays
// because it needs another one.
test('a ticket in transfer has no upgrades', () => {
  const topUps = [upgrade('a', forTicket('day', 'DAY')), upgrade('b', forTicket('pass', 'PASS'))];
  expect(ids(listTopUps(topUps, { isPoints: false, leaving: [day] }))).toEqual(['b']);
});

// Availability outranks size: the package of 200 is the largest, yet comes last because it is
// unavailable.
test('the largest available points package comes first', () => {
  const topUps = [
    pointsPackage(200, { status: 'UNAVAILABLE' }),
    pointsPackage(10),
    pointsPackage(50),
  ];
  expect(ids(listTopUps([...topUps, upgrade('front')], { isPoints: true, leaving: [] }))).toEqual([
    'points-50',
    'points-10',
    'points-200',
  ]);
});

test('only the visitor’s own tickets with an available upgrade can be selected', () => {
  // The cast hides that most fields are absent, so code that starts to read another field gets
  // undefined here.
  const ticket = (ticketGuid: string, fields: Partial<WalletTicket> = {}) =>
    ({ ticketGuid, status: 'active', visibleSubTicketTypeIds: [], ...fields }) as WalletTicket;
  // An expired ticket stays if a child ticket is still active. The child itself is never a
  // candidate, only the ticket that heads it.
  const tickets = [
    ticket('used', { status: 'used' }),
    ticket('over', { status: 'expired' }),
    ticket('over, but for its child', { status: 'expired' }),
    ticket('child', { originTicketGuid: 'over, but for its child' }),
    ticket('given away', { intendedHolderSub: 'ken' }),
    ticket('invitation', { isRSVPEvent: true }),
  ];
  const user = { id: 'mei', email: '', firstName: '', lastName: '' };
  expect(upgradeCandidates(tickets, user).map(({ ticketGuid }) => ticketGuid)).toEqual([
    'used',
    'over, but for its child',
  ]);
});

// After the display text come the name, the zone in the list and the zone at the checkout. The
// second row shows that the checkout doesn't know the VIP zone and falls back to STANDARD.
test.each([
  ['Paid TopUp - Day 1 Back to front', 'Back to front', 'FRONT ZONE', 'FRONT ZONE'],
  ['Day 2 VIP Lounge', 'VIP Lounge', 'VIP ZONE', 'STANDARD'],
])('without the CMS, "%s" gives name and zones', (display, ...texts) => {
  const topUp = upgrade('a', { display });
  const zones = [LIST_ZONES, CHECKOUT_ZONES].map((known) => getZoneBadge(topUp, known).label);
  expect([cardName(topUp), ...zones]).toEqual(texts);
});

// 17:00 UTC on the 19th is 01:00 on the 20th in Hong Kong, so both the date and the weekday move
// on. An unreadable date gives an empty text.
test('dates are in Hong Kong’s time zone', () => {
  expect(['2026-03-19T17:00:00Z', 'soon'].map(formatDisplayDate)).toEqual(['20/03 (FRI)', '']);
});

// The point lies at 10% and 20% of the map, but the pin's style is expected at 15% and 29%, so the
// layout does more than divide.
test('a pin is shown only on a map with a known size', () => {
  const map = { imageUrl: 'map', coords: { x: 100, y: 200 }, originalWidth: 1000 };
  expect(layOutFloorMap(map)).toEqual({});
  expect(layOutFloorMap({ ...map, originalHeight: 1000 }).pinStyle).toEqual({
    left: '15%',
    top: '29%',
  });
});

// The rows cover a code explained by the server's message, an error that is itself a readable
// sentence, a code with a text of its own, and an empty refusal.
test.each([
  [{ error: 'TOPUP_LIMIT', message: 'Only 2 more' }, 'Only 2 more'],
  [{ error: 'Sales have ended', message: 'Conflict' }, 'Sales have ended'],
  [{ error: 'CARD_CHECK_UNAVAILABLE' }, 'Card checks are unavailable. Please try again.'],
  [{}, 'Failed to process payment'],
])('the refusal %j reads "%s"', (data, text) => {
  expect(describePaymentError({ response: { status: 409, data } }, i18n.t)).toBe(text);
});
