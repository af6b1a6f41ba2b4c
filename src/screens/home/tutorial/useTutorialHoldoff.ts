import { useSyncExternalStore } from 'react';

import { getCurrentRouteName, navigationRef } from '../../../routing/navigationRef';
import {
  isPendingTransferPresentationSettled,
  subscribePendingTransferPresentationSettled,
} from '../../../services/claim/pendingTransferPresentation';
import { shouldDeferAutoTutorial } from '../../../services/home/tutorial';
import { useAutoclaimModal } from '../../../stores/AutoclaimModalProvider';

/** Polls too, because a mounting navigator sends no `state` event for its first route. */
const ROUTE_POLL_MS = 250;

function watchRoute(listener: () => void) {
  const timer = setInterval(listener, ROUTE_POLL_MS);
  const unsubscribe = navigationRef.addListener('state', listener);
  return () => {
    clearInterval(timer);
    unsubscribe();
  };
}

/**
 * True while a dialog or another screen holds the tutorial back. Mount the caller only while a
 * tutorial is due or running, because this hook polls.
 */
export function useTutorialHoldoff(): boolean {
  return shouldDeferAutoTutorial({
    routeName: useSyncExternalStore(watchRoute, getCurrentRouteName),
    autoclaimVisible: useAutoclaimModal().visible,
    pendingTransferSettled: useSyncExternalStore(
      subscribePendingTransferPresentationSettled,
      isPendingTransferPresentationSettled,
    ),
  });
}
