import type { TextKey } from '../../i18n/textKeys';
import { asRecord, isRecord } from '../../utils/record';
import { asText, textOf } from '../../utils/text';
import { countOf } from '../api/answerFields';
import type { WalletTicket } from '../tickets/ticketRecord';
import { formatSeat, getSeatDisplay } from '../tickets/ticketSeat';
import { type SeatsioRegion, toSeatsioRegion } from './seatMapConfig';
import { firstPresent, type MapSeat, pickedSeatLabel, textsOf, toMapSeat } from './seatMapReaders';

/** Whether and how the holder of a ticket can change its seat. */
export interface SeatChangeOptions {
  ticketGuid: string;
  ticketNumber: string;
  /** The key of the event on the seat map; without it no seat can be picked. */
  eventKey: string | null;
  region?: SeatsioRegion;
  currentSeat: MapSeat | null;
  /** The categories that the new seat can be in. */
  categoryKeys: string[];
  channelKeys: string[];
  /** Null if it is unknown. */
  freeSeats: number | null;
  changesUsed: number;
  changesLeft: number;
  allowed: boolean;
  blockedReason: string | null;
  /** The partner who sold the ticket. */
  partnerName: string | null;
}

export interface SeatChangeResult {
  ticketGuid: string;
  oldSeat: MapSeat | null;
  newSeat: MapSeat | null;
  changesUsed: number;
  changesLeft: number;
}

function readSeat(value: unknown): MapSeat | null {
  if (!isRecord(value)) return null;
  const read = (...keys: string[]) => textOf(firstPresent(value, ...keys));
  return toMapSeat({
    objectId: read('objectId', 'seatObjectId', 'seat_object_id', 'label'),
    section: read('section', 'seatSection', 'seat_section'),
    row: read('row', 'seatRow', 'seat_row'),
    number: read('number', 'seatNumber', 'seat_number'),
    categoryKey: read('categoryKey', 'category_key'),
    channelKey: read('channelKey', 'channel_key'),
  });
}

export function normalizeSeatChangeOptions(body: unknown): SeatChangeOptions {
  const read = (...keys: string[]) => firstPresent(asRecord(body), ...keys);
  const blockedReason = asText(textOf(read('blockedReason', 'blocked_reason'))) ?? null;
  const allowed = read('allowed');
  const freeSeats = read('freeSeats', 'free_seats');
  return {
    ticketGuid: textOf(read('ticketGuid', 'ticket_guid')),
    ticketNumber: textOf(read('humanReadableTicketId', 'human_readable_ticket_id', 'ticketNumber')),
    eventKey: asText(textOf(read('seatsioEventKey', 'seatsio_event_key'))) ?? null,
    region: toSeatsioRegion(read('region')),
    currentSeat: readSeat(read('currentSeat', 'current_seat')),
    categoryKeys: textsOf(read('categoryKeys', 'category_keys')),
    channelKeys: textsOf(read('channelKeys', 'channel_keys')),
    freeSeats: freeSeats === undefined ? null : countOf(freeSeats, 0),
    changesUsed: countOf(read('changesUsed', 'changes_used'), 0),
    changesLeft: countOf(read('changesLeft', 'changes_left'), 1),
    allowed: allowed === undefined ? blockedReason === null : allowed === true,
    blockedReason,
    partnerName: asText(textOf(read('partnerName', 'partner_name'))) ?? null,
  };
}

export function normalizeSeatChangeResult(body: unknown): SeatChangeResult {
  const read = (...keys: string[]) => firstPresent(asRecord(body), ...keys);
  return {
    ticketGuid: textOf(read('ticketGuid', 'ticket_guid')),
    oldSeat: readSeat(read('oldSeat', 'old_seat')),
    newSeat: readSeat(read('newSeat', 'new_seat')),
    changesUsed: countOf(read('changesUsed', 'changes_used'), 1),
    changesLeft: countOf(read('changesLeft', 'changes_left'), 0),
  };
}

type Seated = Pick<WalletTicket, 'status' | 'seat' | 'seatStatus' | 'seatChange' | 'seatInfo'>;

const isSeated = (ticket: Seated) =>
  ticket.status === 'active' && getSeatDisplay(ticket)?.kind === 'seated';

/** Whether the user can change the seat. */
export const canChangeSeat = (ticket: Seated | null | undefined, isEnabled: boolean): boolean =>
  isEnabled &&
  ticket?.seatChange?.enabled === true &&
  ticket.seatChange.changesLeft > 0 &&
  isSeated(ticket);

/** Whether to show the line about seat changes, which can also say that none is left. */
export const showsSeatChangeLine = (
  ticket: Seated | null | undefined,
  isEnabled: boolean,
): boolean =>
  isEnabled &&
  Boolean(ticket?.seatChange) &&
  (ticket?.seatChange?.enabled === true || ticket?.seatChange?.changesLeft === 0) &&
  isSeated(ticket);

/** The two lines that describe the old or the new seat. */
export function seatMoveLines(seat: MapSeat | null | undefined): { top: string; bottom: string } {
  if (!seat) return { top: '', bottom: '' };
  const { section, ...place } = seat;
  return section === undefined
    ? { top: pickedSeatLabel(place), bottom: '' }
    : { top: section, bottom: formatSeat(place) };
}

export interface SeatChangeBlock {
  /** True if there is no free seat. The partner who sold the ticket may be able to help. */
  noSeats: boolean;
  messageKey: TextKey;
  /** The partner's name for the message. */
  partner?: string;
}

const BLOCKS = new Map<string, TextKey>([
  ['NO_FREE_SEATS', 'seating.noSeatsBody'],
  ['SEAT_CHANGE_LIMIT_REACHED', 'seating.blockedLimitReached'],
  ['SEAT_CHANGE_DISABLED', 'seating.blockedDisabled'],
  ['TICKET_SCANNED', 'seating.blockedScanned'],
  ['NOT_TICKET_HOLDER', 'seating.blockedNotHolder'],
  ['TICKET_NOT_SEATED', 'seating.blockedNotSeated'],
]);

/** The message that tells why a seat can't be changed. */
export const seatChangeBlock = (reason: string | null | undefined): SeatChangeBlock => ({
  noSeats: reason === 'NO_FREE_SEATS',
  messageKey: BLOCKS.get(reason ?? '') ?? 'seating.blockedGeneric',
});

/** The reason why the holder can't change the seat; null if they can. */
export function blockOfOptions(options: SeatChangeOptions): SeatChangeBlock | null {
  const { allowed, freeSeats, eventKey, blockedReason, partnerName } = options;
  const isFull = freeSeats !== null && freeSeats <= 0;
  if (allowed && !isFull && eventKey !== null) return null;

  const block = seatChangeBlock(allowed && isFull ? 'NO_FREE_SEATS' : blockedReason);
  return block.noSeats && partnerName !== null
    ? { noSeats: true, messageKey: 'seating.noSeatsBodyWithPartner', partner: partnerName }
    : block;
}

export type SeatChangeFailure =
  /** The user can pick again. `clearPick` is set if the picked seat is no longer available. */
  | { kind: 'retry'; messageKey: TextKey; clearPick: boolean }
  | ({ kind: 'blocked' } & SeatChangeBlock);

const RETRIES = new Map<string, [messageKey: TextKey, clearPick: boolean]>([
  ['SEAT_NOT_AVAILABLE', ['seating.errorSeatJustTaken', true]],
  ['TICKET_CHANGED', ['seating.errorTicketChanged', true]],
  ['SEAT_CATEGORY_MISMATCH', ['seating.errorSeatOutsideArea', true]],
  ['SEAT_CHANNEL_MISMATCH', ['seating.errorSeatOutsideArea', true]],
  ['OBJECT_LABEL_REQUIRED', ['seating.tapASeat', true]],
  ['SEATING_UNAVAILABLE', ['seating.errorSeatChangeUnavailable', false]],
  ['SEATING_REQUEST_FAILED', ['seating.errorSeatChangeUnavailable', false]],
  ['SEATSIO_UNAVAILABLE', ['seating.errorSeatChangeUnavailable', false]],
  ['SEATSIO_NOT_CONFIGURED', ['seating.errorSeatChangeUnavailable', false]],
]);

/** What the user is told, and can do, after a refused seat change. */
export function seatChangeFailure(code: string | null | undefined): SeatChangeFailure {
  const known = code ?? '';
  if (known !== 'NO_FREE_SEATS' && BLOCKS.has(known)) {
    return { kind: 'blocked', ...seatChangeBlock(known) };
  }
  const [messageKey, clearPick] = RETRIES.get(known) ?? ['seating.errorSeatChangeFailed', false];
  return { kind: 'retry', messageKey, clearPick };
}
