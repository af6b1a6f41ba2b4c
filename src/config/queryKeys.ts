/**
 * The query keys that several files use, mostly to invalidate queries. All other keys are written
 * in their query. A `…Root` key matches all keys that begin with it.
 */
export const QUERY_KEYS = {
  /** The beginning of most keys for CMS content, which a pull to refresh invalidates. */
  contentRoot: ['sanity'] as const,
  appBranding: ['sanity', 'appBranding'] as const,
  home: (language: string) => ['home', 'v2', language] as const,
  event: (eventId: string) => ['events', eventId] as const,
  discoverRoot: ['discover'] as const,

  tickets: (userKey: string) => ['tickets', userKey] as const,
  ticketsRoot: ['tickets'] as const,

  eventSlots: (bookingId: string, language: string) => ['eventSlots', bookingId, language] as const,
  eventSlotsRoot: ['eventSlots'] as const,

  vouchers: (userKey: string) => ['vouchers', userKey] as const,
  vouchersRoot: ['vouchers'] as const,

  activeWalletEventId: ['wallet', 'activeEventId'] as const,

  walletCards: (userKey: string, eventId?: string | null) =>
    ['walletCards', userKey, eventId ?? 'all'] as const,
  walletCardsRoot: ['walletCards'] as const,

  walletHistory: (userKey: string, eventId?: string | null) =>
    ['walletHistory', userKey, eventId ?? 'all'] as const,
  walletHistoryRoot: ['walletHistory'] as const,

  pricingEligibleSessions: (userId: string) => ['pricingEligibleSessions', userId] as const,
  pricingEligibleSessionsRoot: ['pricingEligibleSessions'] as const,

  votingSummary: (sessionId: string, userKey: string) =>
    ['votingSummary', sessionId, userKey] as const,
  votingSummaryRoot: ['votingSummary'] as const,
};
