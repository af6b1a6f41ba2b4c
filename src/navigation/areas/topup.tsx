import type { TopUpRoutes } from '../../routing/routes/topup';
import { PlaceholderScreen } from '../../screens/PlaceholderScreen';
import type { AreaScreens } from '../areaScreens';
import { locked, topUpDetail } from '../screenOptions';

export const topUpScreens: AreaScreens<TopUpRoutes> = {
  TopUpTicketSelect: { getComponent: () => PlaceholderScreen },
  TopUpList: { getComponent: () => PlaceholderScreen },
  TopUpDetail: { getComponent: () => PlaceholderScreen, options: topUpDetail },
  TopUpCheckout: { getComponent: () => PlaceholderScreen },
  TopUpSuccess: { getComponent: () => PlaceholderScreen, options: locked },
};
