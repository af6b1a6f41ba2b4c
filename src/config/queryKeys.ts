/**
 * The keys of the query cache that several files name, most of them to mark what they hold as stale.
 * Any other key stands in its query alone. A `…Root` entry reaches all keys under it.
 */
export const QUERY_KEYS = {
  /** Begins the keys of most content of the CMS, which a pull to refresh marks as stale. */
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
