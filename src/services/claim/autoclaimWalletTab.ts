import { answerWithin } from '../../utils/answerWithin';
import { isFilled } from '../../utils/text';
import { eventsService } from '../events/eventsService';

/** After this time-out, the wallet opens on the tickets tab. */
const LOOKUP_WAIT_MS = 3000;

/** Tickets of invitation-only events are listed among the bookings. */
export const walletTabForEventType = (eventType: unknown) =>
  eventType === 'InviteOnly' ? 'bookings' : 'tickets';

/** The wallet tab that lists the tickets of an event. Never rejects. */
export async function resolveAutoclaimWalletTab(eventId?: string | null) {
  if (!isFilled(eventId)) return 'tickets';
  const event = await answerWithin(eventsService.getEventById(eventId), LOOKUP_WAIT_MS);
  if (!event) console.warn('[autoclaim] event type lookup failed');
  return walletTabForEventType(event?.eventType);
}
