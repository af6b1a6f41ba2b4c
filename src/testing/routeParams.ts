import type { AppRoutes } from '../routing/appRoutes';

/**
 * The type of the `params` that each file in `routeParams/` exports: the parameters that the test
 * of the whole app passes to each route of an area. A function is called just before its route
 * opens, so it can fetch a record through a service. The sample user is signed in then, except for
 * routes of the sign-in stack.
 */
export type RouteParams = {
  [Name in keyof AppRoutes]?: AppRoutes[Name] | (() => AppRoutes[Name] | Promise<AppRoutes[Name]>);
};
