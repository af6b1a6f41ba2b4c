/*
 * Sends the shop's catalogue and wishlist requests and turns the untyped answers into records.
 * Each GET goes through `read`, which unwraps the answer, and the result then passes the readers
 * of `shopRecords`. An error takes one of two ways: `withFallback` and `findActiveWishlist` log it
 * and give an empty result, while `orApiError` lets the call reject. The class holds no state, so
 * its methods need no order and one shared instance is enough.
 */
import { errorFacts, logError } from '../../utils/logError';
import { path } from '../../utils/path';
import { asRecord, type UnknownRecord } from '../../utils/record';
import { isFilled } from '../../utils/text';
import { apiClient } from '../api/apiClient';
import { throwIfRefused, unwrapOrThrow } from '../api/envelope';
import { orApiError } from '../api/errors';
import {
  readCollections,
  readProducts,
  readWishlists,
  toWishlistLine,
  type CreateWishlistRequest,
  type ShopCollection,
  type ShopProduct,
  type Wishlist,
  type WishlistItem,
  type WishlistMetadata,
  type WishlistQrResponse,
} from './shopRecords';
import { asLimit } from './wishlistLimits';

const TAG = '[WishlistService]';
const WISHLISTS = '/api/shop/wishlist';

const payloadOf = (body: unknown): UnknownRecord => asRecord(unwrapOrThrow(body));

/**
 * Without `params` the second argument stays undefined, so the request has no query.
 */
const read = async (url: string, params?: Record<string, string>) =>
  payloadOf(await apiClient.get(url, params && { params }));

/** Runs a call. If it fails, the error is logged and `empty` is the result. */
async function withFallback<T>(empty: T, failure: string, call: () => Promise<T>): Promise<T> {
  try {
    // The `await` is needed: a promise returned without it would reject after the `try` block was
    // left, and the fallback would never be used.
    return await call();
  } catch (error) {
    logError(TAG, failure, error);
    return empty;
  }
}

/**
 * The back end filters by status, and `isWanted` then picks the first match in the order of the
 * answer. Null means either that there is none or that the request failed, so callers can't tell
 * these apart.
 */
async function findActiveWishlist(isWanted: (wishlist: Wishlist) => boolean) {
  try {
    const { wishlists } = await read(WISHLISTS, { status: 'ACTIVE' });
    return readWishlists(wishlists).find(isWanted) ?? null;
  } catch (error) {
    console.warn(TAG, 'Failed to look for an active wishlist', errorFacts(error));
    return null;
  }
}

/**
 * The fields after the spread win over fields of the same name from `toWishlistLine`.
 */
const toRequestLine = (item: WishlistItem): CreateWishlistRequest['items'][number] => ({
  ...toWishlistLine(item),
  variantId: item.variantId,
  productId: item.productId,
  barcode: item.variantId,
});

/**
 * The requests to the shop's back end. Only submitting a wishlist, getting its code and listing
 * wishlists can reject. All other methods return an empty result after an error.
 */
export class WishlistService {
  getCollections(): Promise<ShopCollection[]> {
    return withFallback([], 'Failed to fetch collections', async () =>
      readCollections((await read('/api/shop/collections')).collections),
    );
  }

  getProducts(
    collectionHandle?: string,
  ): Promise<{ products: ShopProduct[]; collectionLimit: number | null }> {
    const params = isFilled(collectionHandle) ? { collection: collectionHandle } : undefined;
    return withFallback(
      { products: [], collectionLimit: null },
      'Failed to fetch products',
      async () => {
        // The readers run inside the callback too, so an error in them also ends in the empty
        // result, not in a rejection.
        const { products, collection } = await read('/api/shop/products', params);
        return {
          products: readProducts(products),
          collectionLimit: asLimit(asRecord(collection).maxPerOrder),
        };
      },
    );
  }

  /** The caller must check that the answer has the new wishlist's id. */
  createWishlist(
    items: readonly WishlistItem[],
    metadata?: WishlistMetadata,
  ): Promise<{ wishlist?: Partial<Wishlist> }> {
    const request: CreateWishlistRequest = { items: items.map(toRequestLine), metadata };
    return orApiError('Failed to create wishlist', async () =>
      payloadOf(await apiClient.post(WISHLISTS, request)),
    );
  }

  /**
   * The `path` tag encodes the id as a single segment, so a slash in it can't lead to another
   * endpoint.
   */
  getWishlistQR(wishlistId: string): Promise<WishlistQrResponse> {
    return orApiError('Failed to get wishlist QR', async () =>
      payloadOf(await apiClient.post(WISHLISTS + path`/${wishlistId}/qr`, {})),
    );
  }

  getActiveWishlist(): Promise<Wishlist | null> {
    return findActiveWishlist(() => true);
  }

  /**
   * The handle can stand in the metadata or on the wishlist itself, and either is enough. With
   * "tea" in the metadata and nothing on the wishlist, the list is ["tea"] and matches "tea". With
   * neither, the list is empty and matches nothing, not even a missing handle.
   */
  getActiveWishlistForCollection(handle: string): Promise<Wishlist | null> {
    // `handle` can be missing if a message opened the screen. It must not match a wishlist without
    // one, which the user could then delete.
    return findActiveWishlist(({ metadata, collection_handle }) =>
      [metadata?.collection_handle, collection_handle].filter(isFilled).includes(handle),
    );
  }

  /** `status` can list several states: "ACTIVE,COMPLETED". */
  getAllWishlists(status?: string): Promise<Wishlist[]> {
    return orApiError('Failed to fetch wishlists', async () =>
      readWishlists((await read(WISHLISTS, isFilled(status) ? { status } : undefined)).wishlists),
    );
  }

  getWishlistById(wishlistId: string): Promise<Wishlist | null> {
    return withFallback(null, 'Failed to fetch wishlist', async () => {
      const { wishlist } = await read(WISHLISTS + path`/${wishlistId}`);
      // The reader takes a list, so the single record is wrapped. If no record comes out of it,
      // the result is null.
      return readWishlists([wishlist])[0] ?? null;
    });
  }

  cancelWishlist(wishlistId: string): Promise<boolean> {
    return withFallback(false, 'Failed to cancel wishlist', async () => {
      // A refusal throws here, so true is reached only if the back end agreed.
      throwIfRefused(await apiClient.delete(WISHLISTS + path`/${wishlistId}`));
      return true;
    });
  }
}

export const wishlistService = new WishlistService();
