/*
 * Joins the screens of all areas into one table and derives from it what each navigator has to
 * register. A screen belongs to the navigator that the route table assigns to its name, whatever
 * area defines it. The function that supplies a component is passed on uncalled, so the navigator
 * can fetch the component when it first needs it, and each screen gets the guard as its layout.
 */
import type { ComponentType } from 'react';

import type { ScreenRoutes } from '../routing/appRoutes';
import { type NavigatorName, ROUTE_NAVIGATORS } from '../routing/routeNavigators';
import { authScreens } from './areas/auth';
import { bookingsScreens } from './areas/bookings';
import { claimScreens } from './areas/claim';
import { contentScreens } from './areas/content';
import { discoverScreens } from './areas/discover';
import { homeScreens } from './areas/home';
import { inboxScreens } from './areas/inbox';
import { onboardingScreens } from './areas/onboarding';
import { pricingScreens } from './areas/pricing';
import { profileScreens } from './areas/profile';
import { shopScreens } from './areas/shop';
import { topUpScreens } from './areas/topup';
import { walletScreens } from './areas/wallet';
import type { AreaScreens } from './areaScreens';
import { guardScreen } from './guardScreen';

/**
 * On a repeated name the later spread would win, so names must be unique across areas. The order
 * here is also the order in which `screensOf` lists a navigator's screens.
 */
const SCREENS: AreaScreens<ScreenRoutes> = {
  ...authScreens,
  ...onboardingScreens,
  ...homeScreens,
  ...inboxScreens,
  ...walletScreens,
  ...discoverScreens,
  ...claimScreens,
  ...topUpScreens,
  ...bookingsScreens,
  ...pricingScreens,
  ...shopScreens,
  ...contentScreens,
  ...profileScreens,
};

/** Untyped, because the navigator passes each screen the `ScreenProps` of its route. */
export const componentOf = (name: keyof ScreenRoutes) =>
  SCREENS[name].getComponent as () => ComponentType;

/** The props of a `Stack.Screen` for each screen of a navigator. */
export const screensOf = (navigator: NavigatorName) =>
  (Object.keys(SCREENS) as (keyof ScreenRoutes)[])
    .filter((name) => ROUTE_NAVIGATORS[name] === navigator)
    .map((name) => ({
      name,
      getComponent: componentOf(name),
      options: SCREENS[name].options,
      layout: guardScreen,
    }));
