import { ENV } from '../../../config/env';

/** The settings of the CMS client. A hosted project has one URL with the CDN and one without. */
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
 * How long an answer counts as fresh, in milliseconds. When the CMS can't be reached, the stored
 * copy is used at any age, since people also read the app without a network.
 */
export const CACHE_CONFIG = {
  SHORT_LIVED: 5 * MINUTE,
  MEDIUM_LIVED: HOUR,
  LONG_LIVED: 24 * HOUR,
};

/** For shop lists and rules, which the operator changes while users are in the shop. */
export const SHOP_CACHE = MINUTE;

/** Always fetched again. The stored copy is only used when the CMS can't be reached. */
export const NEVER_FRESH = 0;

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
