import { getCurrentRouteName, navigate, navigationRef } from '../../routing/navigationRef';
import { isAutoclaimModalVisible } from '../../services/claim/autoclaimPresenter';
import {
  isTransferOfferDismissed,
  markPendingTransferPresentationSettled,
  shouldDeferPendingTransferPresentation,
} from '../../services/claim/pendingTransferPresentation';
import { currentSession, isCurrentSession } from '../../services/session/storedSession';
import { ticketsService } from '../../services/tickets/ticketsService';

/** The session for which the back end is being asked. */
let askingFor: number | undefined;

const mustWait = () =>
  shouldDeferPendingTransferPresentation(getCurrentRouteName(), isAutoclaimModalVisible());

/** Under the auto-claim notice it stays open: closing the notice looks again. */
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

/** Opens the first ticket that somebody has sent and the visitor hasn't dealt with. Never fails. */
export async function presentPendingTransferOfferIfNeeded(): Promise<void> {
  const session = currentSession();
  if (askingFor === session || !navigationRef.isReady()) return;
  if (mustWait()) return settle();

  askingFor = session;
  const offer = await findNewOffer();
  if (askingFor === session) askingFor = undefined;
  if (!isCurrentSession(session)) return;

  if (!offer) return markPendingTransferPresentationSettled();
  if (!mustWait()) navigate('TicketClaim', { ticketGuid: offer.ticketGuid });
  settle();
}
