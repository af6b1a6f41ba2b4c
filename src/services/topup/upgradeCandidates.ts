import type { SessionUser } from '../session/sessionUser';
import { isTransferPending } from '../tickets/ticketFilters';
import { type CardTicket, listCards } from '../tickets/ticketBundles';
import type { WalletTicket } from '../tickets/ticketRecord';

/** The visitor's own tickets that head a bundle, but for those of which all has run out. */
export const upgradeCandidates = (
  tickets: WalletTicket[],
  user: SessionUser | null,
): CardTicket[] =>
  listCards(tickets).filter(
    (ticket) =>
      !isTransferPending(ticket, user) &&
      (ticket.status !== 'expired' || ticket.scannableCount > 0),
  );
