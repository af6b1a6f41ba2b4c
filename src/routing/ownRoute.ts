import { type StackActionType, StackActions } from '@react-navigation/native';

import type { AppRoutes, RouteName } from './appRoutes';

interface ScreenNavigation {
  getState(): { key: string } | undefined;
  dispatch(action: StackActionType): void;
}

/**
 * Replaces the screen that `navigation` belongs to. `navigation.replace` would replace the top of
 * the stack, where a link or a message may have opened another screen meanwhile.
 */
export function replaceOwnRoute<Name extends RouteName>(
  navigation: ScreenNavigation,
  name: Name,
  params?: AppRoutes[Name],
): void {
  const action = StackActions.replace(name, params as object | undefined);
  navigation.dispatch({ ...action, target: navigation.getState()?.key });
}

/**
 * Removes the screen that `navigation` belongs to, and `count - 1` screens beneath it. Screens that
 * have opened above it stay.
 */
export function popOwnRoute(navigation: ScreenNavigation, count = 1): void {
  navigation.dispatch({ ...StackActions.pop(count), target: navigation.getState()?.key });
}
