import { infiniteQueryOptions, queryOptions } from '@tanstack/react-query';

import { QUERY_KEYS } from '../../config/queryKeys';
import type { LanguageCode } from '../../i18n/i18n';
import type { WalletEventId } from './pointsCards';
import { readStoredVouchers } from './voucherList';
import { vouchersService } from './vouchersService';
import { votingService } from './votingService';
import { WALLET_HISTORY_PAGE_SIZE, walletService } from './walletService';

/** Vouchers are keyed by the user's id; points and votes by the member id of `useMemberId`. */

const FRESH_MS = 30_000;

const eventKey = (eventId?: WalletEventId) => (eventId === undefined ? undefined : `${eventId}`);

export const myVouchers = (userId: string) =>
  queryOptions({
    queryKey: QUERY_KEYS.vouchers(userId),
    queryFn: () => vouchersService.getMyVouchers(),
    staleTime: FRESH_MS,
  });

/** The coupons as they were last seen, to be shown until `myVouchers` has its answer. */
export const storedVouchers = (userId: string) =>
  queryOptions({
    queryKey: ['storedVouchers', userId],
    queryFn: readStoredVouchers,
    gcTime: 0,
  });

/** The service knows whether the last code still serves, so it is asked at every opening. */
export const voucherQr = (voucherId: string, templateId: string, language: LanguageCode) =>
  queryOptions({
    queryKey: ['voucherQr', voucherId, language],
    queryFn: () => vouchersService.getVoucherQr(voucherId, templateId),
    staleTime: 0,
    gcTime: 0,
    retry: false,
  });

export const walletCards = (memberId: string, eventId?: WalletEventId) =>
  queryOptions({
    queryKey: QUERY_KEYS.walletCards(memberId, eventKey(eventId)),
    queryFn: () => walletService.getCards(eventId),
    enabled: memberId !== '' && eventId !== undefined,
    staleTime: FRESH_MS,
  });

export const walletHistory = (memberId: string, eventId?: WalletEventId) =>
  infiniteQueryOptions({
    queryKey: QUERY_KEYS.walletHistory(memberId, eventKey(eventId)),
    queryFn: ({ pageParam }) =>
      walletService.getHistory(eventId, { page: pageParam, limit: WALLET_HISTORY_PAGE_SIZE }),
    initialPageParam: 1,
    getNextPageParam: ({ meta }) => (meta.page < meta.pages ? meta.page + 1 : undefined),
    enabled: memberId !== '' && eventId !== undefined,
    staleTime: FRESH_MS,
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
    staleTime: FRESH_MS,
  });

/** The visitor's own vote changes the shares, so `hasVoted` is part of the key. */
export const votingResults = (sessionId: string, memberId: string, hasVoted: boolean) =>
  queryOptions({
    queryKey: ['votingResults', sessionId, memberId, hasVoted],
    queryFn: () => votingService.getLiveResults(sessionId),
    staleTime: FRESH_MS,
    retry: false,
  });
