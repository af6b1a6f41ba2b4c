import type { RouteParams } from '../routeParams';

export const params: RouteParams = {};
