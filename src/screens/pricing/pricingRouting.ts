import { navigate, navigationRef, resetRoot, shownRoot } from '../../routing/navigationRef';
import { replaceOwnRoute } from '../../routing/ownRoute';
import type { PricingRoutes } from '../../routing/routes/pricing';
import type {
  EligiblePricingSession,
  PricingPurchaseRight,
} from '../../services/pricing/pricingRecords';
import { isFinishedState } from './pricingRules';

export type PricingRoute = {
  [Name in keyof PricingRoutes]: { name: Name; params?: PricingRoutes[Name] };
}[keyof PricingRoutes];

const IN_QUEUE = ['your_turn', 'waiting', 'late_entry'];

/**
 * The screen for the user's state in a session. Unknown states open the rules screen, which can
 * continue from any state.
 */
export async function resolvePricingRoute(
  { session_id: sessionId, user_state: state, currency = 'HKD' }: EligiblePricingSession,
  getPurchaseRight: (sessionId: string) => Promise<PricingPurchaseRight | null>,
): Promise<PricingRoute> {
  if (isFinishedState(state)) {
    return { name: 'PricingSessionStatus', params: { sessionId, status: state } };
  }
  if (state === 'submitted') {
    return { name: 'PricingSubmitted', params: { sessionId, submittedPrice: 0, currency } };
  }
  const right = IN_QUEUE.includes(state)
    ? await getPurchaseRight(sessionId).catch(() => null)
    : null;
  return right?.id === undefined
    ? { name: 'PricingUnderstanding', params: { sessionId } }
    : { name: 'PricingPurchaseOrder', params: { sessionId, purchaseRightId: right.id } };
}

export const openPricingRoute = ({ name, params }: PricingRoute): void => navigate(name, params);

/**
 * Opens the outcome after a request. If a link has opened another screen above this one, the
 * outcome replaces this one below it.
 */
export function showOutcome(
  navigation: Parameters<typeof replaceOwnRoute>[0] & { isFocused(): boolean },
  { name, params }: PricingRoute,
): void {
  if (navigation.isFocused()) navigate(name, params);
  else replaceOwnRoute(navigation, name, params);
}

/** Closes the pricing screens and returns to the screen before them. */
export const returnToApp = (): void => navigate(shownRoot());

export const goHome = (): void => resetRoot(shownRoot());

export function goBack(): void {
  if (navigationRef.isReady() && navigationRef.canGoBack()) navigationRef.goBack();
  else returnToApp();
}
