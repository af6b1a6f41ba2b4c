import { ENVIRONMENTS } from './applicationId.ts';
import { ENV, PAYMENT_ENVIRONMENTS } from './env.ts';

/** Without one of them, a release shows the sandbox's content, or sends visitors to a stand-in. */
export const RELEASE_SETTINGS = [
  'EXPO_PUBLIC_API_URL',
  'EXPO_PUBLIC_SHORT_LINK_DOMAIN',
  'EXPO_PUBLIC_SHORT_LINK_API_URL',
  'EXPO_PUBLIC_FIRST_PARTY_HOSTS',
  'EXPO_PUBLIC_CMS_PROJECT_ID',
  'EXPO_PUBLIC_SCHEDULE_PLACEHOLDER_URL',
  'EXPO_PUBLIC_BOOKING_PLACEHOLDER_URL',
  'EXPO_PUBLIC_PILLAR_PLACEHOLDER_URL',
  'EXPO_PUBLIC_TOPUP_EVENT_ID',
  'EXPO_PUBLIC_PARTNER_SIGN_UP_URL',
  'EXPO_PUBLIC_OPERATOR_CONTACT_URL',
];

/** A copy of `.env.example` has its stand-ins too. */
const isForgotten = (value = '') =>
  ['', 'sandbox'].includes(value) || value.includes('veltrim.example');

/** Test payments in production would give tickets away. */
const FIT_PAYMENTS = ENV.ENVIRONMENT === 'production' ? ['production'] : PAYMENT_ENVIRONMENTS;

/** The build settings that are forgotten, or have a value that doesn't fit. */
export const findUnfitSettings = (): string[] => [
  ...(ENVIRONMENTS.includes(ENV.ENVIRONMENT) ? [] : ['EXPO_PUBLIC_ENVIRONMENT']),
  ...(FIT_PAYMENTS.includes(ENV.PAYMENT_ENVIRONMENT) ? [] : ['EXPO_PUBLIC_PAYMENT_ENVIRONMENT']),
  ...(ENV.IS_SANDBOX ? [] : RELEASE_SETTINGS.filter((name) => isForgotten(process.env[name]))),
];
