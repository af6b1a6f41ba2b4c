import type { SessionUser } from '../session/sessionUser';
import { type CardTicket, listCards } from '../tickets/ticketBundles';
import { isTransferPending } from '../tickets/ticketFilters';
import type { WalletTicket } from '../tickets/ticketRecord';

/**
 * The tickets that can be upgraded: the main ticket of each bundle, unless it is being transferred
 * or the whole bundle has expired.
 */
export const upgradeCandidates = (
  tickets: WalletTicket[],
  user: SessionUser | null,
): CardTicket[] =>
  listCards(tickets).filter(
    (ticket) =>
      !isTransferPending(ticket, user) &&
      (ticket.status !== 'expired' || ticket.scannableCount > 0),
  );
