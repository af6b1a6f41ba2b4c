import type { SessionUser } from '../../services/session/sessionUser';
import type { WalletTicket } from '../../services/tickets/ticketRecord';
import { type CardTicket, listCards } from '../tickets/ticketBundles';
import { isTransferPending } from '../tickets/ticketDescription';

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
