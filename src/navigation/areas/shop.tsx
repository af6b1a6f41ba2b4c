/*
 * Maps the shop and wishlist routes to their screens. All but the wishlist summary leave their
 * options to the navigator that registers them.
 */
import type { ShopRoutes } from '../../routing/routes/shop';
import { MerchImagePreviewScreen } from '../../screens/shop/MerchImagePreviewScreen';
import { MyWishlistScreen } from '../../screens/shop/MyWishlistScreen';
import { ScanMockScreen } from '../../screens/shop/ScanMockScreen';
import { ShopCollectionsScreen } from '../../screens/shop/ShopCollectionsScreen';
import { ShopProductListScreen } from '../../screens/shop/ShopProductListScreen';
import { WishlistDetailScreen } from '../../screens/shop/WishlistDetailScreen';
import { WishlistResultScreen } from '../../screens/shop/WishlistResultScreen';
import { WishlistSummaryScreen } from '../../screens/shop/WishlistSummaryScreen';
import type { AreaScreens } from '../areaScreens';

/**
 * The key and the component name differ for WishlistLanding, which renders MyWishlistScreen.
 * Callers must navigate by the key.
 */
export const shopScreens: AreaScreens<ShopRoutes> = {
  ShopCollections: { getComponent: () => ShopCollectionsScreen },
  MerchImagePreview: { getComponent: () => MerchImagePreviewScreen },
  ScanMock: { getComponent: () => ScanMockScreen },
  ShopProductList: { getComponent: () => ShopProductListScreen },
  WishlistSummary: {
    // The options are written inline because they belong to this route alone here. With `modal`,
    // React Navigation presents the summary over the previous screen instead of as an ordinary
    // card.
    getComponent: () => WishlistSummaryScreen,
    options: { presentation: 'modal' },
  },
  WishlistResult: { getComponent: () => WishlistResultScreen },
  WishlistLanding: { getComponent: () => MyWishlistScreen },
  WishlistDetail: { getComponent: () => WishlistDetailScreen },
};
