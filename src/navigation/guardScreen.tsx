import { BackButton } from '../components/BackButton';
import { ErrorBoundary } from '../components/ErrorBoundary';
import { queryClient } from '../config/queryClient';
import type { RouteName } from '../routing/appRoutes';
import { ROUTE_NAVIGATORS } from '../routing/routeNavigators';
import { sanityService } from '../services/content/sanityService';
import { type GuardProps, OutsideScreenGuard } from './OutsideScreenGuard';

/** If a broken record has caused the error, the loaded one would cause it again. */
function reloadContent() {
  sanityService.expireCaches();
  queryClient.removeQueries({ type: 'inactive' });
  void queryClient.invalidateQueries();
}

/** The back button of the error screen. Tabs need none, and some screens have one in their header. */
function WayBack({ navigation, options }: GuardProps) {
  const isTab = navigation.getState().type === 'tab';
  const hasHeaderButton = 'headerBackVisible' in options;
  return isTab || hasHeaderButton || !navigation.canGoBack() ? null : <BackButton />;
}

/**
 * For the `layout` option of a screen. If the screen crashes, the error screen takes its place, and
 * the rest of the app and the session stay.
 */
export function guardScreen(props: GuardProps) {
  const screen = <OutsideScreenGuard {...props} />;
  // Before the main app, there may be no other screen to go to. If the stored user has caused the
  // error, only the app's own error screen helps, since its retry signs out.
  if (ROUTE_NAVIGATORS[props.route.name as RouteName] === 'Auth') return screen;
  return (
    <ErrorBoundary
      clearAuthOnRetry={false}
      onReset={reloadContent}
      wayBack={<WayBack {...props} />}
    >
      {screen}
    </ErrorBoundary>
  );
}
