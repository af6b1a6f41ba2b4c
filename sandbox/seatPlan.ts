import { TICKETS } from './festival/ticketTypes.ts';

/** The 120 seats of the Long Table Supper, the only event with seats. */

export interface Seat {
  objectId: string;
  section: string;
  row: string;
  number: string;
  categoryKey: string;
  channelKey: string;
}

export const SEAT_MAP_EVENT = 'long-table';
export const PUBLIC_SALE = 'NO_CHANNEL';

const CHAIRS_A_ROW = 12;

/** Each category is a section of its own, for one ticket type. */
export const CATEGORIES = [
  { key: '1', label: 'Supper', color: '#F4B942', section: 'A', rows: 6, ticket: TICKETS.supper },
  {
    key: '2',
    label: 'Tea',
    color: '#6FB7FF',
    section: 'B',
    rows: 4,
    ticket: TICKETS.supperPairing,
  },
];

export const SEATS: Seat[] = CATEGORIES.flatMap(({ key, section, rows }) =>
  Array.from({ length: rows * CHAIRS_A_ROW }, (_, index) => {
    const row = String(Math.floor(index / CHAIRS_A_ROW) + 1);
    const number = String((index % CHAIRS_A_ROW) + 1);
    // The seats at the head of each table are reserved for the cooks' guests.
    const channelKey = index < 4 ? 'kitchen' : PUBLIC_SALE;
    const objectId = `${section}-${row}-${number}`;
    return { objectId, section, row, number, categoryKey: key, channelKey };
  }),
);

export const findSeat = (label: unknown) => SEATS.find(({ objectId }) => objectId === label);

/** The seat category of a ticket type, or undefined if it has no seats. */
export const categoryOf = (ticketType: unknown) =>
  CATEGORIES.find(({ ticket }) => ticket.code === ticketType)?.key;

export const isOnSale = (seat: Seat, categoryKey: string | undefined) =>
  seat.categoryKey === categoryKey && seat.channelKey === PUBLIC_SALE;

export const sitTogether = (seats: Seat[]) =>
  seats
    .toSorted((one, other) => Number(one.number) - Number(other.number))
    .every(
      ({ objectId }, index, [first]) =>
        objectId === `${first?.section}-${first?.row}-${Number(first?.number) + index}`,
    );
