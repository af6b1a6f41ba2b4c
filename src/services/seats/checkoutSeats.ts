/*
 * Turns the loosely shaped seat data of a held purchase into uniform entries, decides whether the
 * buyer can choose other seats, and merges the chosen seats back into the purchase. Held and
 * chosen seats pass through the same normalizer, so both follow the same rules for status and
 * missing fields. The merge returns a new purchase, which can be read again like the first one.
 * Refusal codes are mapped separately to a message and to what the buyer can do next.
 */
import type { TextKey } from '../../i18n/textKeys';
import { groupBy } from '../../utils/groupBy';
import { asRecord, isRecord, recordsOf } from '../../utils/record';
import { asText, firstText, textOf } from '../../utils/text';
import type { DiscoverPurchase } from '../discover/discoverPurchase';
import { formatSeat, joinTypeAndSeat } from '../tickets/ticketSeat';
import { firstPresent, textsOf } from './seatMapReaders';

const ENTRY_STATUSES = ['seated', 'pending', 'none'] as const;
/**
 * "partial" exists only for a whole purchase, where some tickets have a seat and others still
 * wait.
 */
const PURCHASE_STATUSES = ['seated', 'partial', 'pending', 'none'] as const;

type PurchaseSeatStatus = (typeof PURCHASE_STATUSES)[number];

/**
 * The seat of one held ticket. The fields that describe the seat are null unless its status is
 * "seated".
 */
export interface CheckoutSeatEntry {
  ticketGuid: string | null;
  ticketTypeId: string | null;
  seatStatus: (typeof ENTRY_STATUSES)[number];
  objectId: string | null;
  label: string | null;
  section: string | null;
  row: string | null;
  number: string | null;
}

/** The seats of a held purchase. */
export interface CheckoutSeats {
  /** One entry per ticket that has a seat or waits for one; never empty. */
  entries: CheckoutSeatEntry[];
  /**
   * The object IDs of the seated entries, in entry order. Their count and `pendingCount` add up to
   * the number of entries.
   */
  heldObjectIds: string[];
  pendingCount: number;
  together: boolean;
  /** The key of the event on the seat map. */
  eventKey: string | null;
  multipleTicketTypes: boolean;
  /**
   * The categories in which the buyer can pick a seat. If it is empty, those of the held seats
   * apply.
   */
  categoryKeys: string[];
}

/**
 * The status and `seatsTogether` are absent, not defaulted, if the answer has no usable value, so
 * that the merge can tell "not said" from a real value.
 */
export interface ChosenSeats {
  seats: CheckoutSeatEntry[];
  released: string[];
  seatStatus?: PurchaseSeatStatus;
  seatsTogether?: boolean;
}

/**
 * Only the value is lowercased, so the listed statuses must be lowercase themselves. An unknown
 * value gives undefined, which lets callers choose their own fallback.
 */
const oneOf = <Status>(statuses: readonly Status[], value: unknown) =>
  statuses.find((status) => status === textOf(value).toLowerCase());

const isSeated = ({ seatStatus }: CheckoutSeatEntry) => seatStatus === 'seated';
const needsSeat = ({ seatStatus }: CheckoutSeatEntry) => seatStatus !== 'none';

/**
 * Tickets without a type share the key "", so they count as one type in groups and comparisons.
 */
export const ticketTypeOf = ({ ticketTypeId }: CheckoutSeatEntry): string => ticketTypeId ?? '';

export function normalizeCheckoutSeat(value: unknown): CheckoutSeatEntry | undefined {
  if (!isRecord(value)) return undefined;
  const read = (...keys: string[]) => textOf(firstPresent(value, ...keys));
  const objectId = read('objectId', 'seatObjectId', 'seat_object_id');
  // A missing or unknown status counts as seated at first; the next step turns it into pending if
  // there is no object ID. Thus a seated entry always has an object ID.
  const sent = oneOf(ENTRY_STATUSES, read('seatStatus', 'seat_status')) ?? 'seated';
  const seatStatus = sent === 'seated' && objectId === '' ? 'pending' : sent;
  const place = {
    section: read('section', 'seatSection', 'seat_section'),
    row: read('row', 'seatRow', 'seat_row'),
    number: read('number', 'seatNumber', 'seat_number'),
  };
  // Clears seat details for tickets that aren't seated and turns empty text into null. For the
  // label, the place comes before the object ID: A1 with row 3 is labelled "Row 3", and A1 alone
  // "A1".
  const ifSeated = (text: string) => (seatStatus === 'seated' && text !== '' ? text : null);
  return {
    ticketGuid: asText(read('ticketGuid', 'ticket_guid')) ?? null,
    ticketTypeId: asText(read('ticketTypeId', 'tickettype_id', 'ticket_type_id')) ?? null,
    seatStatus,
    objectId: ifSeated(objectId),
    label: ifSeated(firstText(read('label'), formatSeat(place), objectId)),
    section: ifSeated(place.section),
    row: ifSeated(place.row),
    number: ifSeated(place.number),
  };
}

const readEntries = (list: unknown) =>
  recordsOf(list).flatMap((row) => normalizeCheckoutSeat(row) ?? []);

/** Null if the purchase has no seats. */
export function readCheckoutSeats(
  purchase: DiscoverPurchase | null | undefined,
): CheckoutSeats | null {
  // The status of the purchase decides first: if it is empty or "none", listed seats are ignored.
  if (!purchase || ['', 'none'].includes(textOf(purchase.seatStatus).toLowerCase())) return null;
  const entries = readEntries(purchase.seats).filter(needsSeat);
  if (entries.length === 0) return null;

  // An object ID is non-null exactly for seated entries, so the entries left over are the pending
  // ones.
  const heldObjectIds = entries.flatMap(({ objectId }) => objectId ?? []);
  return {
    entries,
    heldObjectIds,
    pendingCount: entries.length - heldObjectIds.length,
    together: purchase.seatsTogether === true && heldObjectIds.length > 1,
    eventKey: asText(textOf(purchase.seatsioEventKey)) ?? null,
    multipleTicketTypes: new Set(entries.map(ticketTypeOf)).size > 1,
    categoryKeys: [...new Set(textsOf(purchase.seatCategoryKeys))],
  };
}

/**
 * One line per ticket with a known seat. With several ticket types, the line includes the type's
 * name.
 */
export const seatLines = (
  { entries, multipleTicketTypes }: CheckoutSeats,
  typeNames: Record<string, string> = {},
): string[] =>
  entries
    .filter(({ label }) => label !== null)
    .map((entry) =>
      joinTypeAndSeat(multipleTicketTypes ? typeNames[ticketTypeOf(entry)] : '', entry.label),
    );

/**
 * The flag must be the boolean true; the text "true" doesn't count. An event key is needed too, as
 * there is no map to pick on without it.
 */
export function canChooseOtherSeats(purchase: DiscoverPurchase, isEnabled: boolean): boolean {
  if (!isEnabled || purchase.seatChoiceAvailable !== true) return false;
  const seats = readCheckoutSeats(purchase);
  if (seats === null || seats.eventKey === null) return false;
  const seatedTypes = seats.entries.filter(isSeated).map(ticketTypeOf);
  // Without explicit categories, those of the held seats apply, so every ticket type needs at
  // least one seated ticket. With X seated and Y only pending, there is no choice.
  return (
    seats.categoryKeys.length > 0 ||
    seats.entries.every((entry) => seatedTypes.includes(ticketTypeOf(entry)))
  );
}

/**
 * Pending tickets count as well, since they also need a seat: two tickets of type X and one of Y
 * give the counts 2 and 1.
 */
export function seatChoiceTicketGroups({ entries }: CheckoutSeats) {
  return [...groupBy(entries, ticketTypeOf)].map(([ticketTypeId, ofType]) => ({
    ticketTypeId,
    count: ofType.length,
  }));
}

export function normalizeChosenSeats(body: unknown): ChosenSeats {
  const answer = asRecord(body);
  const seatStatus = oneOf(PURCHASE_STATUSES, firstPresent(answer, 'seatStatus', 'seat_status'));
  const seatsTogether = firstPresent(answer, 'seatsTogether', 'seats_together');
  return {
    seats: readEntries(answer.seats),
    released: textsOf(answer.released),
    ...(seatStatus !== undefined && { seatStatus }),
    ...(typeof seatsTogether === 'boolean' && { seatsTogether }),
  };
}

/**
 * The first check must stay first: `every` is true for an empty list, so a purchase in which no
 * ticket needs a seat would otherwise be "seated". Undefined makes the merge fall back to the
 * earlier status.
 */
function rollUp(entries: CheckoutSeatEntry[]): PurchaseSeatStatus | undefined {
  if (!entries.some(needsSeat)) return undefined;
  if (entries.filter(needsSeat).every(isSeated)) return 'seated';
  return entries.some(isSeated) ? 'partial' : 'pending';
}

/**
 * Replaces the seats of a purchase with the chosen ones. A seat that names a ticket goes to that
 * ticket, the others in order.
 */
export function applyChosenSeats(
  purchase: DiscoverPurchase,
  chosen: ChosenSeats,
): DiscoverPurchase {
  // If even one seat names a ticket, all are matched by name, and seats without a name are not
  // used.
  const named = chosen.seats.filter(({ ticketGuid }) => ticketGuid !== null);
  // A copy, because `shift` below removes items and would otherwise empty the caller's list.
  const inOrder = [...chosen.seats];
  const seats = readEntries(purchase.seats).map((entry) => {
    // Tickets with status "none" use up no seat: N1 and N2 for seated, none, pending go to the
    // first and third. When the seats run out, the remaining tickets keep their entries.
    if (named.length === 0) return needsSeat(entry) ? (inOrder.shift() ?? entry) : entry;
    return named.find(({ ticketGuid }) => ticketGuid === entry.ticketGuid) ?? entry;
  });
  // The status in the answer takes precedence over one worked out from the entries.
  // `seatsTogether` becomes false unless the answer says true, as the old value described the old
  // seats.
  return {
    ...purchase,
    seats,
    seatStatus: chosen.seatStatus ?? rollUp(seats) ?? oneOf(PURCHASE_STATUSES, purchase.seatStatus),
    seatsTogether: chosen.seatsTogether === true,
  };
}

export interface SeatChoiceFailure {
  /**
   * "retry": the buyer can pick again. "closed": the held seats can no longer be changed.
   * "hold_lost": the held tickets have expired.
   */
  kind: 'retry' | 'closed' | 'hold_lost';
  messageKey: TextKey;
  /**
   * Present only for SEAT_NOT_AVAILABLE; it is then an empty list if no labels were passed.
   */
  takenLabels?: string[];
}

/**
 * A Map, so that a code such as "toString" can't match an inherited object member.
 */
const FAILURES = new Map<string, [SeatChoiceFailure['kind'], TextKey]>([
  ['SEAT_NOT_AVAILABLE', ['retry', 'seating.errorSeatsTaken']],
  ['TICKET_CHANGED', ['retry', 'seating.errorTicketsChanged']],
  ['SEAT_CATEGORY_MISMATCH', ['retry', 'seating.errorSeatTypeMismatch']],
  ['SEAT_COUNT_MISMATCH', ['retry', 'seating.errorSeatCount']],
  ['OBJECT_LABELS_REQUIRED', ['retry', 'seating.errorSeatCount']],
  ['SEATING_UNAVAILABLE', ['retry', 'seating.errorSeatingUnavailable']],
  ['SEATING_REQUEST_FAILED', ['retry', 'seating.errorSeatingUnavailable']],
  ['SEATSIO_UNAVAILABLE', ['retry', 'seating.errorSeatingUnavailable']],
  ['SEATSIO_NOT_CONFIGURED', ['retry', 'seating.errorSeatingUnavailable']],
  ['SEAT_CHOICE_DISABLED', ['closed', 'seating.errorSeatChoiceClosed']],
  ['RESERVATION_EXPIRED', ['hold_lost', 'seating.errorHoldExpired']],
  ['RESERVATION_NOT_FOUND', ['hold_lost', 'seating.errorHoldExpired']],
  ['NOT_RESERVATION_OWNER', ['hold_lost', 'seating.errorNotYourReservation']],
]);

/** What the buyer is told, and can do, after a refused choice of seats. */
export function seatChoiceFailure(
  code: string | null | undefined,
  takenLabels: string[] = [],
): SeatChoiceFailure {
  // A missing or unknown code lets the buyer retry, with a general message.
  const [kind, messageKey] = FAILURES.get(code ?? '') ?? ['retry', 'seating.errorSeatChoiceFailed'];
  return { kind, messageKey, ...(code === 'SEAT_NOT_AVAILABLE' && { takenLabels }) };
}
