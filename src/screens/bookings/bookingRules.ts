import type { ReservationDetailParams } from '../../routing/routes/bookings';
import { filterBookingTickets } from '../../services/tickets/ticketFilters';
import type { WalletTicket } from '../../services/tickets/ticketRecord';
import { firstText, isFilled } from '../../utils/text';
import { isBookingStillUpcoming } from '../../utils/time';

export const BOOKING_TABS = ['upcoming', 'past'] as const;
export type BookingTab = (typeof BOOKING_TABS)[number];

const tabOf = ({ slotEndDate, eventDate, status }: WalletTicket): BookingTab =>
  isBookingStillUpcoming(slotEndDate, eventDate) && status !== 'used' && status !== 'expired'
    ? 'upcoming'
    : 'past';

/** The bookings of a tab in the back end's order, after the invitation that a link named. */
export function bookingsOf(tickets: WalletTicket[], tab: BookingTab, focusInviteId?: string) {
  const bookings = filterBookingTickets(tickets).filter((ticket) => tabOf(ticket) === tab);
  const isNamed = ({ inviteId }: WalletTicket) => isFilled(inviteId) && inviteId === focusInviteId;
  return [...bookings.filter(isNamed), ...bookings.filter((booking) => !isNamed(booking))];
}

/** Whether the booking's tickets are in the wallet. An unpaid booking is never complete. */
export const isInWallet = ({ bookingComplete, paymentDue }: WalletTicket): boolean =>
  bookingComplete && !paymentDue;

/** "10:00AM - 11:00AM (GMT +8)" becomes "10:00AM" and "11:00AM". */
function splitTimes(displayTime: string) {
  const [start = '', end = ''] = displayTime.split(' - ');
  return { startTime: start.trim(), endTime: end.replace(/\s*\(.*\)/, '').trim() };
}

export const toReservationParams = (ticket: WalletTicket): ReservationDetailParams => ({
  ticketGuid: ticket.ticketGuid,
  ticketNumber: ticket.ticketNumber,
  eventTitle: ticket.eventTitle,
  inviteId: ticket.inviteId,
  purchaseConditions: ticket.purchaseConditions,
  paymentDue: ticket.paymentDue,
  paidSession: ticket.paidSession,
  selfCancellable: ticket.selfCancellable,
  maxTicketsPerGuest: ticket.maxTicketsPerGuest,
  preselectedTicketQuantity: ticket.preselectedTicketQuantity,
  ticketCurrency: ticket.ticketCurrency,
  priceOptions: ticket.priceOptions,
  slotInfo: {
    date: ticket.eventDate,
    dateFormatted: firstText(ticket.displayDate, ticket.eventDate),
    timeSlot: { id: ticket.eventId, ...splitTimes(ticket.displayTime) },
    bookingId: ticket.eventId,
    eventTitle: ticket.eventTitle,
    eventLocation: ticket.eventLocation,
    // Without a picture, the colour is passed on: it isn't a valid URL, but keeps the hero area.
    imageUrl: firstText(ticket.eventImage, ticket.primaryColor),
  },
});
