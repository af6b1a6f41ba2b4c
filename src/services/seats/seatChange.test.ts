/*
 * These tests cover a seat change from the options sent for a ticket to the outcome or refusal,
 * together with the readers for what the seat map reports. Most cases feed in incomplete or oddly
 * typed data and check the fallback, because the readers must return a usable value instead of
 * throwing. The last test uses fake timers to check that a silent chart doesn't block its caller
 * forever.
 */
import {
  canChangeSeat,
  normalizeSeatChangeOptions,
  normalizeSeatChangeResult,
  seatChangeBlock,
  seatChangeFailure,
  seatMoveLines,
  showsSeatChangeLine,
} from './seatChange';
import {
  pickedSeatLabel,
  readSeatingErrorCode,
  readSeatingErrorLabels,
  readSeatMapCategories,
  readSeatsioObject,
  settleChartCall,
} from './seatMapReaders';

test.each([
  [{}, { allowed: true, blockedReason: null, freeSeats: null, changesUsed: 0, changesLeft: 1 }],
  [{ blocked_reason: 'TICKET_SCANNED' }, { allowed: false, blockedReason: 'TICKET_SCANNED' }],
  [
    { allowed: 'true', free_seats: '-3', changesLeft: 2.9 },
    { allowed: false, freeSeats: 0, changesLeft: 2 },
  ],
  [
    { region: ' OC ', seatsio_event_key: 7, category_keys: [1, ''] },
    { region: 'oc', eventKey: '7', categoryKeys: ['1'] },
  ],
  [
    { region: 'asia', current_seat: { label: 'B7' } },
    { region: undefined, currentSeat: { objectId: 'B7' } },
  ],
  ['out of order', { allowed: true, eventKey: null, currentSeat: null }],
])('the options %j read as %j', (body, expected) => {
  expect(normalizeSeatChangeOptions(body)).toMatchObject(expected);
});

// The new seat has a row but no object ID or label, so it is null. The missing counts default to
// one change used and none left, unlike in the options, where they are 0 and 1.
test('the outcome of a change names both seats', () => {
  const body = { old_seat: { seat_object_id: 'A', seat_row: 3 }, newSeat: { row: 'B' } };
  expect(normalizeSeatChangeResult(body)).toEqual({
    ticketGuid: '',
    oldSeat: { objectId: 'A', row: '3' },
    newSeat: null,
    changesUsed: 1,
    changesLeft: 0,
  });
});

const seated = { status: 'active', seat: { label: 'A' } } as const;

// The line also appears when no change is left, even if changes are disabled, so that the holder
// learns why. Disabled with one change left shows nothing, and a used ticket or a pending seat
// rules out both.
test.each([
  [{ ...seated, seatChange: { enabled: true, changesLeft: 1 } }, true, true],
  [{ ...seated, seatChange: { enabled: true, changesLeft: 0 } }, false, true],
  [{ ...seated, seatChange: { enabled: false, changesLeft: 0 } }, false, true],
  [{ ...seated, seatChange: { enabled: false, changesLeft: 1 } }, false, false],
  [{ ...seated, status: 'used', seatChange: { enabled: true, changesLeft: 1 } }, false, false],
  [
    { status: 'active', seatStatus: 'pending', seatChange: { enabled: true, changesLeft: 1 } },
    false,
    false,
  ],
  [null, false, false],
] as const)('%j can change: %p, speaks of it: %p', (ticket, canChange, showsLine) => {
  expect([canChangeSeat(ticket, true), showsSeatChangeLine(ticket, true)]).toEqual([
    canChange,
    showsLine,
  ]);
  // With the feature off, both are false whatever the ticket says.
  expect([canChangeSeat(ticket, false), showsSeatChangeLine(ticket, false)]).toEqual([
    false,
    false,
  ]);
});

// The section takes the top line if there is one. Otherwise the place moves up and the bottom
// stays empty, and the object ID is used only if there is no place.
test.each([
  [{ objectId: 'x', section: 'Floor', row: 'B', number: '7' }, 'Floor', 'Row B · Seat 7'],
  [{ objectId: 'x', row: 'B' }, 'Row B', ''],
  [{ objectId: 'x' }, 'x', ''],
  [null, '', ''],
])('a move shows %j in two lines', (seat, top, bottom) => {
  expect(seatMoveLines(seat)).toEqual({ top, bottom });
});

test('refusals end the change or let the visitor pick again', () => {
  expect(seatChangeBlock('NO_FREE_SEATS')).toEqual({
    noSeats: true,
    messageKey: 'seating.noSeatsBody',
  });
  // An inherited object member's name must not pass for a known reason.
  expect(seatChangeBlock('toString').messageKey).toBe('seating.blockedGeneric');
  expect(seatChangeFailure('TICKET_SCANNED')).toMatchObject({ kind: 'blocked', noSeats: false });
  expect(seatChangeFailure('SEAT_NOT_AVAILABLE')).toMatchObject({ kind: 'retry', clearPick: true });
  // Having no free seats blocks the options, but as the answer to an attempted change it allows a
  // retry and keeps the pick.
  expect(seatChangeFailure('NO_FREE_SEATS')).toMatchObject({ kind: 'retry', clearPick: false });
});

test('reads what the chart reports', () => {
  const labels = { section: { label: 'Floor' }, parent: 'B', own: 7 };
  const seat = readSeatsioObject({ id: 'id', labels, category: { key: 3 } });
  expect(seat).toEqual({
    objectId: 'id',
    section: 'Floor',
    row: 'B',
    number: '7',
    categoryKey: '3',
  });
  expect(pickedSeatLabel(seat!)).toBe('Floor · Row B · Seat 7');
  // Labels alone don't identify a seat, so without an ID the result is null.
  expect(readSeatsioObject({ labels })).toBeNull();
  expect(readSeatMapCategories([{ key: 1, color: '#fff' }, { label: 'None' }, null])).toEqual([
    { key: '1', label: '1', color: '#fff' },
  ]);
});

// The code can be at the top level or inside an `error` object, but an `error` that is plain text
// isn't taken as a code. Empty labels are dropped.
test.each([
  [{ code: 'A', labels: ['1', ''] }, 'A', ['1']],
  [{ error: { code: 'B' }, details: { labels: [2] } }, 'B', ['2']],
  [{ error: 'C' }, null, []],
  ['D', null, []],
])('a refusal with %j has the code %p', (data, code, labels) => {
  const error = { response: { status: 409, data } };
  expect([readSeatingErrorCode(error), readSeatingErrorLabels(error)]).toEqual([code, labels]);
});

test('a call that the chart never answers times out', async () => {
  jest.useFakeTimers();
  const silence = settleChartCall(new Promise(() => undefined));
  // The expectation is attached before the clock moves, so the rejection already has a handler
  // when it occurs.
  const outcome = expect(silence).rejects.toThrow('Seat map did not answer');
  // The async variant also lets promise callbacks run while the fake time passes.
  await jest.advanceTimersByTimeAsync(8000);
  await outcome;
  jest.useRealTimers();
  expect(await settleChartCall(Promise.resolve(1))).toBe(1);
  // A call that returns no promise must also end in a rejection.
  await expect(settleChartCall(undefined as never)).rejects.toThrow();
});
