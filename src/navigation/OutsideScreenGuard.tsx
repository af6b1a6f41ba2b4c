import { Component, type ReactNode } from 'react';

import { resetRoot, shownRoot } from '../routing/navigationRef';
import { forgetOpenedFromOutside, wasOpenedFromOutside } from '../routing/outsideRoutes';
import { logError } from '../utils/logError';

export interface GuardProps {
  route: { key: string; name: string };
  navigation: {
    getState(): { type: string; routes: { key: string }[] };
    canGoBack(): boolean;
    goBack(): void;
  };
  options: object;
  children: ReactNode;
}

interface GuardState {
  failure?: { error: unknown };
}

/**
 * An error boundary for screens that a push message or link opened with missing or invalid
 * parameters: it closes the screen. A retry would only crash again, and a tab keeps its parameters,
 * so it would stay broken. Any other error is rethrown to the next error boundary.
 */
export class OutsideScreenGuard extends Component<GuardProps, GuardState> {
  override state: GuardState = {};
  private isClosing = false;

  static getDerivedStateFromError = (error: unknown): GuardState => ({ failure: { error } });

  override componentDidCatch(error: unknown) {
    const { route, navigation } = this.props;
    logError('[Messages]', `"${route.name}" can't show what it was given from outside`, error);
    this.isClosing = true;
    forgetOpenedFromOutside();
    // Deferred, because the screen's navigator may not have finished mounting.
    setTimeout(() => {
      const { type, routes } = navigation.getState();
      const place = routes.findIndex(({ key }) => key === route.key);
      if (type === 'stack' && place > 0) navigation.goBack();
      else if (place >= 0) resetRoot(shownRoot());
    });
  }

  override render() {
    const { failure } = this.state;
    if (!failure) return this.props.children;
    if (this.isClosing || wasOpenedFromOutside(this.props.route.name)) return null;
    throw failure.error;
  }
}
