import { PlaceholderScreen } from '../PlaceholderScreen';

/** The wallet's tab of bookings. */
export const BookingsScreen = () => <PlaceholderScreen />;
