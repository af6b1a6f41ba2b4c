import {
  CommonActions,
  createNavigationContainerRef,
  type NavigationState,
} from '@react-navigation/native';

import type { AppRoutes, RootStackRoutes, RouteName } from './appRoutes';
import { ROUTE_NAVIGATORS } from './routeNavigators';
import type { WalletTab } from './routes/wallet';

export const navigationRef = createNavigationContainerRef<RootStackRoutes>();

/**
 * The container's `ref`. Its clean-up leaves the entry of a newer container: when Android recreates
 * the activity, the new tree mounts before the old one unmounts.
 */
export function holdNavigation(container: typeof navigationRef.current): () => void {
  navigationRef.current = container;
  return () => {
    if (navigationRef.current === container) navigationRef.current = null;
  };
}

type ParamsOf<Name extends RouteName> = undefined extends AppRoutes[Name]
  ? [params?: AppRoutes[Name]]
  : [params: AppRoutes[Name]];

/** The nested routes from the root to a screen: "Main", "MainTabs", "Wallet". */
type RoutePath = [RouteName, ...RouteName[]];

function pathTo(name: RouteName): RoutePath {
  const navigator = ROUTE_NAVIGATORS[name];
  return navigator === 'Root' ? [name] : [...pathTo(navigator), name];
}

/**
 * Stacks that always have their first screen at the bottom, so that there is a screen to go back
 * to.
 */
const KEEP_FIRST_SCREEN: RouteName[] = ['Main', 'Home'];

/** The nested parameters that make the first route of a path open the others. */
function nestedParams([first, next, ...rest]: RoutePath, params?: object): object | undefined {
  if (next === undefined) return params;
  return {
    screen: next,
    params: nestedParams([next, ...rest], params),
    pop: true,
    initial: !KEEP_FIRST_SCREEN.includes(first),
  };
}

/** The state of a navigator that is mounted, found by its key. */
function findState(key: string, state = navigationRef.getRootState()): NavigationState | undefined {
  if (state === undefined || state.key === key) return state;
  return state.routes
    .map((route) => route.state && findState(key, route.state as NavigationState))
    .find((found) => found !== undefined);
}

/**
 * Dispatches to each navigator of the path in turn. Nested parameters would do it in one step, but
 * then the opened screen renders before the state has changed: `canGoBack()` is still false, so it
 * gets no back button. Nor do the screens that are removed get a `beforeRemove` event.
 */
function navigateAlong(state: NavigationState, path: RoutePath, params?: object): void {
  const [first, next, ...rest] = path;
  const open = (given?: object) =>
    navigationRef.dispatch({
      ...CommonActions.navigate(first, given, { pop: true }),
      target: state.key,
    });

  const inner = state.routes.findLast(({ name }) => name === first)?.state;
  if (next === undefined || inner?.stale !== false) return open(nestedParams(path, params));

  const isFocused = (now?: NavigationState) => now?.routes[now.index]?.name === first;
  if (!isFocused(state)) {
    open();
    // A screen has prevented its removal, so the navigation stops here.
    if (!isFocused(findState(state.key))) return;
  }
  navigateAlong(inner, [next, ...rest], params);
}

/**
 * False before the navigation is ready, and for a route of the root stack's other half: the sign-in
 * routes while signed in, the main ones before.
 */
export function canNavigate(name: RouteName): boolean {
  if (!navigationRef.isReady()) return false;
  return navigationRef.getRootState()?.routeNames.includes(pathTo(name)[0]) ?? false;
}

/** The stack that the root shows now. */
export const shownRoot = () => (canNavigate('Main') ? 'Main' : 'Auth');

/**
 * Calls `then` once, as soon as `canNavigate(name)` is true. Returns a function that cancels it.
 */
export function whenReachable(name: RouteName, then: () => void): () => void {
  const stops = (['ready', 'state'] as const).map((event) =>
    navigationRef.addListener(event, check),
  );
  const stop = () => stops.forEach((stopOne) => stopOne());
  function check() {
    if (!canNavigate(name)) return;
    stop();
    then();
  }
  check();
  return stop;
}

/**
 * Opens a route from anywhere, also from code outside of screens. Returns to the route if it is
 * already on its stack, else pushes it. Does nothing unless `canNavigate(name)`.
 */
export function navigate<Name extends RouteName>(name: Name, ...[params]: ParamsOf<Name>): void {
  const root = canNavigate(name) ? navigationRef.getRootState() : undefined;
  if (root === undefined) return;
  const given = params as object | undefined;
  const isEmptyForTab =
    ROUTE_NAVIGATORS[name] === 'MainTabs' && Object.keys(given ?? {}).length === 0;
  navigateAlong(root, pathTo(name), isEmptyForTab ? undefined : given);
}

/**
 * The parameters that select a wallet tab. The time makes them new, so that the same tab can be
 * selected again after the user has changed it.
 */
export const walletTabParams = (initialTab: WalletTab) => ({
  initialTab,
  tabRequestedAt: Date.now(),
});

export const openWallet = (tab: WalletTab): void => navigate('Wallet', walletTabParams(tab));

/**
 * Replaces the whole navigation state with one route. A route of the root stack gets the main
 * stack, or the sign-in, beneath it. Does nothing unless `canNavigate(name)`.
 */
export function resetRoot<Name extends RouteName>(name: Name, ...[params]: ParamsOf<Name>): void {
  if (!canNavigate(name)) return;
  const path = pathTo(name);
  const top = { name: path[0], params: nestedParams(path, params as object | undefined) };
  const base = shownRoot();
  const routes = top.name === base ? [top] : [{ name: base }, top];
  navigationRef.resetRoot({ index: routes.length - 1, routes });
}

/** The innermost focused route. */
export function getCurrentRouteName(): string | undefined {
  return navigationRef.isReady() ? navigationRef.getCurrentRoute()?.name : undefined;
}
