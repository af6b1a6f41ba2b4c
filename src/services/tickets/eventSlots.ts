import { groupBy } from '../../utils/groupBy';
import { formatInstant, readInstant } from '../../utils/instant';
import { logError } from '../../utils/logError';
import { path } from '../../utils/path';
import { asRecord, isRecord, recordsOf, type UnknownRecord } from '../../utils/record';
import { asText, textOf } from '../../utils/text';
import { getHKTDateString, parseIsoDateAndUtcTime } from '../../utils/time';
import { apiClient } from '../api/apiClient';
import { throwUnlessAcknowledged } from '../api/envelope';
import { isEventServiceBookingId } from '../content/edition/eventScope';
import { handleError, orTicketsError, TicketsServiceError } from './ticketErrors';

/** The requests for events with time slots. At the back end, each slot is a ticket type. */

export interface TimeSlot {
  /** The ticket type's id, used to reserve the slot. */
  id: string | number;
  /** "09:30", in Hong Kong time. */
  startTime: string;
  endTime: string;
  /** True if the slot has free places and hasn't started. */
  isAvailable: boolean;
  isBookedByUser: boolean;
  isPastSlot: boolean;
  slotName: string;
}

export interface EventSlots {
  /** Days in Hong Kong time, as "2026-03-21", ascending. */
  availableDates: string[];
  timeSlotsByDate: Partial<Record<string, TimeSlot[]>>;
}

export const INVALID_BOOKING_ID = 'INVALID_BOOKING_ID';

const TAG = '[TicketsService]';
const DAY_MS = 24 * 60 * 60_000;
const LIMIT_CODES: unknown[] = [
  'MAX_TICKETS_PER_EVENT_EXCEEDED',
  'MAX_TICKETS_PER_TICKET_TYPE_EXCEEDED',
];

/** True if the reservation was refused because the user already has one. */
export function isBookingLimit(failure: unknown): boolean {
  const { statusCode, code } = handleError(failure);
  return statusCode === 409 && LIMIT_CODES.includes(code);
}

function requireBookingId(bookingId: string): string {
  if (isEventServiceBookingId(bookingId)) return textOf(bookingId);
  const error = new TicketsServiceError('Invalid event booking id');
  throw Object.assign(error, { code: INVALID_BOOKING_ID, status: 400 });
}

const readMoment = (value: unknown) =>
  parseIsoDateAndUtcTime(value) === null ? null : readInstant(textOf(value));

/**
 * Lists the slots of a ticket type. If its validity spans several days, there is a slot on each of
 * them, at the same time of day.
 */
function slotsOf(ticketType: UnknownRecord): { date: string; slot: TimeSlot }[] {
  const { id, name, available, userHasReservation } = ticketType;
  const from = readMoment(ticketType.from);
  const to = readMoment(ticketType.to);
  if (from === null || to === null || to < from || textOf(id) === '') {
    console.warn(TAG, 'A slot without an id or a readable window is left out:', id);
    return [];
  }
  const days = Math.max(1, Math.ceil((to.getTime() - from.getTime()) / DAY_MS));
  return Array.from({ length: days }, (_, day) => {
    const start = new Date(from.getTime() + day * DAY_MS);
    const isPastSlot = start.getTime() < Date.now();
    const slot = {
      id: id as TimeSlot['id'],
      startTime: formatInstant(start, 'HH:mm'),
      endTime: formatInstant(to, 'HH:mm'),
      isAvailable: Boolean(available) && !isPastSlot,
      isBookedByUser: Boolean(userHasReservation),
      isPastSlot,
      slotName: textOf(name),
    };
    return { date: getHKTDateString(start), slot };
  });
}

function readEventSlots(body: unknown): EventSlots {
  const { success, data } = asRecord(body);
  if (success !== true || !isRecord(data)) throw new Error('Invalid response from event slots API');
  const dated = recordsOf(data.ticketTypes).flatMap(slotsOf);
  dated.sort((a, b) => (a.date + a.slot.startTime).localeCompare(b.date + b.slot.startTime));
  const days = [...groupBy(dated, ({ date }) => date)];
  return {
    availableDates: days.map(([date]) => date),
    timeSlotsByDate: Object.fromEntries(
      days.map(([date, ofDay]) => [date, ofDay.map(({ slot }) => slot)]),
    ),
  };
}

export async function getEventSlots(bookingId: string): Promise<EventSlots> {
  const eventId = requireBookingId(bookingId);
  return orTicketsError('Failed to fetch the event slots', async () =>
    readEventSlots(await apiClient.get(path`/api/tickets/event-slots/${eventId}`)),
  );
}

/** Reserves a slot. It succeeds even if the answer doesn't name the ticket. */
export async function reserveSlot(
  ticketTypeId: TimeSlot['id'],
  bookingId: string,
): Promise<{ ticket_guid: string }> {
  try {
    const eventId = requireBookingId(bookingId);
    const body = await apiClient.post('/api/tickets/assign', { ticketTypeId, eventId });
    const { success, message, data } = asRecord(body);
    if (success !== true) throw new Error(asText(message) ?? 'Failed to reserve slot');
    return { ...asRecord(data), ticket_guid: textOf(asRecord(data).ticket_guid) };
  } catch (failure) {
    const error = handleError(failure);
    // A 409 is an expected answer: the slot is full, or the user has reached the limit.
    if (error.statusCode !== 409) logError(TAG, 'Failed to reserve the slot', failure);
    throw error;
  }
}

export const cancelReservation = (ticketGuid: string): Promise<void> =>
  orTicketsError('Failed to cancel the reservation', async () =>
    throwUnlessAcknowledged(await apiClient.delete(path`/api/tickets/${ticketGuid}/cancel`)),
  );
