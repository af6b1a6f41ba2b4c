import type { BookingsRoutes } from '../../routing/routes/bookings';
import { BookingConfirmationScreen } from '../../screens/bookings/BookingConfirmationScreen';
import { BookingSuccessScreen } from '../../screens/bookings/BookingSuccessScreen';
import { ReservationDetailScreen } from '../../screens/bookings/ReservationDetailScreen';
import { RSVPBookingsScreen } from '../../screens/bookings/RSVPBookingsScreen';
import { RSVPInfoScreen } from '../../screens/bookings/RSVPInfoScreen';
import { RSVPInviteScreen } from '../../screens/bookings/RSVPInviteScreen';
import { RSVPSuccessScreen } from '../../screens/bookings/RSVPSuccessScreen';
import { SlotSelectionScreen } from '../../screens/bookings/SlotSelectionScreen';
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
