/*
 * These tests follow held seats from the raw purchase through reading, choosing and applying. Raw
 * seats are normalized first, and the resulting entries feed both the check whether other seats
 * can be chosen and the pick state on the seat map. The pick test passes its state from step to
 * step, so the order of its steps matters.
 */
import { heldSeat, seatedPurchase } from '../../testing/sampleSeats';
import {
  applyChosenSeats,
  canChooseOtherSeats,
  normalizeCheckoutSeat,
  normalizeChosenSeats,
  readCheckoutSeats,
} from './checkoutSeats';
import {
  keptHeldSeats,
  pickSeat,
  seatCategoriesByTicketType,
  seatPickReady,
  seatsFitTickets,
  startSeatPick,
} from './seatPick';

const NONE = { seatStatus: 'none' };
/**
 * The assertion holds only if at least one of the seats is not "none", since a purchase without
 * such a seat reads as null.
 */
const seatsOf = (...seats: unknown[]) => readCheckoutSeats(seatedPurchase(seats))!;

// Without an object ID a "seated" ticket becomes pending and loses its row, while the unknown
// status "?" counts as seated.
test.each([
  [
    { seat_status: 'seated', row: 3 },
    { seatStatus: 'pending', label: null, row: null },
  ],
  [
    { seat_object_id: 'A1', seatStatus: '?' },
    { seatStatus: 'seated', label: 'A1' },
  ],
  [
    { objectId: 'A1', seatStatus: ' NONE ' },
    { seatStatus: 'none', objectId: null },
  ],
  [
    { objectId: 'A1', seat_row: 3, tickettype_id: 7 },
    { label: 'Row 3', ticketTypeId: '7' },
  ],
])('reads the held seat %j', (sent, read) => {
  expect(normalizeCheckoutSeat(sent)).toMatchObject(read);
});

// Explicit category keys are enough even if no ticket is seated. Without them, type Y fails
// because none of its tickets has a seat to take a category from.
test.each([
  [true, [heldSeat('1-1'), heldSeat()], {}],
  [true, [heldSeat()], { seatCategoryKeys: [1] }],
  [false, [heldSeat('1-1'), heldSeat(undefined, 'Y')], { seatCategoryKeys: [' '] }],
  [false, [heldSeat('1-1')], { seatChoiceAvailable: 'true' }],
  [false, [heldSeat('1-1')], { seatsioEventKey: '' }],
  [false, [heldSeat('1-1')], { seatStatus: ' None ' }],
  [false, [NONE, 'junk'], {}],
])('offers a choice (%s) for %j with %j', (isOffered, seats, fields) => {
  expect(canChooseOtherSeats(seatedPurchase(seats, fields), true)).toBe(isOffered);
});

// In the last case one seat names the ticket "last", so matching is by name only: N2 goes to no
// ticket and 1-1 stays.
test.each([
  [[{ objectId: 'N1' }, { objectId: 'N2' }], ['N1', null, 'N2'], 'seated'],
  [[{ objectId: 'N1' }], ['N1', null, null], 'partial'],
  [[{ objectId: 'N1', ticketGuid: 'last' }, { objectId: 'N2' }], ['1-1', null, 'N1'], 'seated'],
])('the chosen seats %j go to their tickets', (seats, objectIds, seatStatus) => {
  const before = seatedPurchase([heldSeat('1-1'), NONE, { ticketGuid: 'last' }], {
    seatsTogether: true,
  });
  expect(applyChosenSeats(before, normalizeChosenSeats({ seats }))).toMatchObject({
    seats: objectIds.map((objectId) => ({ objectId })),
    seatStatus,
    seatsTogether: false,
    order: before.order,
  });
});

// Counts must match, and each pick needs a ticket of its own: "b" twice fails because type Y takes
// only "a". A pick without a category can stand in for either.
test.each([
  [['a', 'b'], true],
  [['b', 'b'], false],
  [[undefined, 'b'], true],
  [['a'], false],
  [['a', 'a', 'b'], false],
])('seats of the categories %j fit one ticket for a or b and one for a: %s', (keys, fits) => {
  const seats = seatsOf(heldSeat('1-1'), heldSeat('2-1', 'Y'));
  const byType = new Map(Object.entries({ X: ['a', 'b'], Y: ['a'] }));
  const picks = keys.map((categoryKey, at) => ({ objectId: `${at}`, categoryKey, held: false }));
  expect(seatsFitTickets(picks, seats, byType)).toBe(fits);
});

// Only seat 1-1 has a known category, so type Y has none and the whole result is null.
test('the held seats must tell a category for every ticket type', () => {
  const seats = seatsOf(heldSeat('1-1'), heldSeat('2-1', 'Y'));
  expect(seatCategoriesByTicketType(seats, new Map([['1-1', 'a']]))).toBeNull();
});

// With two tickets, S1 silently replaces the held H1, whereas S3 reports S1 as evicted. Picking H1
// twice changes nothing. The last selection equals the original held seats, so there is nothing to
// confirm and it isn't ready.
test('picks push out the held seats first, then the oldest pick', () => {
  let state = startSeatPick(seatsOf(heldSeat('H1'), heldSeat('H2')));
  const steps = ['S1', 'S2', 'S3', 'H1', 'H1', 'H2'].map((objectId) => {
    const picked = pickSeat(state, { objectId });
    state = picked.state;
    const chosen = state.selection.map((pick) => pick.objectId).join();
    return [chosen, picked.evicted, keptHeldSeats(state).join(), seatPickReady(state)];
  });
  expect(steps).toEqual([
    ['H2,S1', null, 'H2', true],
    ['S1,S2', null, '', true],
    ['S2,S3', 'S1', '', true],
    ['S3,H1', 'S2', '', true],
    ['S3,H1', null, '', true],
    ['H1,H2', 'S3', '', false],
  ]);
});
