import { queryOptions } from '@tanstack/react-query';

import { queryClient } from '../../config/queryClient';
import { QUERY_KEYS } from '../../config/queryKeys';
import type { LanguageCode } from '../../i18n/i18n';
import { refreshHoldings } from '../api/refreshHoldings';
import { CONTENT_ROOT } from '../content/contentHooks';
import { sanityService } from '../content/sanityService';
import { eventsService } from '../events/eventsService';
import { pricingService } from './pricingService';

const { PRICING_SESSION, PRICING_PURCHASE_RIGHT } = QUERY_KEYS;

/** How often the position in the queue is refreshed. */
export const QUEUE_REFRESH_MS = 15_000;

export const eligibleSessions = (userId: string) =>
  queryOptions({
    queryKey: QUERY_KEYS.pricingEligibleSessions(userId),
    queryFn: () => pricingService.getEligibleSessions(),
    staleTime: 30_000,
    enabled: userId !== '',
  });

/** The session of a link. If the link has an invitation, the back end checks it. */
export const invitedSession = (
  sessionId: string,
  invitationId: string | undefined,
  userId: string,
) =>
  queryOptions({
    queryKey: [PRICING_SESSION, sessionId, invitationId, userId],
    queryFn: () => pricingService.getSession(sessionId, invitationId),
    retry: false,
    enabled: sessionId !== '' && userId !== '',
  });

export const sessionDetails = (sessionId: string, userId: string) =>
  queryOptions({
    queryKey: [PRICING_SESSION, sessionId, userId],
    queryFn: () => pricingService.getSession(sessionId),
    retry: false,
    staleTime: 0,
    enabled: sessionId !== '' && userId !== '',
  });

export const invitationHint = (invitationId: string, userId: string) =>
  queryOptions({
    queryKey: QUERY_KEYS.pricingInvitationHint(invitationId),
    queryFn: () => pricingService.getInvitationHint(invitationId),
    retry: false,
    staleTime: 60_000,
    enabled: invitationId !== '' && userId !== '',
  });

const purchaseRightRoot = (sessionId: string) => [PRICING_PURCHASE_RIGHT, sessionId];

/** Never cached, since an expired purchase right may have been paid. */
export const purchaseRight = (sessionId: string, userId: string) =>
  queryOptions({
    queryKey: [...purchaseRightRoot(sessionId), userId],
    queryFn: () => pricingService.getPurchaseRight(sessionId),
    staleTime: 0,
    gcTime: 0,
    refetchInterval: ({ state }) => state.data?.status === 'waiting' && QUEUE_REFRESH_MS,
    enabled: sessionId !== '' && userId !== '',
  });

export const sessionAvailability = (sessionId: string, userId: string) =>
  queryOptions({
    queryKey: QUERY_KEYS.pricingAvailability(sessionId),
    queryFn: () => pricingService.getSessionAvailability(sessionId),
    staleTime: 30_000,
    enabled: sessionId !== '' && userId !== '',
  });

/** Makes a query that reads several ids in parallel. */
const lookUp =
  <T>(name: string[], read: (id: string, language: LanguageCode) => Promise<T | null>) =>
  (ids: string[], userId: string, language: LanguageCode) =>
    queryOptions({
      queryKey: [...name, userId, ids.join(','), language],
      queryFn: () => Promise.all(ids.map((id) => read(id, language))),
      staleTime: 300_000,
      enabled: ids.length > 0,
    });

export type LookUp<T> = ReturnType<typeof lookUp<T>>;

const nothing = () => null;

/** The CMS content of sessions, of the vouchers that give access to them, and of their events. */
export const sessionContents = lookUp([CONTENT_ROOT, 'pricingSessionsWallet'], (id, language) =>
  sanityService.getPricingSessionById(id, language),
);
export const voucherContents = lookUp([CONTENT_ROOT, 'pricingWalletVouchers'], (id, language) =>
  sanityService.getVoucherTemplateById(id, language).catch(nothing),
);
export const eventContents = lookUp([CONTENT_ROOT, 'pricingWalletEvents'], (id, language) =>
  sanityService.getSubEventByBookingId(id, language).catch(nothing),
);

/** The same events in the back end's catalogue. */
export const catalogueEvents = lookUp(['events', 'pricingWallet'], (id, language) =>
  eventsService.getEventById(id, { locale: language }).catch(nothing),
);

/** Refetches everything about the visitor's state in a session, after they have acted in it. */
export function markSessionStale(sessionId: string): void {
  void queryClient.invalidateQueries({ queryKey: [PRICING_SESSION, sessionId] });
  void queryClient.invalidateQueries({ queryKey: purchaseRightRoot(sessionId) });
  void refreshHoldings('pricingSessions');
}
