import { ENV } from '../../../config/env';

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

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;

/**
 * Milliseconds for which an answer counts as fresh. A copy of each answer is stored as well, and
 * steps in at any age when the network fails: people read their tickets where there is none.
 */
export const CACHE_CONFIG = {
  SHORT_LIVED: 5 * MINUTE,
  MEDIUM_LIVED: HOUR,
  LONG_LIVED: 24 * HOUR,
};

/** Shop lists and rules, which the operator changes while people stand at the counter. */
export const SHOP_CACHE = MINUTE;

/** Asked anew every time; the copy only answers when the CMS can't be reached. */
export const ALWAYS_ASKED = 0;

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
