import { pricingService } from '../../services/pricing/pricingService';
import type { RouteParams } from '../routeParams';

async function sessionIn(state: string) {
  const sessions = await pricingService.getEligibleSessions();
  return { sessionId: sessions.find(({ user_state }) => user_state === state)!.session_id };
}

export const params: RouteParams = {
  PricingInvitation: () => sessionIn('can_submit'),
  PricingUnderstanding: () => sessionIn('can_submit'),
  PricingEnterPrice: () => sessionIn('can_submit'),
  PricingSubmitted: () => sessionIn('waiting'),
  PricingPurchaseOrder: async () => {
    const { sessionId } = await sessionIn('waiting');
    return { sessionId, purchaseRightId: (await pricingService.getPurchaseRight(sessionId))!.id };
  },
  PricingExpired: { declined: true },
  PricingNotOpen: () => sessionIn('can_submit'),
  PricingSessionStatus: async () => ({ ...(await sessionIn('waiting')), status: 'calculating' }),
};
