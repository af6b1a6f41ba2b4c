import { infiniteQueryOptions, keepPreviousData, queryOptions } from '@tanstack/react-query';

import { QUERY_KEYS } from '../../config/queryKeys';
import type { LanguageCode } from '../../i18n/i18n';
import { sanityService } from '../content/sanityService';
import { exhibitorKey } from './exhibitorCodes';
import type { WalletCard, WalletEventId } from './pointsCards';
import { readStoredVouchers } from './voucherList';
import { vouchersService } from './vouchersService';
import { type Exhibitor, WALLET_HISTORY_PAGE_SIZE, walletService } from './walletService';

/** Vouchers are keyed by the user's id, points by the member id of `useMemberId`. */

const STALE_TIME_MS = 30_000;

const eventKey = (eventId?: WalletEventId) => (eventId === undefined ? undefined : `${eventId}`);

export const myVouchers = (userId: string) =>
  queryOptions({
    queryKey: QUERY_KEYS.vouchers(userId),
    queryFn: () => vouchersService.getMyVouchers(),
    staleTime: STALE_TIME_MS,
    // Without a network, the stored list counts as fresh too.
    refetchOnReconnect: 'always',
  });

/** The stored vouchers, as the placeholder of `myVouchers`. */
export const storedVouchers = (userId: string) =>
  queryOptions({
    queryKey: ['storedVouchers', userId],
    queryFn: readStoredVouchers,
    gcTime: 0,
  });

/**
 * Fetched each time the voucher opens, since only the service knows whether the last code can still
 * be used.
 */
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
    staleTime: STALE_TIME_MS,
    refetchOnWindowFocus: true,
  });

export const walletHistory = (memberId: string, eventId?: WalletEventId) =>
  infiniteQueryOptions({
    queryKey: QUERY_KEYS.walletHistory(memberId, eventKey(eventId)),
    queryFn: ({ pageParam }) =>
      walletService.getHistory(eventId, { page: pageParam, limit: WALLET_HISTORY_PAGE_SIZE }),
    initialPageParam: 1,
    getNextPageParam: ({ meta }) => (meta.page < meta.pages ? meta.page + 1 : undefined),
    enabled: memberId !== '' && eventId !== undefined,
    staleTime: STALE_TIME_MS,
  });

/** The points cards as vouchers, with the CMS texts of their templates. */
export const cardsAsVouchers = (memberId: string, cards: WalletCard[], language: LanguageCode) =>
  queryOptions({
    queryKey: ['walletCardsAsVouchers', memberId, language, cards],
    queryFn: () => vouchersService.mapWalletCardsToVouchers(cards, language),
    staleTime: STALE_TIME_MS,
    placeholderData: keepPreviousData,
  });

/** The brand of each exhibitor that was paid, by `exhibitorKey`. */
export function exhibitorBrands(recipients: Exhibitor[], language: LanguageCode) {
  const exhibitors = new Map(recipients.map((exhibitor) => [exhibitorKey(exhibitor), exhibitor]));
  return queryOptions({
    queryKey: [...QUERY_KEYS.contentRoot, 'exhibitorBrandMap', language, [...exhibitors.keys()]],
    queryFn: async () => {
      const brands = [...exhibitors].map(async ([key, { entity_id, event_id, booth_label }]) => {
        const brand = sanityService.getExhibitorBrand(entity_id, event_id, booth_label, language);
        return [key, await brand] as const;
      });
      return Object.fromEntries(await Promise.all(brands));
    },
    enabled: exhibitors.size > 0,
    staleTime: 60_000,
    // The next page of the history adds exhibitors; the earlier rows keep their names meanwhile.
    placeholderData: keepPreviousData,
  });
}
