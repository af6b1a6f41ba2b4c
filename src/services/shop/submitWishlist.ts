import { hasText, textOf } from '../../utils/text';
import type { WishlistItem, WishlistMetadata } from './shopRecords';
import { wishlistService } from './wishlistService';

/**
 * Creates a wishlist and fetches its QR code. If that fails, the wishlist still exists at the back
 * end.
 */
export async function submitWishlist(items: readonly WishlistItem[], metadata?: WishlistMetadata) {
  const { wishlist } = await wishlistService.createWishlist(items, metadata);
  const wishlistId = textOf(wishlist?.wishlist_id);
  if (wishlistId === '') throw new Error('No wishlist_id in response');

  const reply = await wishlistService.getWishlistQR(wishlistId);
  const qrToken = [reply.qr_token, reply.qrData?.qr_token, reply.data?.qr_token].find(hasText);
  if (qrToken === undefined) throw new Error('Failed to generate QR Code token');
  return { wishlistId, qrToken };
}
