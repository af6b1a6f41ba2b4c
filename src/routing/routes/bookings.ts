import type { PriceOption } from '../../services/commerce/commerce';
import type { PurchaseCondition } from '../../services/commerce/purchaseConditions';
import type { TimeSlot } from '../../services/tickets/eventSlots';

/** A chosen or booked time slot, as it is passed between screens. */
export interface SlotInfo {
  /** A day if it comes from the slot picker, a full timestamp from the list of bookings. */
  date: string;
  dateFormatted: string;
  /**
   * `id` is the ticket type's if it comes from the slot picker, the event's from the list of
   * bookings.
   */
  timeSlot: Pick<TimeSlot, 'id' | 'startTime' | 'endTime'>;
  bookingId: string;
  eventTitle: string;
  eventLocation?: string;
  imageUrl?: string;
}

export type SlotSelectionParams = Pick<
  SlotInfo,
  'bookingId' | 'eventTitle' | 'eventLocation' | 'imageUrl'
>;

interface BookingParams {
  /** Empty for an invitation that isn't paid yet. */
  ticketGuid: string;
  ticketNumber?: string;
  eventTitle: string;
  slotInfo: SlotInfo;
}

export interface ReservationDetailParams extends BookingParams {
  paymentDue?: boolean;
  paidSession?: boolean;
  selfCancellable?: boolean;
  inviteId?: string;
  maxTicketsPerGuest?: number | null;
  preselectedTicketQuantity?: number | null;
  ticketCurrency?: string | null;
  priceOptions?: PriceOption[] | null;
  purchaseConditions?: PurchaseCondition[];
}

/** Any part may be missing from a link. */
export interface InviteLinkParams {
  eventId?: string;
  invite_token?: string;
  user_id?: string;
}

export type BookingsRoutes = {
  RSVPInfo: (InviteLinkParams & { event_id?: string }) | undefined;
  RSVPInvite: InviteLinkParams | undefined;
  RSVPSuccess: { eventId?: string; response?: string; eventName?: string } | undefined;
  RSVPBookings: { inviteId?: string } | undefined;
  SlotSelection: SlotSelectionParams | undefined;
  BookingConfirmation: { slotInfo: SlotInfo };
  BookingSuccess: BookingParams;
  ReservationDetail: ReservationDetailParams;
};
