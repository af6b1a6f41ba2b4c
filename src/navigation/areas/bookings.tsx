import type { BookingsRoutes } from '../../routing/routes/bookings';
import { RSVPInfoScreen } from '../../screens/bookings/invitation/RSVPInfoScreen';
import { RSVPInviteScreen } from '../../screens/bookings/invitation/RSVPInviteScreen';
import { RSVPSuccessScreen } from '../../screens/bookings/invitation/RSVPSuccessScreen';
import { ReservationDetailScreen } from '../../screens/bookings/reservation/ReservationDetailScreen';
import { RSVPBookingsScreen } from '../../screens/bookings/RSVPBookingsScreen';
import { BookingConfirmationScreen } from '../../screens/bookings/slots/BookingConfirmationScreen';
import { BookingSuccessScreen } from '../../screens/bookings/slots/BookingSuccessScreen';
import { SlotSelectionScreen } from '../../screens/bookings/slots/SlotSelectionScreen';
import type { AreaScreens } from '../areaScreens';
import { sheet } from '../screenOptions';

export const bookingsScreens: AreaScreens<BookingsRoutes> = {
  RSVPInfo: { getComponent: () => RSVPInfoScreen },
  RSVPInvite: { getComponent: () => RSVPInviteScreen },
  RSVPSuccess: { getComponent: () => RSVPSuccessScreen },
  RSVPBookings: { getComponent: () => RSVPBookingsScreen },
  SlotSelection: { getComponent: () => SlotSelectionScreen },
  BookingConfirmation: { getComponent: () => BookingConfirmationScreen, options: sheet },
  BookingSuccess: { getComponent: () => BookingSuccessScreen, options: sheet },
  ReservationDetail: { getComponent: () => ReservationDetailScreen },
};
