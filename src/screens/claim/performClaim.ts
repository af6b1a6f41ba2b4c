import { i18n } from '../../i18n/i18n';
import { describeFailure } from '../../services/api/errors';
import { refreshHoldings } from '../../services/api/refreshHoldings';
import { dismissPendingTransferOffer } from '../../services/claim/pendingTransferPresentation';
import type { WalletTicket } from '../../services/tickets/ticketRecord';
import { ticketsService } from '../../services/tickets/ticketsService';
import type { ClaimFlow } from './ClaimFlow';
import { isAlreadyClaimed, isNotFound } from './claimRules';
import { inboundTerminalCopyKey } from './inboundOffers';

/** A ticket's points cards and their history move with it. */
export const refreshAfterMove = () => refreshHoldings('tickets', 'walletCards', 'walletHistory');

/** The message for a failed claim, or undefined if the user already has the ticket. */
async function explainFailure(flow: ClaimFlow, ticket: WalletTicket, error: unknown) {
  if (!isAlreadyClaimed(error)) return describeFailure(error);
  if (!flow.isInbound(ticket)) return undefined;
  // The sender may have taken the ticket back, which fails in the same way.
  try {
    const { status } = await ticketsService.getTransferOffer(ticket.id);
    return status === 'claimed' ? undefined : i18n.t(inboundTerminalCopyKey(status));
  } catch (failure) {
    if (!isNotFound(failure)) return describeFailure(failure);
    return i18n.t(inboundTerminalCopyKey('withdrawn'));
  }
}

/** Claims a ticket and shows the next one. A failure leads to the error view. */
export async function performClaim(flow: ClaimFlow, ticket: WalletTicket): Promise<void> {
  // The paid fee was for this ticket only.
  flow.set({ isBusy: true, fee: undefined, isPaying: false, feeGatePending: false });
  try {
    const { failed } = (await ticketsService.confirmClaim(ticket.id)).topupSummary;
    dismissPendingTransferOffer(ticket.id);
    flow.set({ failedBonusItems: [...flow.state.failedBonusItems, ...failed] });
  } catch (error) {
    const problem = await explainFailure(flow, ticket, error);
    if (problem !== undefined) {
      // The claim may have succeeded anyway, so the wallet is refetched.
      void refreshAfterMove();
      return flow.fail(problem);
    }
  }
  await refreshAfterMove();

  if (flow.finishTicket(ticket)) {
    flow.set({ phase: flow.state.failedBonusItems.length > 0 ? 'warning' : 'success' });
  }
  flow.set({ isBusy: false });
}
