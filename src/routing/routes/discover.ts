import type { DiscoverFeedItem } from '../../services/discover/discoverFeed';
import type { DiscoverPurchase, LineOffer } from '../../services/discover/discoverPurchase';
import type { PaidOutcome } from '../../services/discover/paymentStatus';
import type { ConditionInputs } from '../../services/payments/cardPrefix';

/**
 * An order whose tickets are held, and what the cart shows of it. The keys of the maps are ticket
 * type ids.
 */
export interface DiscoverCartParams {
  purchase: DiscoverPurchase;
  eventTitle?: string;
  lineNames?: Record<string, string>;
  /** The most tickets that one person may buy. */
  lineCaps?: Record<string, number | null>;
  /** URLs of partner logos. */
  lineMarks?: Record<string, string>;
  lineOffers?: Record<string, LineOffer>;
  eventCap?: number | null;
  /** One of the tickets can only be bought with certain cards. */
  cardRestricted?: boolean;
  /** The card is checked before the payment, so its first digits were asked for. */
  prefixRequired?: boolean;
  conditionInputs?: ConditionInputs;
}

export type DiscoverRoutes = {
  DiscoverEvents: undefined;
  DiscoverDetail: { item: DiscoverFeedItem };
  DiscoverCart: DiscoverCartParams;
  DiscoverSuccess: { outcome?: PaidOutcome } | undefined;
};
