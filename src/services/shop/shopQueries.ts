import { queryOptions } from '@tanstack/react-query';

import type { LanguageCode } from '../../i18n/i18n';
import { sanityService } from '../content/sanityService';
import { getMerchCards, inDisplayOrder } from './merchCards';
import { wishlistService } from './wishlistService';

/**
 * Nothing is cached, since stock and codes change by the minute. Lists that can't be read come back
 * empty, so they are only refetched on a reconnect if there is nothing to lose.
 */
const NOT_CACHED = { staleTime: 0, gcTime: 0, retry: false } as const;

export const merchCards = (language: LanguageCode) =>
  queryOptions({
    ...NOT_CACHED,
    queryKey: ['shop', 'cards', language],
    queryFn: async () => inDisplayOrder(await getMerchCards(language)),
    refetchOnReconnect: ({ state }) => !state.data?.some(({ type }) => type === 'collection'),
  });

/** The language isn't part of the key: the rules stay in the language they were loaded in. */
export const collectionProducts = (handle: string, language: LanguageCode) =>
  queryOptions({
    ...NOT_CACHED,
    queryKey: ['shop', 'products', handle],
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
    ...NOT_CACHED,
    queryKey: ['shop', 'wishlists', userKey, language],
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
    ...NOT_CACHED,
    queryKey: ['shop', 'wishlistQr', wishlistId, language],
    queryFn: async () => {
      const [reply, collections] = await Promise.all([
        wishlistService.getWishlistQR(wishlistId),
        sanityService.getCollectionMetadata(language),
      ]);
      return { reply, collections };
    },
    // A refetch would replace the code with a spinner while the user shows it at the till.
    refetchOnReconnect: false,
  });
