import { CommonActions, createNavigationContainerRef } from '@react-navigation/native';

import type { AppRoutes, MainTabRoutes, RootStackRoutes } from './routes';

export const navigationRef = createNavigationContainerRef<RootStackRoutes>();

const TABS: readonly string[] = [
  'Home',
  'Wallet',
  'Actions',
  'Schedule',
  'Profile',
] satisfies (keyof MainTabRoutes)[];

/** Routes of the main stack that are asked for from beside it. */
const REACHED_THROUGH_MAIN: readonly string[] = ['RSVPBookings'];

/** `pop` on every level: return to a route that is already there instead of opening a second. */
const nested = (screen: string, params?: object) => ({ screen, params, pop: true });

/**
 * Goes to a route, from screens and from code outside them. Does nothing while there is no
 * navigation yet.
 */
export function navigate<Name extends keyof AppRoutes>(
  name: Name,
  ...[params]: undefined extends AppRoutes[Name]
    ? [params?: AppRoutes[Name]]
    : [params: AppRoutes[Name]]
): void {
  if (!navigationRef.isReady()) return;

  const given = params as object | undefined;
  let target: { name: string; params?: object } = { name, params: given };
  if (TABS.includes(name)) {
    const tabParams = given && Object.keys(given).length > 0 ? given : undefined;
    target = { name: 'Main', params: nested('MainTabs', nested(name, tabParams)) };
  } else if (REACHED_THROUGH_MAIN.includes(name)) {
    target = { name: 'Main', params: nested(name, given) };
  }
  navigationRef.dispatch(CommonActions.navigate(target.name, target.params, { pop: true }));
}

/** The innermost focused route. */
export function getCurrentRouteName(): string | undefined {
  return navigationRef.isReady() ? navigationRef.getCurrentRoute()?.name : undefined;
}
