import type { DiscoverFeedItem } from '../../services/discover/discoverFeed';
import type { DiscoverPurchase, LineOffer } from '../../services/discover/discoverPurchase';
import type { PaidOutcome } from '../../services/discover/paymentStatus';
import type { ConditionInputs } from '../../services/payments/cardPrefix';

/** A held order, and what the cart needs to show and change it. The maps go by ticket type id. */
export interface DiscoverCartParams {
  purchase: DiscoverPurchase;
  eventTitle?: string;
  lineNames?: Record<string, string>;
  /** How many one person may buy. */
  lineCaps?: Record<string, number | null>;
  /** Addresses of brand marks. */
  lineMarks?: Record<string, string>;
  lineOffers?: Record<string, LineOffer>;
  eventCap?: number | null;
  /** One of the tickets has a card rule. */
  cardRestricted?: boolean;
  /** One of those rules is checked before the payment, so the digits of the card were asked for. */
  prefixRequired?: boolean;
  conditionInputs?: ConditionInputs;
}

export type DiscoverRoutes = {
  DiscoverEvents: undefined;
  DiscoverDetail: { item: DiscoverFeedItem };
  DiscoverCart: DiscoverCartParams;
  DiscoverSuccess: { outcome?: PaidOutcome } | undefined;
};
