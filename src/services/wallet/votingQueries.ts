import { queryOptions } from '@tanstack/react-query';

import { QUERY_KEYS } from '../../config/queryKeys';
import type { LanguageCode } from '../../i18n/i18n';
import { sanityService } from '../content/sanityService';
import type { WalletEventId } from './pointsCards';
import { votingService } from './votingService';

const STALE_TIME_MS = 30_000;

/** The session that the CMS sets, which takes precedence over the active one. */
export const namedVotingSession = () =>
  queryOptions({
    queryKey: ['voting', 'sessionIdOverride'],
    queryFn: async () => (await sanityService.getAppConfig())?.votingSessionId ?? null,
    staleTime: 300_000,
    refetchOnWindowFocus: true,
  });

export const openVotingSessions = (eventId?: WalletEventId) =>
  queryOptions({
    queryKey: ['voting', 'active', eventId ?? 'all'],
    queryFn: () => votingService.getActiveSessions(eventId),
    staleTime: 60_000,
    retry: 1,
    refetchOnWindowFocus: true,
  });

export const votingSummary = (
  sessionId: string | undefined,
  memberId: string,
  eventId?: WalletEventId,
) =>
  queryOptions({
    queryKey: QUERY_KEYS.votingSummary(sessionId ?? 'none', memberId),
    queryFn: () => votingService.getSummary(sessionId ?? '', eventId),
    enabled: sessionId !== undefined && memberId !== '',
    staleTime: STALE_TIME_MS,
  });

/** `hasVoted` is part of the key, since the user's own vote changes the results. */
export const votingResults = (sessionId: string, memberId: string, hasVoted: boolean) =>
  queryOptions({
    queryKey: ['votingResults', sessionId, memberId, hasVoted],
    queryFn: () => votingService.getLiveResults(sessionId),
    staleTime: STALE_TIME_MS,
    retry: false,
  });

/** The CMS content of the charities, by the `external_ref` of the choices. */
export const charities = (keys: string[], language: LanguageCode) =>
  queryOptions({
    queryKey: ['charities', language, keys.join(',')],
    queryFn: () => sanityService.getCharities(keys, language),
    enabled: keys.length > 0,
    staleTime: 300_000,
  });
