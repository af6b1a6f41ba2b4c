import { ENV } from './env.ts';

export const API_CONFIG = {
  BASE_URL: ENV.API_URL,
  BFF_API_URL: ENV.API_URL,
  TIMEOUT: 30_000,
  RETRY_ATTEMPTS: 3,
  RETRY_DELAY: 1000,
} as const;

export const DEEP_LINK_CONFIG = {
  SCHEME: 'roruvuveva',
  APP_ROOT: 'roruvuveva://',
  AUTH_CALLBACK: 'roruvuveva://auth/verify',
  AUTH_SUCCESS: 'roruvuveva://auth/success',
} as const;

/** The paths on the back end's host that open in the app. All others open in the browser. */
export const LINK_PATH_PREFIXES = [
  '/auth',
  '/charity-vote',
  '/event/',
  '/events',
  '/food-booths',
  '/my-rsvp-bookings',
  '/pricing/session/',
  '/profile',
  '/rsvp/',
  '/tickets',
] as const;

export const DEVICE_KEY_CONFIG = {
  KEY_ALIAS: 'veltrim-device-key-v1',
  ALGORITHM: 'ECDSA-P256',
  KEY_SIZE: 256,
} as const;

export const PUSH_NOTIFICATION_CONFIG = {
  REGISTER_ENDPOINT: '/api/notifications/push/register',
  UNREGISTER_ENDPOINT: '/api/notifications/push/unregister',
  INBOX_ENDPOINT: '/api/notifications/inbox',
  INBOX_READ_ALL_ENDPOINT: '/api/notifications/inbox/read-all',
  INBOX_UNREAD_COUNT_ENDPOINT: '/api/notifications/inbox/unread-count',
} as const;

/** The debounce of form validation, so that no error shows while the user is still typing. */
export const VALIDATION_DELAY_MS = 800;

export const TOAST_DURATION = { SHORT: 2000, MEDIUM: 4000, LONG: 6000 } as const;

/** If the id is empty, the CMS or the back end determines the session. */
export const VOTING_CONFIG = { SESSION_ID: '' } as const;

export const PAYMENT_CONFIG = {
  COUNTRY_CODE: 'HK',
  /** Brings the buyer back from a wallet app or a bank's page. */
  RETURN_URL: 'roruvuveva://payment/return',
} as const;

/** Shown for an event that has no picture. */
export const EVENT_PLACEHOLDER_IMAGE_URL = `data:image/svg+xml;base64,${btoa(
  '<svg xmlns="http://www.w3.org/2000/svg" width="400" height="200" viewBox="0 0 400 200">' +
    '<rect width="400" height="200" fill="#CCCCCC"/>' +
    '<text x="200" y="112" font-family="sans-serif" font-size="36" fill="#666666" text-anchor="middle">Event</text></svg>',
)}`;

/** The festival's and the operator's own pages, for when the CMS names none. */
export const BRAND_LINKS = {
  festival: 'https://www.saltgrove.example',
  operator: 'https://www.veltrim.example',
  social: {
    youtube: 'https://youtube.saltgrove.example',
    facebook: 'https://facebook.saltgrove.example',
    tiktok: 'https://tiktok.saltgrove.example',
    instagram: 'https://instagram.saltgrove.example',
    xiaohongshu: 'https://xiaohongshu.saltgrove.example',
  },
} as const;

export const SHOP_CURRENCY = 'HKD';

export const getTopUpEventIdFromEnv = (): number => Number.parseInt(ENV.TOPUP_EVENT_ID, 10);
