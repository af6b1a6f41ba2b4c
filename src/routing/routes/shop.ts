/*
 * Types the shop and wishlist screens. Product lists and `ScanMock` are opened by collection
 * handle and title, `WishlistResult` by id, QR token and items, and `WishlistDetail` by the whole
 * wishlist.
 */
import type { Wishlist, WishlistItem } from '../../services/shop/shopRecords';

export type ShopRoutes = {
  ShopCollections: undefined;
  MerchImagePreview: { imageUrl?: string; title?: string } | undefined;
  ScanMock: { collectionHandle: string; collectionTitle: string; qrCodeSecret?: string };
  ShopProductList: { collectionHandle: string; collectionTitle: string };
  WishlistSummary: undefined;
  WishlistResult: { wishlistId: string; qrToken: string; items: WishlistItem[] };
  WishlistLanding: undefined;
  WishlistDetail: { wishlist: Wishlist };
};
