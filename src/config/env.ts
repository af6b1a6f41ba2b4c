/**
 * The build settings, read once. `.env.example` explains them; the defaults are for the sandbox on
 * this machine. The bundler replaces `process.env.EXPO_PUBLIC_…` with its value, so each name must
 * be written in full.
 */

const setting = (value: string | undefined, fallback: string) =>
  value === undefined || value === '' ? fallback : value;

/** "/" means the origin of the page itself, since the sandbox can serve the app too. */
function readOrigin(address: string): string {
  if (address !== '/') return address.replace(/\/+$/, '');
  const page = (globalThis as { location?: { origin?: string } }).location;
  return page?.origin ?? '';
}

const apiUrl = readOrigin(setting(process.env.EXPO_PUBLIC_API_URL, 'http://localhost:5020'));
const environment = setting(process.env.EXPO_PUBLIC_ENVIRONMENT, 'sandbox');
const cmsProject = setting(process.env.EXPO_PUBLIC_CMS_PROJECT_ID, 'sandbox');
const seatMapKey = setting(
  process.env.EXPO_PUBLIC_SEATSIO_WORKSPACE_KEY,
  environment === 'sandbox' ? 'sandbox' : '',
);

/** The sandbox answers CMS queries itself. All other projects use the hosted service. */
const cmsOrigin = (value: string | undefined, hosted: string) =>
  readOrigin(setting(value, cmsProject === 'sandbox' ? apiUrl : `https://${hosted}`));

/** The payment provider's own environments. Real money only moves in "production". */
export const PAYMENT_ENVIRONMENTS = ['demo', 'staging', 'production'] as const;
type PaymentEnvironment = (typeof PAYMENT_ENVIRONMENTS)[number];

export const ENV = {
  ENVIRONMENT: environment,
  IS_SANDBOX: environment === 'sandbox',
  API_URL: apiUrl,
  SHORT_LINK_DOMAIN: setting(process.env.EXPO_PUBLIC_SHORT_LINK_DOMAIN, 'go.veltrim.example'),
  SHORT_LINK_API_URL: readOrigin(setting(process.env.EXPO_PUBLIC_SHORT_LINK_API_URL, apiUrl)),
  SHORT_LINK_KEY: setting(
    process.env.EXPO_PUBLIC_SHORT_LINK_KEY,
    environment === 'sandbox' ? 'sandbox' : '',
  ),
  /** The allowed hosts for links in inbox notices, except for those of campaigns. */
  FIRST_PARTY_HOSTS: setting(
    process.env.EXPO_PUBLIC_FIRST_PARTY_HOSTS,
    'www.saltgrove.example,www.veltrim.example,staging.veltrim.example,perf.veltrim.example,dev.veltrim.example',
  )
    .toLowerCase()
    .split(/\s*,\s*/),
  CMS_PROJECT_ID: cmsProject,
  /** The URLs for CMS queries, without and with the CDN. */
  CMS_API_URL: cmsOrigin(process.env.EXPO_PUBLIC_CMS_API_URL, `${cmsProject}.api.sanity.io`),
  CMS_CDN_URL: cmsOrigin(process.env.EXPO_PUBLIC_CMS_CDN_URL, `${cmsProject}.apicdn.sanity.io`),
  CMS_IMAGE_URL: cmsOrigin(process.env.EXPO_PUBLIC_CMS_IMAGE_URL, 'cdn.sanity.io'),
  SCHEDULE_PLACEHOLDER_URL: setting(
    process.env.EXPO_PUBLIC_SCHEDULE_PLACEHOLDER_URL,
    `${apiUrl}/images/sandbox/production/sign_house-150x150.svg`,
  ),
  BOOKING_PLACEHOLDER_URL: setting(
    process.env.EXPO_PUBLIC_BOOKING_PLACEHOLDER_URL,
    `${apiUrl}/images/sandbox/production/sign_house-150x150.svg`,
  ),
  SEATSIO_WORKSPACE_KEY: seatMapKey,
  SEATSIO_SCRIPT_URL: setting(
    process.env.EXPO_PUBLIC_SEATSIO_SCRIPT_URL,
    seatMapKey === 'sandbox'
      ? `${apiUrl}/seat-map/{region}/chart.js`
      : 'https://cdn-{region}.seatsio.net/chart.js',
  ),
  SEATSIO_REGION: setting(process.env.EXPO_PUBLIC_SEATSIO_REGION, ''),
  PAYMENT_ENVIRONMENT: setting(
    process.env.EXPO_PUBLIC_PAYMENT_ENVIRONMENT,
    'production',
  ) as PaymentEnvironment,
  TOPUP_EVENT_ID: setting(process.env.EXPO_PUBLIC_TOPUP_EVENT_ID, '24'),
  SHOW_DEBUG_INFO: process.env.EXPO_PUBLIC_SHOW_DEBUG_INFO === 'true',
  DEBUG_EXPORT_EMAIL: setting(
    process.env.EXPO_PUBLIC_DEBUG_EXPORT_EMAIL,
    'support@veltrim.example',
  ),
  PARTNER_SIGN_UP_URL: setting(
    process.env.EXPO_PUBLIC_PARTNER_SIGN_UP_URL,
    'https://www.veltrim.example/exhibitors/sign-up',
  ),
  PILLAR_PLACEHOLDER_URL: setting(
    process.env.EXPO_PUBLIC_PILLAR_PLACEHOLDER_URL,
    `${apiUrl}/images/sandbox/production/hero_first_salt-600x200.svg`,
  ),
  OPERATOR_CONTACT_URL: setting(
    process.env.EXPO_PUBLIC_OPERATOR_CONTACT_URL,
    'https://www.veltrim.example/contactus',
  ),
} as const;
