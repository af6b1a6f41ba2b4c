import { toReservationParams } from '../../screens/bookings/bookingRules';
import { isSlotBooking } from '../../services/tickets/ticketFilters';
import { ticketsService } from '../../services/tickets/ticketsService';
import type { RouteParams } from '../routeParams';

const link = { eventId: '26', invite_token: 'open', user_id: 'visitor-ivy' };

async function bookedSlot() {
  const { data } = await ticketsService.getMyTickets();
  return toReservationParams(data.items.find(isSlotBooking)!);
}

export const params: RouteParams = {
  RSVPInfo: link,
  RSVPInvite: link,
  RSVPSuccess: { eventId: link.eventId, response: 'no' },
  RSVPBookings: { inviteId: 'invite-pairing' },
  SlotSelection: { bookingId: '2403', eventTitle: 'Fold at Dawn' },
  BookingConfirmation: bookedSlot,
  BookingSuccess: bookedSlot,
  ReservationDetail: bookedSlot,
};
