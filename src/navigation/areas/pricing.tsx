/*
 * Maps the pricing routes to their screens. Most leave their options to the navigator, while the
 * success and expired screens share the `locked` set.
 */
import type { PricingRoutes } from '../../routing/routes/pricing';
import { PricingEnterPriceScreen } from '../../screens/pricing/offer/PricingEnterPriceScreen';
import { PricingInvitationScreen } from '../../screens/pricing/offer/PricingInvitationScreen';
import { PricingUnderstandingScreen } from '../../screens/pricing/offer/PricingUnderstandingScreen';
import { PricingPurchaseOrderScreen } from '../../screens/pricing/order/PricingPurchaseOrderScreen';
import { PricingExpiredScreen } from '../../screens/pricing/PricingExpiredScreen';
import { PricingNotOpenScreen } from '../../screens/pricing/PricingNotOpenScreen';
import { PricingSessionStatusScreen } from '../../screens/pricing/PricingSessionStatusScreen';
import { PricingSubmittedScreen } from '../../screens/pricing/PricingSubmittedScreen';
import { PricingSuccessScreen } from '../../screens/pricing/PricingSuccessScreen';
import type { AreaScreens } from '../areaScreens';
import { locked } from '../screenOptions';

/**
 * Five of these keys also stand at the top level of the table in `linking.ts`, outside Main:
 * PricingInvitation, PricingUnderstanding, PricingEnterPrice, PricingSubmitted and
 * PricingPurchaseOrder. A rename must be made in both places. For example, `pricing/session/s1`
 * opens PricingUnderstanding with `sessionId` s1, and adding `/purchase-order` opens
 * PricingPurchaseOrder instead.
 */
export const pricingScreens: AreaScreens<PricingRoutes> = {
  PricingInvitation: { getComponent: () => PricingInvitationScreen },
  PricingUnderstanding: { getComponent: () => PricingUnderstandingScreen },
  PricingEnterPrice: { getComponent: () => PricingEnterPriceScreen },
  PricingSubmitted: { getComponent: () => PricingSubmittedScreen },
  PricingPurchaseOrder: { getComponent: () => PricingPurchaseOrderScreen },
  PricingSuccess: { getComponent: () => PricingSuccessScreen, options: locked },
  PricingExpired: { getComponent: () => PricingExpiredScreen, options: locked },
  PricingNotOpen: { getComponent: () => PricingNotOpenScreen },
  PricingSessionStatus: { getComponent: () => PricingSessionStatusScreen },
};
