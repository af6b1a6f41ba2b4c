import { readInstant } from '../../utils/instant';
import { asText, firstText, isFilled } from '../../utils/text';
import type { CollectionMetadata } from '../content/sales/shopContent';
import type { Wishlist } from './shopRecords';

/** The short code of a wishlist for the user and the staff. It is shown after a "#". */
export const wishlistShortCode = (token: string | undefined): string =>
  isFilled(token) ? token.slice(0, 4).toUpperCase() : 'XXXX';

/**
 * The name and picture of a wishlist's collection from the CMS, else the name that is stored with
 * the wishlist.
 */
export function collectionDisplay(
  wishlist: Wishlist,
  collections: readonly CollectionMetadata[],
  defaultTitle: string,
) {
  const handle = firstText(wishlist.metadata?.collection_handle, wishlist.collection_handle);
  const title = firstText(wishlist.metadata?.collection_title, wishlist.collection_title);
  const entry = collections.find(
    (one) =>
      (handle !== '' && one.collectionHandle === handle) || (title !== '' && one.title === title),
  );
  return {
    title: firstText(entry?.title, title, defaultTitle),
    imageUrl: asText(entry?.thumbnailUrl),
  };
}

/**
 * The key of the note on a wishlist that has been scanned at the till; undefined for the others.
 */
export function usedNoteKey({ status, expires_at }: Wishlist, now = Date.now()) {
  if (status !== 'COMPLETED') return undefined;
  const end = readInstant(expires_at)?.getTime() ?? now;
  return end > now ? 'wishlist.usedCanScanAgain' : 'wishlist.used';
}
