import {
  CommonActions,
  createNavigationContainerRef,
  type NavigationState,
} from '@react-navigation/native';

import type { AppRoutes, RootStackRoutes, RouteName } from './appRoutes';
import { ROUTE_NAVIGATORS } from './routeNavigators';
import type { WalletTab } from './routes/wallet';

export const navigationRef = createNavigationContainerRef<RootStackRoutes>();

type ParamsOf<Name extends RouteName> = undefined extends AppRoutes[Name]
  ? [params?: AppRoutes[Name]]
  : [params: AppRoutes[Name]];

/** The routes from the root down to one: "Main", "MainTabs", "Wallet". */
type Way = [RouteName, ...RouteName[]];

function wayTo(name: RouteName): Way {
  const navigator = ROUTE_NAVIGATORS[name];
  return navigator === 'Root' ? [name] : [...wayTo(navigator), name];
}

/** Stacks whose first screen lies beneath whatever opens them, so that there is a way back. */
const KEEP_FIRST_SCREEN: RouteName[] = ['Main', 'Home'];

/** The parameters with which the first route of a way opens the rest of it. */
function paramsAlong([first, next, ...rest]: Way, params?: object): object | undefined {
  if (next === undefined) return params;
  return {
    screen: next,
    params: paramsAlong([next, ...rest], params),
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
 * Asks each navigator on the way itself. Nested parameters would do it in one step, but screens that
 * they remove hear no `beforeRemove`, and a cart frees its tickets on that.
 */
function follow(state: NavigationState, way: Way, params?: object): void {
  const [first, next, ...rest] = way;
  const open = (given?: object) =>
    navigationRef.dispatch({
      ...CommonActions.navigate(first, given, { pop: true }),
      target: state.key,
    });

  const inner = state.routes.findLast(({ name }) => name === first)?.state;
  if (next === undefined || inner?.stale !== false) return open(paramsAlong(way, params));

  const isFocused = (now?: NavigationState) => now?.routes[now.index]?.name === first;
  if (!isFocused(state)) {
    open();
    // A screen above has refused to go.
    if (!isFocused(findState(state.key))) return;
  }
  follow(inner, [next, ...rest], params);
}

/** False while there is no navigation yet, and for a route of the stack that doesn't show now. */
export function canNavigate(name: RouteName): boolean {
  if (!navigationRef.isReady()) return false;
  return navigationRef.getRootState()?.routeNames.includes(wayTo(name)[0]) ?? false;
}

/** The main stack or the sign-in, whichever shows now. */
export const shownRoot = () => (canNavigate('Main') ? 'Main' : 'Auth');

/** Calls back once, as soon as `canNavigate`. Returns the way to stop waiting. */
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
 * Goes to a route from anywhere, also from code outside screens: back to it where it is already on
 * its stack, else on top. Does nothing unless `canNavigate`.
 */
export function navigate<Name extends RouteName>(name: Name, ...[params]: ParamsOf<Name>): void {
  const root = canNavigate(name) ? navigationRef.getRootState() : undefined;
  if (root === undefined) return;
  const given = params as object | undefined;
  const isEmptyForTab =
    ROUTE_NAVIGATORS[name] === 'MainTabs' && Object.keys(given ?? {}).length === 0;
  follow(root, wayTo(name), isEmptyForTab ? undefined : given);
}

/** The parameters that select a wallet tab, also one that was asked for before and then left. */
export const walletTabParams = (initialTab: WalletTab) => ({
  initialTab,
  tabRequestedAt: Date.now(),
});

export const openWallet = (tab: WalletTab): void => navigate('Wallet', walletTabParams(tab));

/**
 * Closes all that is open and begins anew at a route. Beneath a route of the root stack lies the
 * sign-in or the main stack, whichever shows now. Does nothing unless `canNavigate`.
 */
export function resetRoot<Name extends RouteName>(name: Name, ...[params]: ParamsOf<Name>): void {
  if (!canNavigate(name)) return;
  const way = wayTo(name);
  const top = { name: way[0], params: paramsAlong(way, params as object | undefined) };
  const base = shownRoot();
  const routes = top.name === base ? [top] : [{ name: base }, top];
  navigationRef.resetRoot({ index: routes.length - 1, routes });
}

/** The innermost focused route. */
export function getCurrentRouteName(): string | undefined {
  return navigationRef.isReady() ? navigationRef.getCurrentRoute()?.name : undefined;
}
