/*
 * Maps the discover routes to their screens, which share the `slide` options except for the
 * success screen.
 */
import type { DiscoverRoutes } from '../../routing/routes/discover';
import { DiscoverCartScreen } from '../../screens/discover/DiscoverCartScreen';
import { DiscoverDetailScreen } from '../../screens/discover/DiscoverDetailScreen';
import { DiscoverEventsScreen } from '../../screens/discover/DiscoverEventsScreen';
import { DiscoverSuccessScreen } from '../../screens/discover/DiscoverSuccessScreen';
import type { AreaScreens } from '../areaScreens';
import { riseLocked, slide } from '../screenOptions';

/**
 * DiscoverSuccess alone takes `riseLocked`. No path in `linking.ts` names these routes, so a URL
 * path can't open them directly; they are reached by navigating inside the app.
 */
export const discoverScreens: AreaScreens<DiscoverRoutes> = {
  DiscoverEvents: { getComponent: () => DiscoverEventsScreen, options: slide },
  DiscoverDetail: { getComponent: () => DiscoverDetailScreen, options: slide },
  DiscoverCart: { getComponent: () => DiscoverCartScreen, options: slide },
  DiscoverSuccess: { getComponent: () => DiscoverSuccessScreen, options: riseLocked },
};
