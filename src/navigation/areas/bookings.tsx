import type { BookingsRoutes } from '../../routing/routes/bookings';
import { PlaceholderScreen } from '../../screens/PlaceholderScreen';
import type { AreaScreens } from '../areaScreens';
import { sheet } from '../screenOptions';

export const bookingsScreens: AreaScreens<BookingsRoutes> = {
  RSVPInfo: { getComponent: () => PlaceholderScreen },
  RSVPInvite: { getComponent: () => PlaceholderScreen },
  RSVPSuccess: { getComponent: () => PlaceholderScreen },
  RSVPBookings: { getComponent: () => PlaceholderScreen },
  SlotSelection: { getComponent: () => PlaceholderScreen },
  BookingConfirmation: { getComponent: () => PlaceholderScreen, options: sheet },
  BookingSuccess: { getComponent: () => PlaceholderScreen, options: sheet },
  ReservationDetail: { getComponent: () => PlaceholderScreen },
};
