import type { SessionUser } from '../session/sessionUser';
import type { WalletTicket } from './ticketRecord';

/** A place in a time slot that the visitor has booked. It stands among the bookings. */
export const isSlotBooking = (
  ticket: Pick<WalletTicket, 'requiresReservation' | 'fromInvitation'>,
): boolean => ticket.requiresReservation && !ticket.fromInvitation;

/** What the bookings tab shows: slots and invitations, once they are answered. */
export const filterBookingTickets = (tickets: WalletTicket[]): WalletTicket[] =>
  tickets.filter((ticket) => {
    if (ticket.bookingComplete) return true;
    if (ticket.isRSVPEvent) return ticket.rawStatus?.toLowerCase() !== 'issued';
    return isSlotBooking(ticket);
  });

/** The ticket is on its way to somebody else, who hasn't taken it yet. */
export function isTransferPending(
  { intendedHolderSub = '' }: Pick<WalletTicket, 'intendedHolderSub'>,
  user: SessionUser | null,
): boolean {
  return (
    intendedHolderSub !== '' && user !== null && ![user.id, user._sfId].includes(intendedHolderSub)
  );
}
