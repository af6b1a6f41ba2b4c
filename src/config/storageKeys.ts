/**
 * The names of the stored entries. All are in the secure store, except for `IS_FIRST_LAUNCH`,
 * `AUTH_SCHEMA_VERSION` and `LAST_LOGIN_IDENTIFIER`, which are in the plain one.
 */
export const STORAGE_KEYS = {
  ACCESS_TOKEN: 'access_token',
  ID_TOKEN: 'id_token',
  REFRESH_TOKEN: 'refresh_token',
  USER_DATA: 'user_data',
  /** Id of the person whose data the phone holds. It outlives an expired session. */
  DATA_OWNER: 'data_owner',
  /** Set from the deletion of the account, or the start of a sign-out, until the sign-out is done. */
  SIGN_OUT_DUE: 'sign_out_due',
  /** Set until a former visitor's push token is deleted at the provider. */
  FORMER_PUSH_TOKEN: 'former_push_token',
  /** The payments without a known outcome, under their visitor's id. */
  OPEN_CARD_PAYMENTS: 'open_card_payments',
  OPEN_BOOTH_PAYMENTS: 'open_booth_payments',
  LANGUAGE: 'language',
  IS_FIRST_LAUNCH: 'is_first_launch',
  PENDING_CLAIM_TOKEN: 'pending_claim_token',
  PENDING_PRICING_SESSION_ID: 'pending_pricing_session_id',
  PENDING_PRICING_PURCHASE_ORDER: 'pending_pricing_purchase_order',
  PENDING_AUTH_NAVIGATION: 'PENDING_AUTH_NAVIGATION',
  INSTALL_REFERRER: 'install_referrer',
  DEFERRED_LINK_CHECKED: 'deferred_link_checked',
  DEFERRED_LINK_DESTINATION: 'DEFERRED_DEEP_LINK_DESTINATION',
  DEVICE_ID: 'device_id',
  APP_VERSION: 'app_version',
  DUB_CLICK_ID: 'dub_click_id',
  DEVICE_KEY_STATUS: 'device_key_generation_status',
  DEVICE_KEY_REGISTERED: 'device_key_registered',
  PENDING_COOKIE_CONSENT: 'pending_cookie_consent',
  FCM_TOKEN: 'fcm_token',
  PUSH_NOTIFICATION_PROMPTED: 'push_notification_prompted',
  AUTH_SCHEMA_VERSION: 'auth_schema_version',
  LAST_LOGIN_IDENTIFIER: 'last_login_identifier',
} as const;

/**
 * The version of the stored session's layout. A session that was stored under another version is
 * cleared.
 */
export const CURRENT_AUTH_SCHEMA_VERSION = '2';
