import type { RecordToCome } from '../recordToCome';

export type BookingsRoutes = {
  RSVPInfo: { eventId: string; invite_token?: string; user_id?: string; event_id?: string };
  RSVPInvite: { eventId: string; invite_token?: string; user_id?: string };
  RSVPSuccess: { eventId: string; response?: string; eventName?: string };
  RSVPBookings: { inviteId?: string } | undefined;
  SlotSelection: {
    bookingId: string;
    eventTitle: string;
    eventLocation?: string;
    imageUrl?: string;
  };
  BookingConfirmation: { slotInfo: RecordToCome };
  BookingSuccess: {
    ticketGuid: string;
    ticketNumber?: string;
    eventTitle: string;
    slotInfo: RecordToCome;
  };
  ReservationDetail: {
    ticketGuid: string;
    ticketNumber?: string;
    eventTitle: string;
    slotInfo: RecordToCome;
    paymentDue?: boolean;
    paidSession?: boolean;
    selfCancellable?: boolean;
    inviteId?: string;
    maxTicketsPerGuest?: number;
    preselectedTicketQuantity?: number;
    ticketCurrency?: string;
    priceOptions?: RecordToCome[];
    purchaseConditions?: RecordToCome[];
  };
};
