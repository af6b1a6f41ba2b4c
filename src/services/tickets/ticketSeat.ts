import { asRecord, isRecord, type UnknownRecord } from '../../utils/record';
import { firstText, textOf } from '../../utils/text';
import { countOf, firstOf } from '../api/answerFields';
import { isLightColor } from '../commerce/commerce';

export interface TicketSeat {
  /** The seat's label on the seat map. */
  label: string;
  section?: string;
  row?: string;
  number?: string;
}

const SEAT_STATUSES = ['seated', 'pending', 'on_assign', 'released', 'none'] as const;

export type SeatStatus = (typeof SEAT_STATUSES)[number];

export interface TicketSeatFields {
  /** Null if the ticket has no seat; undefined if the back end didn't say. */
  seat?: TicketSeat | null;
  seatStatus?: SeatStatus;
  seatChange?: { enabled: boolean; changesLeft: number } | null;
  /** The formatted seat, unless it was released. */
  seatInfo?: string;
}

export type SeatDisplay = { kind: 'seated'; label: string; compact: string } | { kind: 'pending' };

type SeatParts = Pick<TicketSeat, 'section' | 'row' | 'number'>;
type Maybe<T> = T | null | undefined;

const SEPARATOR = ' · ';

const join = (...parts: string[]) => parts.filter((part) => part !== '').join(SEPARATOR);

const named = (name: string, value: string | undefined) =>
  value === undefined || value === '' ? '' : `${name} ${value}`;

/** "A · Row 5 · Seat 12" */
export const formatSeat = (seat: Maybe<SeatParts>): string =>
  join(seat?.section ?? '', named('Row', seat?.row), named('Seat', seat?.number));

/** "A · ROW 5 · 12" */
export const formatSeatCompact = (seat: Maybe<SeatParts>): string =>
  join(seat?.section ?? '', named('Row', seat?.row), seat?.number ?? '').toUpperCase();

/** Reads a seat, either from an object of its own or from the `seat_…` fields of the ticket. */
function readSeat(record: UnknownRecord, isFlat = false): TicketSeat | null {
  const read = (name: string, flatName: string) =>
    textOf(isFlat ? record[flatName] : firstOf(record, name, flatName));
  const label = read('objectId', 'seat_object_id');
  if (label === '') return null;
  const parts = {
    section: read('section', 'seat_section'),
    row: read('row', 'seat_row'),
    number: read('number', 'seat_number'),
  };
  return { label, ...Object.fromEntries(Object.entries(parts).filter(([, text]) => text !== '')) };
}

function readSeatStatus(item: UnknownRecord, seat: Maybe<TicketSeat>): SeatStatus | undefined {
  const sent = textOf(firstOf(item, 'seatStatus', 'seat_status')).toLowerCase();
  const status = SEAT_STATUSES.find((known) => known === sent);
  if (status !== undefined || !seat) return status;
  return textOf(item.status).toLowerCase() === 'cancelled' ? 'released' : 'seated';
}

function readSeatChange(item: UnknownRecord): TicketSeatFields['seatChange'] {
  const change = item.seatChange === undefined ? item.seat_change : item.seatChange;
  if (!isRecord(change)) return change === null ? null : undefined;
  const enabled = change.enabled === true || change.enabled === 'true';
  const changesLeft = countOf(firstOf(change, 'changesLeft', 'changes_left'), enabled ? 1 : 0);
  return { enabled, changesLeft };
}

/** Reads the seat fields of a ticket record. Missing ones are left out. */
export function mapTicketSeat(item: unknown): TicketSeatFields {
  const record = asRecord(item);
  const flat = textOf(record.seat_object_id) === '' ? undefined : readSeat(record, true);
  const seat = isRecord(record.seat) ? readSeat(record.seat) : record.seat === null ? null : flat;
  const seatStatus = readSeatStatus(record, seat);
  const seatChange = readSeatChange(record);
  const isTaken = seat && seatStatus !== 'released' && seatStatus !== 'none';
  return {
    ...(seat !== undefined && { seat }),
    ...(seatStatus !== undefined && { seatStatus }),
    ...(seatChange !== undefined && { seatChange }),
    ...(isTaken && { seatInfo: seatLabel(seat) }),
  };
}

const seatLabel = (seat: TicketSeat) => firstText(formatSeat(seat), seat.label);

/** The texts for a ticket's seat; undefined if it has none. */
export function getSeatDisplay(ticket: Maybe<TicketSeatFields>): SeatDisplay | undefined {
  const { seat, seatStatus, seatInfo = '' } = ticket ?? {};
  if (seatStatus === 'released' || seatStatus === 'none') return undefined;
  const label = seat ? seatLabel(seat) : seatInfo;
  if (label !== '') {
    const compact = firstText(formatSeatCompact(seat), label.toUpperCase());
    return { kind: 'seated', label, compact };
  }
  return seatStatus === undefined ? undefined : { kind: 'pending' };
}

export function getSeatLine(ticket: Maybe<TicketSeatFields>, pendingText: string): string {
  const display = getSeatDisplay(ticket);
  if (!display) return '';
  return display.kind === 'seated' ? display.label : pendingText;
}

export const joinTypeAndSeat = (type: Maybe<string>, seat: Maybe<string>): string =>
  join((type ?? '').trim(), (seat ?? '').trim());

/** The ticket's colour if it is readable on a dark background, else the fallback. */
export const seatLineColor = (color: Maybe<string>, fallback: string): string =>
  typeof color === 'string' && isLightColor(color) ? color : fallback;
