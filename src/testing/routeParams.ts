import { readdirSync } from 'node:fs';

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

const FOLDER = `${__dirname}/routeParams`;

/** The parameters of all areas. Their modules, and the services that they use, load only now. */
export const readRouteParams = (): RouteParams =>
  readdirSync(FOLDER).reduce<RouteParams>(
    (all, file) => ({
      ...all,
      ...jest.requireActual<{ params: RouteParams }>(`${FOLDER}/${file}`).params,
    }),
    {},
  );
