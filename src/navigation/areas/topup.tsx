/*
 * Maps the top-up routes to their screens, with special options for the detail and success
 * screens.
 */
import type { TopUpRoutes } from '../../routing/routes/topup';
import { TopUpCheckoutScreen } from '../../screens/topup/TopUpCheckoutScreen';
import { TopUpDetailScreen } from '../../screens/topup/TopUpDetailScreen';
import { TopUpListScreen } from '../../screens/topup/TopUpListScreen';
import { TopUpSuccessScreen } from '../../screens/topup/TopUpSuccessScreen';
import { TopUpTicketSelectScreen } from '../../screens/topup/TopUpTicketSelectScreen';
import type { AreaScreens } from '../areaScreens';
import { locked, topUpDetail } from '../screenOptions';

/**
 * TopUpDetail has an option set named for it, so editing that set changes no other route here.
 * `locked` is also used by the pricing and wallet areas, so a change to it spreads further.
 */
export const topUpScreens: AreaScreens<TopUpRoutes> = {
  TopUpTicketSelect: { getComponent: () => TopUpTicketSelectScreen },
  TopUpList: { getComponent: () => TopUpListScreen },
  TopUpDetail: { getComponent: () => TopUpDetailScreen, options: topUpDetail },
  TopUpCheckout: { getComponent: () => TopUpCheckoutScreen },
  TopUpSuccess: { getComponent: () => TopUpSuccessScreen, options: locked },
};
