import { getApiErrorMessage, getApiErrorStatus, isRefusal } from '../../services/api/errors';
import type { ClaimTokenCheck, TransferFeeQuote } from '../../services/claim/claimRecords';
import type { SessionUser } from '../../services/session/sessionUser';
import { isSlotBooking, isTransferPending } from '../../services/tickets/ticketFilters';
import type { WalletTicket } from '../../services/tickets/ticketRecord';
import { formatMoneyDisplay } from '../../utils/money';
import { isFilled } from '../../utils/text';

/**
 * Excludes tickets that are claimed with another one, and bookings, which have their own screens.
 */
export const isClaimablePendingTicket = (ticket: WalletTicket, user: SessionUser): boolean =>
  isFilled(ticket.claim_token) &&
  !isFilled(ticket.grant_key) &&
  !isFilled(ticket.originTicketGuid) &&
  !isSlotBooking(ticket) &&
  !ticket.isRSVPEvent &&
  !isTransferPending(ticket, user);

const TAKEN = ['claimed', 'activated', 'redeemed'];

/** The text key for why a claim link can't be used, or undefined if it can. */
export function tokenProblemKey(check: ClaimTokenCheck) {
  if (!check.exists) return 'wallet.ticketsAlreadyClaimed';
  if (!check.is_for_current_user) return 'wallet.claimLinkForAnotherUser';
  // If there is an intended holder, the sender has claimed the ticket and transferred it.
  const isTaken = TAKEN.includes(check.status) && check.intended_holder_sub === '';
  return isTaken ? 'wallet.ticketsAlreadyClaimed' : undefined;
}

/** Whether the back end answered 404. An HTML page with that status is an outage. */
export const isNotFound = (error: unknown): boolean =>
  getApiErrorStatus(error) === 404 && isRefusal(error);

/** Whether a claim failed because the tickets had already been claimed. */
export function isAlreadyClaimed(error: unknown): boolean {
  if (getApiErrorStatus(error) === 404) return isNotFound(error);
  return /No pending tickets|(^|[^\w-])404($|[^\w-])/.test(getApiErrorMessage(error));
}

/** "HKD $34" */
export const feeText = ({ currency, fee }: TransferFeeQuote): string =>
  formatMoneyDisplay(currency, fee ?? 0, 'summary');
