/** Every key of the query cache. A `…Root` entry reaches all keys under it. */
export const QUERY_KEYS = {
  event: (eventId: string) => ['events', eventId] as const,

  tickets: (userKey: string) => ['tickets', userKey] as const,
  ticketsRoot: ['tickets'] as const,
  storedTickets: (userKey: string) => ['storedTickets', userKey] as const,
  ticketQr: (ticketGuid: string) => ['ticketQr', ticketGuid] as const,
  transferFee: (ticketGuid: string) => ['transferFee', ticketGuid] as const,

  vouchers: (userKey: string) => ['vouchers', userKey] as const,
  vouchersRoot: ['vouchers'] as const,

  activeWalletEventId: ['wallet', 'activeEventId'] as const,

  walletCards: (userKey: string, eventId?: string | null) =>
    ['walletCards', userKey, eventId ?? 'all'] as const,
  walletCardsRoot: ['walletCards'] as const,

  walletHistory: (userKey: string, eventId?: string | null) =>
    ['walletHistory', userKey, eventId ?? 'all'] as const,
  walletHistoryRoot: ['walletHistory'] as const,

  topUpOffers: (userKey: string, language: string) => ['topUpOffers', userKey, language] as const,

  favourites: (kind: string, keys: readonly string[], language: string) =>
    ['favourites', kind, keys, language] as const,

  merchCards: (language: string) => ['shop', 'cards', language] as const,
  shopProducts: (collectionHandle: string) => ['shop', 'products', collectionHandle] as const,
  wishlists: (userKey: string, language: string) =>
    ['shop', 'wishlists', userKey, language] as const,
  wishlistQr: (wishlistId: string, language: string) =>
    ['shop', 'wishlistQr', wishlistId, language] as const,

  home: (language: string) => ['home', 'v2', language] as const,

  eventSlots: (bookingId: string, language: string) => ['eventSlots', bookingId, language] as const,
  eventSlotsRoot: ['eventSlots'] as const,

  rsvpInvite: (eventId: string, inviteToken: string) =>
    ['rsvp', 'invite', eventId, inviteToken] as const,

  PRICING_SESSION: 'pricing-session',
  PRICING_PURCHASE_RIGHT: 'pricing-purchase-right',
  pricingInvitationHint: (invitationId: string) =>
    ['pricing-invitation-hint', invitationId] as const,
  pricingAvailability: (sessionId: string) => ['pricing-session-availability', sessionId] as const,
  pricingEligibleSessions: (userId: string) => ['pricingEligibleSessions', userId] as const,
  pricingEligibleSessionsRoot: ['pricingEligibleSessions'] as const,

  votingSummary: (sessionId: string, userKey: string) =>
    ['votingSummary', sessionId, userKey] as const,
  votingSummaryRoot: ['votingSummary'] as const,
} as const;
