import { i18n, type LanguageCode } from '../../i18n/i18n';
import { waitAtMost } from '../../utils/answerWithin';
import { genIdempotencyKey } from '../../utils/genIdempotencyKey';
import { logError } from '../../utils/logError';
import { path } from '../../utils/path';
import { asRecord } from '../../utils/record';
import { isFilled, textOf } from '../../utils/text';
import { apiClient } from '../api/apiClient';
import { throwIfRefused, unwrap, unwrapOrThrow } from '../api/envelope';
import { NoAnswerError } from '../api/errors';
import { sanityService } from '../content/sanityService';
import type { ConditionInputs } from '../payments/cardPrefix';
import { PAYMENT_POLL_PAUSE_MS, pollPayment } from '../payments/settlePayment';
import {
  isSuppressedBySanity,
  resolveCanPurchase,
  toFeedItem,
  type DiscoverFeedItem,
} from './discoverFeed';
import {
  readOrder,
  readPurchase,
  type CartLine,
  type DiscoverOrder,
  type DiscoverPurchase,
} from './discoverPurchase';
import {
  isPaidOutcome,
  readPaymentStatus,
  verdictOf,
  type DiscoverPaymentStatus,
  type PaymentVerdict,
  type TicketOutcome,
} from './paymentStatus';
import {
  NOTHING_ON_SALE,
  readAvailability,
  type EventTicketAvailability,
} from './ticketAvailability';

export interface PurchaseRequest {
  cart: CartLine[];
  customer?: { language?: LanguageCode; [field: string]: unknown };
  idempotencyKey?: string;
  discountCode?: string;
  conditionInputs?: ConditionInputs;
}

const TAG = '[DiscoverService]';
const PAYMENT_POLL_ATTEMPTS = 25;
const OUTCOME_POLL_ATTEMPTS = 6;
const RELEASE_WAIT_MS = 8000;

/** The requests for buying tickets: availability, holding them, and the status of the payment. */
export class DiscoverService {
  /**
   * Unlike `getEventTicketAvailability`, this rejects after an error, so that the caller can keep
   * its earlier data.
   */
  async fetchEventTicketAvailability(eventId: string | number): Promise<EventTicketAvailability> {
    const body = await apiClient.get(path`/api/tickets/event-slots/${eventId}`);
    return readAvailability(unwrapOrThrow(body));
  }

  async getEventTicketAvailability(eventId: string | number): Promise<EventTicketAvailability> {
    try {
      return await this.fetchEventTicketAvailability(eventId);
    } catch (error) {
      logError(`${TAG} Failed to fetch availability`, error);
      return NOTHING_ON_SALE;
    }
  }

  /** The ids of all events at the back end. Each event has two, and the CMS can hold either. */
  async getCatalogueEventIds(): Promise<Set<string> | null> {
    try {
      const events = unwrap(unwrapOrThrow(await apiClient.get('/api/events')));
      if (!Array.isArray(events)) return null;
      const ids = events.map(asRecord).flatMap(({ eventServiceId, id }) => [eventServiceId, id]);
      return new Set(ids.map(textOf).filter(isFilled));
    } catch (error) {
      logError(`${TAG} Catalogue fetch failed; Discover will be empty`, error);
      return null;
    }
  }

  /** Rejects if the catalogue can't be read, so that the caller can keep its earlier list. */
  async getDiscoverFeed(
    language: LanguageCode = 'en',
    { hideSoldOut = false } = {},
  ): Promise<DiscoverFeedItem[]> {
    const [items, config] = await Promise.all([
      sanityService.getDiscoverItems(language),
      sanityService.getAppConfig(language),
    ]);
    if (config?.discoverEnabled === false) return [];
    const catalogue = await this.getCatalogueEventIds();
    if (!catalogue) throw new NoAnswerError();

    const reads = new Map<string, Promise<EventTicketAvailability>>();
    const availabilityOf = (eventId: string) => {
      if (!reads.has(eventId)) reads.set(eventId, this.getEventTicketAvailability(eventId));
      return reads.get(eventId);
    };
    const feed = await Promise.all(
      items
        .filter((item) => catalogue.has(textOf(item.eventId)) && !isSuppressedBySanity(item))
        .map(async (item) => {
          const isOnSale = resolveCanPurchase(item, config);
          return toFeedItem(
            item,
            isOnSale ? await availabilityOf(textOf(item.eventId)) : undefined,
          );
        }),
    );
    return feed.filter(({ soldOut }) => !(hideSoldOut && soldOut));
  }

  /** Holds the tickets and creates a payment for them. */
  async startPurchase({
    cart,
    customer,
    idempotencyKey = genIdempotencyKey(),
    discountCode,
    conditionInputs = {},
  }: PurchaseRequest): Promise<DiscoverPurchase> {
    const body = await apiClient.post('/api/discover/start-purchase', {
      cart,
      idempotencyKey,
      ...(isFilled(discountCode) && { discountCode }),
      ...(Object.keys(conditionInputs).length > 0 && { conditionInputs }),
      customer: { ...customer, language: customer?.language ?? i18n.language },
    });
    return readPurchase(unwrapOrThrow(body));
  }

  async precheckPurchase(cart: CartLine[], conditionInputs: ConditionInputs): Promise<void> {
    throwIfRefused(await apiClient.post('/api/discover/precheck', { cart, conditionInputs }));
  }

  /** The price of a cart with a discount code. No tickets are held. */
  async quoteDiscount(cart: CartLine[], discountCode: string): Promise<DiscoverOrder> {
    const body = await apiClient.post('/api/discover/quote', { cart, discountCode });
    return readOrder(asRecord(unwrapOrThrow(body)).order);
  }

  async getPaymentStatus(paymentId: string): Promise<DiscoverPaymentStatus> {
    const body = await apiClient.get(path`/api/discover/status/${paymentId}`);
    return readPaymentStatus(unwrapOrThrow(body));
  }

  /** Reads a payment's status once; undefined while it is pending. */
  async getPaymentVerdict(paymentId: string): Promise<PaymentVerdict | undefined> {
    return verdictOf(await this.getPaymentStatus(paymentId));
  }

  async pollPaymentVerdict(
    paymentId: string,
    maxAttempts = PAYMENT_POLL_ATTEMPTS,
  ): Promise<PaymentVerdict | undefined> {
    const verdict = await pollPayment(() => this.getPaymentVerdict(paymentId), maxAttempts, {
      onError: (error, attempt) => logError(`${TAG} Poll attempt ${attempt} failed`, error),
    });
    if (verdict === undefined) console.warn(`${TAG} Payment status poll timed out`);
    return verdict;
  }

  async pollPaymentStatus(paymentId: string, options?: { maxAttempts?: number }): Promise<boolean> {
    return (await this.pollPaymentVerdict(paymentId, options?.maxAttempts)) === 'paid';
  }

  /**
   * Waits for the tickets of a successful payment. A card rule can still refuse it, and then the
   * money is refunded.
   */
  async waitForTicketOutcome(
    paymentId: string,
    { intervalMs = PAYMENT_POLL_PAUSE_MS, maxAttempts = OUTCOME_POLL_ATTEMPTS } = {},
  ): Promise<TicketOutcome> {
    // An unknown status doesn't count as "being issued".
    let hasSeenUnknownState = false;
    const readOutcome = async (): Promise<TicketOutcome | undefined> => {
      const answer = await this.getPaymentStatus(paymentId);
      const verdict = verdictOf(answer);
      const { ticketStatus = 'issued' } = answer;
      if (verdict === 'refused' || verdict === 'declined') return 'refused';
      if (isPaidOutcome(ticketStatus)) return ticketStatus;
      hasSeenUnknownState ||= ticketStatus !== 'pending';
      return undefined;
    };
    const outcome = await pollPayment(readOutcome, maxAttempts, {
      pauseMs: intervalMs,
      pauseAfterLast: false,
      onError: (error, attempt) =>
        logError(`${TAG} Ticket outcome poll attempt ${attempt} failed`, error),
    });
    if (outcome !== undefined) return outcome;
    if (hasSeenUnknownState) return 'refused';
    console.warn(`${TAG} Ticket outcome still unsettled — showing it as delayed`);
    return 'delayed';
  }

  /**
   * Releases held tickets. Never rejects, and doesn't wait long, since a hold also expires by itself.
   */
  async cancelPurchase(ticketPaymentIntentId: string): Promise<void> {
    try {
      const release = apiClient.post('/api/discover/cancel', { ticketPaymentIntentId });
      throwIfRefused(await waitAtMost(release, RELEASE_WAIT_MS));
    } catch (error) {
      logError(`${TAG} Failed to cancel purchase (TTL will reclaim)`, ticketPaymentIntentId, error);
    }
  }
}

export const discoverService = new DiscoverService();
