import { showAppAlert } from '../../components/dialogs/AppAlert';
import { i18n } from '../../i18n/i18n';
import { navigate } from '../../routing/navigationRef';
import { translateNetworkError } from '../../services/api/errors';
import { refreshHoldings } from '../../services/api/refreshHoldings';
import { dismissPendingTransferOffer } from '../../services/claim/pendingTransferPresentation';
import type { WalletTicket } from '../../services/tickets/ticketRecord';
import { ticketsService } from '../../services/tickets/ticketsService';
import { parseTransferError } from '../../utils/transferRules';
import type { ClaimFlow } from './ClaimFlow';
import { findFee } from './feeGate';
import { performClaim } from './performClaim';

/** The actions of the confirmation card's buttons. */

/**
 * The current ticket, or undefined while a request runs. For a ticket from a claim link, the terms
 * must be accepted.
 */
function ticketFor(flow: ClaimFlow, action: 'confirming' | 'transferring') {
  const { ticket } = flow;
  if (!ticket || !flow.isIdle) return undefined;
  if (flow.isInbound(ticket) || flow.state.termsAcknowledged) return ticket;
  showAppAlert(
    'Action required',
    `Please acknowledge the transfer terms before ${action} your ticket.`,
  );
  return undefined;
}

export async function handleConfirm(flow: ClaimFlow): Promise<void> {
  const ticket = ticketFor(flow, 'confirming');
  if (!ticket) return;
  flow.set({ isBusy: true });
  const fee = await findFee(ticket);
  if (fee) flow.set({ fee, feeGatePending: true, isBusy: false });
  else await performClaim(flow, ticket);
}

export function handleTransfer(flow: ClaimFlow): void {
  const ticket = ticketFor(flow, 'transferring');
  if (ticket) navigate('TransferTicket', { ticketId: ticket.id, ticket });
}

async function decline(flow: ClaimFlow, ticket: WalletTicket): Promise<void> {
  if (!flow.isIdle) return;
  flow.set({ isBusy: true });
  try {
    await ticketsService.declineTransfer(ticket.id);
  } catch (error) {
    const message = translateNetworkError(parseTransferError(error).message);
    showAppAlert(i18n.t('wallet.transferDeclineFailedTitle'), message);
    return flow.set({ isBusy: false });
  }
  dismissPendingTransferOffer(ticket.id);
  void refreshHoldings('tickets');
  if (flow.finishTicket(ticket)) flow.handleCloseAndNavigate();
  else flow.set({ isBusy: false });
}

export function handleDecline(flow: ClaimFlow): void {
  const { ticket } = flow;
  if (!ticket || !flow.isIdle) return;
  showAppAlert(
    i18n.t('wallet.transferDeclineConfirmTitle'),
    i18n.t('wallet.transferDeclineConfirmBody'),
    [
      { text: i18n.t('common.cancel'), style: 'cancel' },
      {
        text: i18n.t('wallet.declineTransfer'),
        style: 'destructive',
        onPress: () => void decline(flow, ticket),
      },
    ],
  );
}
