/*
 * Registers the one screen of the home area.
 */
import type { HomeRoutes } from '../../routing/routes/home';
import { HomeScreen } from '../../screens/home/HomeScreen';
import type { AreaScreens } from '../areaScreens';

/**
 * `linking.ts` names this key as the initial route under Home.
 */
export const homeScreens: AreaScreens<HomeRoutes> = {
  HomeScreen: { getComponent: () => HomeScreen },
};
