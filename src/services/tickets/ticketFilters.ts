import type { SessionUser } from '../session/sessionUser';
import type { WalletTicket } from './ticketRecord';

/** True for a booked time slot, which is listed among the bookings. */
export const isSlotBooking = (
  ticket: Pick<WalletTicket, 'requiresReservation' | 'fromInvitation'>,
): boolean => ticket.requiresReservation && !ticket.fromInvitation;

/** The tickets of the bookings tab: time slots, and invitations that were answered. */
export const filterBookingTickets = (tickets: WalletTicket[]): WalletTicket[] =>
  tickets.filter((ticket) => {
    if (ticket.bookingComplete) return true;
    if (ticket.isRSVPEvent) return ticket.rawStatus?.toLowerCase() !== 'issued';
    return isSlotBooking(ticket);
  });

/** True if the ticket was sent to somebody who hasn't accepted it yet. */
export function isTransferPending(
  { intendedHolderSub = '' }: Pick<WalletTicket, 'intendedHolderSub'>,
  user: SessionUser | null,
): boolean {
  return (
    intendedHolderSub !== '' && user !== null && ![user.id, user._sfId].includes(intendedHolderSub)
  );
}
