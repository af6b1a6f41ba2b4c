import type { PricingRoutes } from '../../routing/routes/pricing';
import { PlaceholderScreen } from '../../screens/PlaceholderScreen';
import type { AreaScreens } from '../areaScreens';
import { locked } from '../screenOptions';

export const pricingScreens: AreaScreens<PricingRoutes> = {
  PricingInvitation: { getComponent: () => PlaceholderScreen },
  PricingUnderstanding: { getComponent: () => PlaceholderScreen },
  PricingEnterPrice: { getComponent: () => PlaceholderScreen },
  PricingSubmitted: { getComponent: () => PlaceholderScreen },
  PricingPurchaseOrder: { getComponent: () => PlaceholderScreen },
  PricingSuccess: { getComponent: () => PlaceholderScreen, options: locked },
  PricingExpired: { getComponent: () => PlaceholderScreen, options: locked },
  PricingNotOpen: { getComponent: () => PlaceholderScreen },
  PricingSessionStatus: { getComponent: () => PlaceholderScreen },
};
