import { getCurrentRouteName, navigate, navigationRef } from '../../routing/navigationRef';
import { isAutoclaimModalVisible } from '../../services/claim/autoclaimPresenter';
import {
  isTransferOfferDismissed,
  markPendingTransferPresentationSettled,
  shouldDeferPendingTransferPresentation,
} from '../../services/claim/pendingTransferPresentation';
import { currentSession, isCurrentSession } from '../../services/session/storedSession';
import { ticketsService } from '../../services/tickets/ticketsService';

/** The session for which a request is running. */
let requestedSession: number | undefined;

const isBlocked = () =>
  shouldDeferPendingTransferPresentation(getCurrentRouteName(), isAutoclaimModalVisible());

/** While the auto-claim dialog is open, this isn't settled: closing it checks for offers again. */
function settle(): void {
  if (!isAutoclaimModalVisible()) markPendingTransferPresentationSettled();
}

async function findNewOffer() {
  try {
    return (await ticketsService.listPendingTransferOffers()).find(
      ({ status, ticketGuid }) => status === 'pending' && !isTransferOfferDismissed(ticketGuid),
    );
  } catch {
    console.warn('[PendingTransferOffers] The inbound offers could not be loaded');
    return undefined;
  }
}

/** Opens the first transfer offer that the user hasn't dismissed. Never rejects. */
export async function presentPendingTransferOfferIfNeeded(): Promise<void> {
  const session = currentSession();
  if (requestedSession === session || !navigationRef.isReady()) return;
  if (isBlocked()) return settle();

  requestedSession = session;
  const offer = await findNewOffer();
  if (requestedSession === session) requestedSession = undefined;
  if (!isCurrentSession(session)) return;

  if (!offer) return markPendingTransferPresentationSettled();
  if (!isBlocked()) navigate('TicketClaim', { ticketGuid: offer.ticketGuid });
  settle();
}
