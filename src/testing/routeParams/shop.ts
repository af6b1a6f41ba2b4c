import { wishlistService } from '../../services/shop/wishlistService';
import type { RouteParams } from '../routeParams';

const GALLEY = { collectionHandle: 'galley', collectionTitle: 'The Galley' };

export const params: RouteParams = {
  MerchImagePreview: { imageUrl: 'https://pictures.example/tee.png', title: 'T-shirt' },
  ScanMock: { ...GALLEY, qrCodeSecret: 'galley' },
  ShopProductList: GALLEY,
  WishlistResult: { wishlistId: 'first', qrToken: 'ab12cd34', items: [] },
  WishlistDetail: async () => ({ wishlist: (await wishlistService.getActiveWishlist())! }),
};
