import type { AppRoutes } from '../routing/appRoutes';

/**
 * What each file in `routeParams/` exports as `params`: with what the test of the whole app opens
 * the routes of an area. A function is called just before its route opens, so it can fetch a record
 * through a service; the ready-made visitor is signed in then, but for the sign-in stack's routes.
 */
export type RouteParams = {
  [Name in keyof AppRoutes]?: AppRoutes[Name] | (() => AppRoutes[Name] | Promise<AppRoutes[Name]>);
};
