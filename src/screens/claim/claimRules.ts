import { getApiErrorMessage, getApiErrorStatus, isRefusal } from '../../services/api/errors';
import type { ClaimTokenCheck, TransferFeeQuote } from '../../services/claim/claimRecords';
import type { SessionUser } from '../../services/session/sessionUser';
import { isSlotBooking, isTransferPending } from '../../services/tickets/ticketFilters';
import type { WalletTicket } from '../../services/tickets/ticketRecord';
import { formatMoneyDisplay } from '../../utils/money';
import { isFilled } from '../../utils/text';

/** Tickets that came with another one follow it, and bookings have screens of their own. */
export const isClaimablePendingTicket = (ticket: WalletTicket, user: SessionUser): boolean =>
  isFilled(ticket.claim_token) &&
  !isFilled(ticket.grant_key) &&
  !isFilled(ticket.originTicketGuid) &&
  !isSlotBooking(ticket) &&
  !ticket.isRSVPEvent &&
  !isTransferPending(ticket, user);

const TAKEN = ['claimed', 'activated', 'redeemed'];

/** Why a claim link leads nowhere, as the key of a text; nothing when the claim can go on. */
export function tokenProblemKey(check: ClaimTokenCheck) {
  if (!check.exists) return 'wallet.ticketsAlreadyClaimed';
  if (!check.is_for_current_user) return 'wallet.claimLinkForAnotherUser';
  // With an intended holder, it was the sender who claimed it.
  const isTaken = TAKEN.includes(check.status) && check.intended_holder_sub === '';
  return isTaken ? 'wallet.ticketsAlreadyClaimed' : undefined;
}

/** The back end's own 404. A web page with that status is an outage. */
export const isNotFound = (error: unknown): boolean =>
  getApiErrorStatus(error) === 404 && isRefusal(error);

/** A claim that failed since there was nothing left to claim. */
export function isAlreadyClaimed(error: unknown): boolean {
  if (getApiErrorStatus(error) === 404) return isNotFound(error);
  return /No pending tickets|(^|[^\w-])404($|[^\w-])/.test(getApiErrorMessage(error));
}

/** "HKD $34" */
export const feeText = ({ currency, fee }: TransferFeeQuote): string =>
  formatMoneyDisplay(currency, fee ?? 0, 'summary');
