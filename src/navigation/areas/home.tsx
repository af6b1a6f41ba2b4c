import type { HomeRoutes } from '../../routing/routes/home';
import { PlaceholderScreen } from '../../screens/PlaceholderScreen';
import type { AreaScreens } from '../areaScreens';

export const homeScreens: AreaScreens<HomeRoutes> = {
  HomeScreen: { getComponent: () => PlaceholderScreen },
};
