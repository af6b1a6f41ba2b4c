import { answerWithin } from '../../utils/answerWithin';
import { isFilled } from '../../utils/text';
import { eventsService } from '../events/eventsService';

/** On a silent network the wallet opens on its tickets rather than not at all. */
const LOOKUP_WAIT_MS = 3000;

/** Tickets of an event for invited guests are among the bookings. */
export const walletTabForEventType = (eventType: unknown) =>
  eventType === 'InviteOnly' ? 'bookings' : 'tickets';

/** The wallet's tab in which the tickets of an event lie. Never fails. */
export async function resolveAutoclaimWalletTab(eventId?: string | null) {
  if (!isFilled(eventId)) return 'tickets';
  const event = await answerWithin(eventsService.getEventById(eventId), LOOKUP_WAIT_MS);
  if (!event) console.warn('[autoclaim] event type lookup failed');
  return walletTabForEventType(event?.eventType);
}
