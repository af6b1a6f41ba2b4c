import { ENV } from '../../config/env';

/** What the CMS client is created with. A hosted project has one address with the CDN, one without. */
export const SANITY_CONFIG = {
  projectId: ENV.CMS_PROJECT_ID,
  dataset: 'production',
  apiVersion: '2024-01-01',
  useCdn: true,
  cdnUrl: ENV.CMS_CDN_URL,
  apiUrl: ENV.CMS_API_URL,
  imageUrl: ENV.CMS_IMAGE_URL,
};

export type CmsSettings = typeof SANITY_CONFIG;

export interface CacheStrategy {
  /** Milliseconds for which an entry counts as fresh. */
  ttl: number;
  /** Whether each save also writes a copy that answers, at any age, when the network fails. */
  persistent: boolean;
}

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;

export const CACHE_CONFIG: Record<'SHORT_LIVED' | 'MEDIUM_LIVED' | 'LONG_LIVED', CacheStrategy> = {
  SHORT_LIVED: { ttl: 5 * MINUTE, persistent: false },
  MEDIUM_LIVED: { ttl: HOUR, persistent: true },
  LONG_LIVED: { ttl: 24 * HOUR, persistent: true },
};

/**
 * What every edition's content hangs on: which event is the active one, its configuration and its
 * pillars. Fresh as briefly as `SHORT_LIVED`, but with a copy: scoped content is stored under the
 * event's id, so without the id none of it could be found after a start without a network.
 */
export const EDITION_CACHE: CacheStrategy = { ttl: 5 * MINUTE, persistent: true };

/** Shop lists and rules, which the operator changes while people stand at the counter. */
export const SHOP_CACHE: CacheStrategy = { ttl: MINUTE, persistent: true };

/** Asked anew every time; the copy only answers when the CMS can't be reached. */
export const ALWAYS_ASKED: CacheStrategy = { ttl: 0, persistent: true };

/** How long each kind of document stays fresh. */
export const CONTENT_CACHE_STRATEGY = {
  event: CACHE_CONFIG.MEDIUM_LIVED,
  subevent: CACHE_CONFIG.MEDIUM_LIVED,
  location: CACHE_CONFIG.LONG_LIVED,
  article: CACHE_CONFIG.MEDIUM_LIVED,
  articleCategory: CACHE_CONFIG.LONG_LIVED,
  media: CACHE_CONFIG.LONG_LIVED,
  ticketType: CACHE_CONFIG.SHORT_LIVED,
  topup: CACHE_CONFIG.MEDIUM_LIVED,
  voucher: CACHE_CONFIG.SHORT_LIVED,
  brand: CACHE_CONFIG.SHORT_LIVED,
  faq: CACHE_CONFIG.LONG_LIVED,
  termsConditions: CACHE_CONFIG.LONG_LIVED,
  privacyPolicy: CACHE_CONFIG.LONG_LIVED,
};
