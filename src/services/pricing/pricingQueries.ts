import { queryOptions } from '@tanstack/react-query';

import { queryClient } from '../../config/queryClient';
import { QUERY_KEYS } from '../../config/queryKeys';
import { refreshHoldings } from '../api/refreshHoldings';
import type { PricingSessionDetails } from './pricingRecords';
import { pricingService } from './pricingService';

const PRICING_SESSION = 'pricing-session';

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
    queryKey: ['pricing-invitation-hint', invitationId],
    queryFn: () => pricingService.getInvitationHint(invitationId),
    retry: false,
    staleTime: 60_000,
    enabled: invitationId !== '' && userId !== '',
  });

const purchaseRightRoot = (sessionId: string) => ['pricing-purchase-right', sessionId];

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
    queryKey: ['pricing-session-availability', sessionId],
    queryFn: () => pricingService.getSessionAvailability(sessionId),
    staleTime: 30_000,
    enabled: sessionId !== '' && userId !== '',
  });

/** Refetches everything about the user's state in a session, after they have acted in it. */
export function markSessionStale(sessionId: string): void {
  void queryClient.invalidateQueries({ queryKey: [PRICING_SESSION, sessionId] });
  void queryClient.invalidateQueries({ queryKey: purchaseRightRoot(sessionId) });
  void refreshHoldings('pricingSessions');
}

/** Refetches the session with all that belongs to it. Undefined if the session can't be read. */
export function rereadSession(
  sessionId: string,
  userId: string,
): Promise<PricingSessionDetails | undefined> {
  markSessionStale(sessionId);
  return queryClient.fetchQuery(sessionDetails(sessionId, userId)).catch(() => undefined);
}
