import { isFilled } from '../../utils/text';
import { eventsService } from '../events/eventsService';

/** Tickets of an event for invited guests are among the bookings. */
export const walletTabForEventType = (eventType: unknown) =>
  eventType === 'InviteOnly' ? 'bookings' : 'tickets';

/** The wallet's tab in which the tickets of an event lie. Never fails. */
export async function resolveAutoclaimWalletTab(eventId?: string | null) {
  if (!isFilled(eventId)) return 'tickets';
  try {
    return walletTabForEventType((await eventsService.getEventById(eventId)).eventType);
  } catch {
    console.warn('[autoclaim] event type lookup failed');
    return 'tickets';
  }
}
