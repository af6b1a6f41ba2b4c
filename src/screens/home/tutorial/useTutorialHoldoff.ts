import { useSyncExternalStore } from 'react';

import { getCurrentRouteName, navigationRef } from '../../../routing/navigationRef';
import {
  isPendingTransferPresentationSettled,
  subscribePendingTransferPresentationSettled,
} from '../../../services/claim/pendingTransferPresentation';
import { shouldDeferAutoTutorial } from '../../../services/home/tutorial';
import { useAutoclaimModal } from '../../../stores/AutoclaimModalProvider';

/** A navigator that is only just mounting tells nobody of its first route. */
const ROUTE_POLL_MS = 250;

function watchRoute(listener: () => void) {
  const timer = setInterval(listener, ROUTE_POLL_MS);
  const unsubscribe = navigationRef.addListener('state', listener);
  return () => {
    clearInterval(timer);
    unsubscribe();
  };
}

/** True while the tutorial must wait. It polls: mount its caller only while a tutorial is due or on. */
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
