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
