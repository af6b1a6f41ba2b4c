import { i18n } from '../../i18n/i18n';
import { describeFailure } from '../../services/api/errors';
import { refreshHoldings } from '../../services/api/refreshHoldings';
import { dismissPendingTransferOffer } from '../../services/claim/pendingTransferPresentation';
import type { WalletTicket } from '../../services/tickets/ticketRecord';
import { ticketsService } from '../../services/tickets/ticketsService';
import type { ClaimFlow } from './ClaimFlow';
import { isAlreadyClaimed, isNotFound } from './claimRules';
import { inboundTerminalCopyKey } from './inboundOffers';

/** Points cards and their history can come and go with a ticket. */
export const refreshAfterMove = () => refreshHoldings('tickets', 'walletCards', 'walletHistory');

/** What to tell of a claim that failed; nothing when the visitor has the ticket already. */
async function explainFailure(flow: ClaimFlow, ticket: WalletTicket, error: unknown) {
  if (!isAlreadyClaimed(error)) return describeFailure(error);
  if (!flow.isInbound(ticket)) return undefined;
  // There is nothing to claim either when the sender has it back.
  try {
    const { status } = await ticketsService.getTransferOffer(ticket.id);
    return status === 'claimed' ? undefined : i18n.t(inboundTerminalCopyKey(status));
  } catch (failure) {
    if (!isNotFound(failure)) return describeFailure(failure);
    return i18n.t(inboundTerminalCopyKey('withdrawn'));
  }
}

/** Takes a ticket into the wallet and goes on to the next. A failure ends in the error view. */
export async function performClaim(flow: ClaimFlow, ticket: WalletTicket): Promise<void> {
  // A fee was for this ticket alone.
  flow.set({ isBusy: true, fee: undefined, isPaying: false, feeGatePending: false });
  try {
    const { failed } = (await ticketsService.confirmClaim(ticket.id)).topupSummary;
    dismissPendingTransferOffer(ticket.id);
    flow.set({ failedBonusItems: [...flow.state.failedBonusItems, ...failed] });
  } catch (error) {
    const problem = await explainFailure(flow, ticket, error);
    if (problem !== undefined) {
      // The ticket may have moved all the same, here or elsewhere: the wallet shows where it is.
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
