import type { ShopRoutes } from '../../routing/routes/shop';
import { PlaceholderScreen } from '../../screens/PlaceholderScreen';
import type { AreaScreens } from '../areaScreens';

export const shopScreens: AreaScreens<ShopRoutes> = {
  ShopCollections: { getComponent: () => PlaceholderScreen },
  MerchImagePreview: { getComponent: () => PlaceholderScreen },
  ScanMock: { getComponent: () => PlaceholderScreen },
  ShopProductList: { getComponent: () => PlaceholderScreen },
  WishlistSummary: { getComponent: () => PlaceholderScreen, options: { presentation: 'modal' } },
  WishlistResult: { getComponent: () => PlaceholderScreen },
  WishlistLanding: { getComponent: () => PlaceholderScreen },
  WishlistDetail: { getComponent: () => PlaceholderScreen },
};
