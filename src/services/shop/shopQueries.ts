import { queryOptions } from '@tanstack/react-query';

import { QUERY_KEYS } from '../../config/queryKeys';
import type { LanguageCode } from '../../i18n/i18n';
import { sanityService } from '../content/sanityService';
import { getMerchCards, inDisplayOrder } from './merchCards';
import { wishlistService } from './wishlistService';

/**
 * Stock and codes change by the minute, so nothing outlasts its screen. A list that can't be read
 * comes back empty: it is asked for again on a reconnect only where there is nothing to lose.
 */
const FRESH = { staleTime: 0, gcTime: 0, retry: false } as const;

export const merchCards = (language: LanguageCode) =>
  queryOptions({
    ...FRESH,
    queryKey: QUERY_KEYS.merchCards(language),
    queryFn: async () => inDisplayOrder(await getMerchCards(language)),
    refetchOnReconnect: ({ state }) => !state.data?.some(({ type }) => type === 'collection'),
  });

/** The rules stay in the language in which the collection was opened. */
export const collectionProducts = (handle: string, language: LanguageCode) =>
  queryOptions({
    ...FRESH,
    queryKey: QUERY_KEYS.shopProducts(handle),
    queryFn: async () => {
      const [stock, rules] = await Promise.all([
        wishlistService.getProducts(handle),
        sanityService.getWishlistRules(language),
      ]);
      return { ...stock, rules };
    },
    refetchOnReconnect: ({ state }) => (state.data?.products.length ?? 0) === 0,
  });

export const myWishlists = (userKey: string, language: LanguageCode) =>
  queryOptions({
    ...FRESH,
    queryKey: QUERY_KEYS.wishlists(userKey, language),
    queryFn: async () => {
      const [wishlists, collections] = await Promise.all([
        wishlistService.getAllWishlists('ACTIVE,COMPLETED'),
        sanityService.getCollectionMetadata(language),
      ]);
      return { wishlists, collections };
    },
    refetchOnReconnect: ({ state }) => (state.data?.wishlists.length ?? 0) === 0,
  });

export const wishlistQr = (wishlistId: string, language: LanguageCode) =>
  queryOptions({
    ...FRESH,
    queryKey: QUERY_KEYS.wishlistQr(wishlistId, language),
    queryFn: async () => {
      const [reply, collections] = await Promise.all([
        wishlistService.getWishlistQR(wishlistId),
        sanityService.getCollectionMetadata(language),
      ]);
      return { reply, collections };
    },
    // The code must not give way to a spinner while it is held out at the till.
    refetchOnReconnect: false,
  });
