/**
 * Types the steps of a pricing session, from invitation to purchase. `sessionId` ties them
 * together; `PricingSuccess` and `PricingExpired` do without it, and the latter can be opened with
 * no parameters.
 */
export type PricingRoutes = {
  PricingInvitation: { sessionId: string; invitationId?: string };
  PricingUnderstanding: { sessionId: string; invitationId?: string };
  PricingEnterPrice: { sessionId: string };
  PricingSubmitted: { sessionId: string; submittedPrice?: number; currency?: string };
  /** The purchase right may be missing from a link. */
  PricingPurchaseOrder: { sessionId: string; purchaseRightId?: string };
  PricingSuccess: undefined;
  PricingExpired: { declined?: boolean } | undefined;
  PricingNotOpen: { sessionId: string };
  PricingSessionStatus: { sessionId: string; status: string };
};
