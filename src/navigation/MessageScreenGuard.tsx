import { Component, type ReactNode } from 'react';

import { forgetOpenedFromMessage, wasOpenedFromMessage } from '../routing/messageRoutes';
import { resetRoot } from '../routing/navigationRef';
import { logError } from '../utils/logError';

interface GuardProps {
  route: { key: string; name: string };
  navigation: {
    getState(): { type: string; routes: { key: string }[] };
    goBack(): void;
  };
  children: ReactNode;
}

interface GuardState {
  failure?: { error: unknown };
}

/**
 * A message or a link can lack what its screen needs. Such a screen closes again; every other failure
 * goes on to the app's error screen, whose only way out is a sign-out.
 */
class MessageScreenGuard extends Component<GuardProps, GuardState> {
  override state: GuardState = {};
  private isClosing = false;

  static getDerivedStateFromError = (error: unknown): GuardState => ({ failure: { error } });

  override componentDidCatch(error: unknown) {
    const { route, navigation } = this.props;
    logError('[Messages]', `"${route.name}" can't show what it was given from outside`, error);
    this.isClosing = true;
    forgetOpenedFromMessage();
    // Its navigator may only just be mounting.
    setTimeout(() => {
      const { type, routes } = navigation.getState();
      const place = routes.findIndex(({ key }) => key === route.key);
      if (type === 'stack' && place > 0) navigation.goBack();
      else if (place >= 0) resetRoot('HomeScreen');
    });
  }

  override render() {
    const { failure } = this.state;
    if (!failure) return this.props.children;
    if (this.isClosing || wasOpenedFromMessage(this.props.route.name)) return null;
    throw failure.error;
  }
}

/** The `layout` of a screen. */
export const guardScreen = (props: GuardProps) => <MessageScreenGuard {...props} />;
