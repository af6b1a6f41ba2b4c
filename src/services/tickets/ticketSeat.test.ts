import {
  getSeatDisplay,
  getSeatLine,
  joinTypeAndSeat,
  mapTicketSeat,
  seatLineColor,
} from './ticketSeat';

const seat = { objectId: 'A-5-12', section: 'A', row: 5, number: '12' };
const read = { label: 'A-5-12', section: 'A', row: '5', number: '12' };

test.each([
  ['a seat', { seat }, { seat: read, seatStatus: 'seated', seatInfo: 'A · Row 5 · Seat 12' }],
  [
    'a flat seat',
    { seat_object_id: 'B', seat_row: '' },
    { seat: { label: 'B' }, seatStatus: 'seated', seatInfo: 'B' },
  ],
  ['a seat without a name', { seat: { row: '5' } }, { seat: null }],
  ['none', { seat: null, seatStatus: ' Pending ' }, { seat: null, seatStatus: 'pending' }],
  [
    'a seat that was given back',
    { seat, status: 'Cancelled' },
    { seat: read, seatStatus: 'released' },
  ],
  ['an unknown state', { seat_status: 'lost' }, {}],
  [
    'changes as text',
    { seat_change: { enabled: 'true' } },
    { seatChange: { enabled: true, changesLeft: 1 } },
  ],
  [
    'changes below zero',
    { seatChange: { changesLeft: -3 } },
    { seatChange: { enabled: false, changesLeft: 0 } },
  ],
  [
    'a part of a change',
    { seatChange: { enabled: true, changes_left: 2.7 } },
    { seatChange: { enabled: true, changesLeft: 2 } },
  ],
  ['no change at all', { seatChange: null, seat_change: {} }, { seatChange: null }],
  ['something else', 'seat', {}],
])('reads %s', (_case, item, expected) => {
  expect(mapTicketSeat(item)).toEqual(expected);
});

test.each([
  [{ seat: read }, 'A · Row 5 · Seat 12', 'A · ROW 5 · 12'],
  [{ seat: { label: 'b7' } }, 'b7', 'B7'],
  [{ seatInfo: 'Floor' }, 'Floor', 'FLOOR'],
  [{ seatStatus: 'on_assign' }, 'Seat pending', undefined],
  [{ seat: read, seatStatus: 'none' }, '', undefined],
  [{}, '', undefined],
] as const)('the seat of %j is shown as "%s"', (ticket, line, compact) => {
  const display = getSeatDisplay(ticket);
  expect(getSeatLine(ticket, 'Seat pending')).toBe(line);
  expect(display?.kind === 'seated' ? display.compact : undefined).toBe(compact);
});

test('a seat stands after the type, in a colour that can be read', () => {
  expect([joinTypeAndSeat(' VIP ', 'A'), joinTypeAndSeat('', 'A')]).toEqual(['VIP · A', 'A']);
  expect(['#F4B942', '#111111', null].map((color) => seatLineColor(color, 'grey'))).toEqual([
    '#F4B942',
    'grey',
    'grey',
  ]);
});
