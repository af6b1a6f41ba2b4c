import type { DiscoverRoutes } from '../../routing/routes/discover';
import { PlaceholderScreen } from '../../screens/PlaceholderScreen';
import type { AreaScreens } from '../areaScreens';
import { riseLocked, slide } from '../screenOptions';

export const discoverScreens: AreaScreens<DiscoverRoutes> = {
  DiscoverEvents: { getComponent: () => PlaceholderScreen, options: slide },
  DiscoverDetail: { getComponent: () => PlaceholderScreen, options: slide },
  DiscoverCart: { getComponent: () => PlaceholderScreen, options: slide },
  DiscoverSuccess: { getComponent: () => PlaceholderScreen, options: riseLocked },
};
