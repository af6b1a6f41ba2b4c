import { useEffect, useEffectEvent, useRef } from 'react';

import { resetRoot, whenReachable } from '../routing/navigationRef';
import { type Handoff, keepHandoff } from '../services/session/handoffs';
import { logError } from '../utils/logError';
import { useAuthStore } from './AuthStore';

/**
 * For a screen of the root stack: closes it and shows the sign-in. A guest leaves guest mode on the
 * way; the intended URL and the claim flag stay.
 */
export function useGoToSignIn(): () => void {
  const { exitGuestMode } = useAuthStore();
  const stopWaiting = useRef<() => void>(undefined);
  useEffect(() => () => stopWaiting.current?.(), []);

  return () => {
    stopWaiting.current?.();
    exitGuestMode();
    // A guest's root gets its sign-in route only when it is next drawn.
    stopWaiting.current = whenReachable('Auth', () => resetRoot('Auth'));
  };
}

async function tryToKeep(handoff: Handoff): Promise<boolean> {
  try {
    await keepHandoff(handoff);
    return true;
  } catch (error) {
    logError('[Handoffs]', 'Failed to keep the way back from the sign-in', error);
    return false;
  }
}

/**
 * For a screen that needs an account and can be opened by a link. Whoever isn't signed in is sent to
 * the sign-in, once, and comes back to `handoff` after it. Nothing happens without a hand-off (the
 * link lacks an id), or when it can't be stored.
 *
 * A call that is answered with status 401 needs nothing more: when the session is over, the HTTP
 * client ends it, and the hand-off follows. While it still stands, the renewal has met an outage.
 */
export function useSignInHandoff(handoff: Handoff | undefined) {
  const { isAuthenticated, isLoading, logout } = useAuthStore();
  const goToSignIn = useGoToSignIn();
  const hasHandedOff = useRef(false);

  /** The sign-out deletes all hand-offs, so it comes first. It ends on the sign-in by itself. */
  async function switchAccount(): Promise<void> {
    hasHandedOff.current = true;
    await logout();
    if (handoff) await tryToKeep(handoff);
  }

  const handOff = useEffectEvent(async () => {
    if (!handoff || hasHandedOff.current) return;
    hasHandedOff.current = true;
    if (await tryToKeep(handoff)) goToSignIn();
  });

  const isDue = handoff !== undefined && !isLoading && !isAuthenticated;
  useEffect(() => {
    if (isDue) void handOff();
  }, [isDue]);

  return { switchAccount };
}
