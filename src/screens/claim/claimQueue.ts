import { i18n } from '../../i18n/i18n';
import { describeFailure } from '../../services/api/errors';
import { mergeInboundGuids } from '../../services/claim/inboundTickets';
import type { SessionUser } from '../../services/session/sessionUser';
import { ticketsService } from '../../services/tickets/ticketsService';
import { isFilled } from '../../utils/text';
import type { ClaimFlow } from './ClaimFlow';
import { isClaimablePendingTicket, tokenProblemKey } from './claimRules';
import { checkFeeGate } from './feeGate';
import {
  inboundTerminalCopyKey,
  readPendingOffers,
  resolveInboundPresentation,
  withRequestedFirst,
} from './inboundOffers';

/** How the screen was opened, and by whom. */
export interface ClaimEntry {
  user: SessionUser;
  /** The token of a claim link. */
  token?: string;
  /** The ticket of the transfer offer to show first. */
  inboundGuid?: string;
}

/** Loads the tickets to claim. Any failure leads to the error view. */
export async function loadClaimQueue(flow: ClaimFlow, { user, token, inboundGuid }: ClaimEntry) {
  try {
    const problem =
      token === undefined
        ? undefined
        : tokenProblemKey(await ticketsService.validateClaimToken(token));
    // A newer link may have replaced a used-up one, so the tickets that still wait are shown.
    if (problem === 'wallet.claimLinkForAnotherUser') return flow.fail(i18n.t(problem));

    const pending = await ticketsService.getPendingClaims();
    const claimable = pending.filter((ticket) => isClaimablePendingTicket(ticket, user));
    const found = await resolveInboundPresentation(claimable, inboundGuid);
    if (found.kind === 'terminal') return flow.fail(i18n.t(inboundTerminalCopyKey(found.status)));
    if (found.kind === 'empty') {
      const why = pending.length > 0 ? 'wallet.noClaimableTickets' : 'wallet.ticketsAlreadyClaimed';
      return flow.fail(i18n.t(problem ?? why));
    }
    flow.set({
      phase: 'confirm',
      queue: found.ordered,
      inboundGuids: found.pendingGuids,
      offersByGuid: found.offersByGuid,
      feeGatePending: true,
    });
    await checkFeeGate(flow);
  } catch (error) {
    flow.fail(describeFailure(error, 'Failed to fetch pending tickets. Please try again.'));
  }
}

/**
 * Reloads the queue, because tickets may have been transferred, taken back or sent meanwhile. The
 * result is ignored if a request fails or the user has started an action.
 */
export async function refreshTickets(flow: ClaimFlow, { user, inboundGuid }: ClaimEntry) {
  if (!flow.isIdle) return;
  const refresh = (flow.refreshes += 1);
  const [pending, offers] = await Promise.all([
    ticketsService.getPendingClaims().catch(() => undefined),
    readPendingOffers(),
  ]);
  if (!pending || refresh !== flow.refreshes || !flow.isIdle) return;

  const claimable = pending.filter((ticket) => isClaimablePendingTicket(ticket, user));
  // Tickets built from a transfer offer have no token, and are never in the list of claims.
  const offeredOnly = flow.state.queue.filter(
    ({ id, claim_token }) =>
      !isFilled(claim_token) &&
      (offers?.has(id) ?? true) &&
      !claimable.some((ticket) => ticket.id === id),
  );
  const left = [...offeredOnly, ...claimable].filter(({ id }) => !flow.doneGuids.has(id));
  if (left.length === 0) return flow.handleCloseAndNavigate();

  const offered = offers?.keys() ?? flow.state.inboundGuids;
  flow.set({
    inboundGuids: mergeInboundGuids(left, [...offered]),
    offersByGuid: new Map([...flow.state.offersByGuid, ...(offers ?? [])]),
  });
  flow.setQueue(withRequestedFirst(left, inboundGuid));
}
