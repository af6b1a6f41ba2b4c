import type { RecordToCome } from '../recordToCome';

export type ShopRoutes = {
  ShopCollections: undefined;
  MerchImagePreview: { imageUrl: string; title: string };
  ScanMock: { collectionHandle: string; collectionTitle: string; qrCodeSecret?: string };
  ShopProductList: { collectionHandle: string; collectionTitle: string };
  WishlistSummary: undefined;
  WishlistResult: { wishlistId: string; qrToken: string; items: RecordToCome[] };
  WishlistLanding: undefined;
  WishlistDetail: { wishlist: RecordToCome };
};
