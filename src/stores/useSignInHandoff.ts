import { useEffect, useEffectEvent, useRef } from 'react';

import { resetRoot, whenReachable } from '../routing/navigationRef';
import { type Handoff, keepHandoff } from '../services/session/handoffs';
import { logError } from '../utils/logError';
import { useAuthStore } from './AuthStore';

/**
 * Returns a function that replaces the open screens with the sign-in. A guest leaves guest mode,
 * but the intended URL and the claim flag stay.
 */
export function useGoToSignIn(): () => void {
  const { exitGuestMode } = useAuthStore();
  const stopWaiting = useRef<() => void>(undefined);
  useEffect(() => () => stopWaiting.current?.(), []);

  return () => {
    stopWaiting.current?.();
    exitGuestMode();
    // For a guest, the root navigator only has the sign-in route after its next render.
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
 * For a screen that needs an account and can be opened by a link. A user who isn't signed in is
 * sent to the sign-in, once, and returns to `handoff` afterwards. Nothing happens without a
 * hand-off (the link lacks an id), or if it can't be stored.
 *
 * The caller needs to do nothing about a 401: if the session has expired, the HTTP client ends it,
 * which triggers the hand-off. If the session is still there, the token couldn't be renewed because
 * of an outage.
 */
export function useSignInHandoff(handoff: Handoff | undefined) {
  const { isAuthenticated, isLoading, logout } = useAuthStore();
  const goToSignIn = useGoToSignIn();
  const hasHandedOff = useRef(false);

  /**
   * Signs out, which opens the sign-in. The hand-off is stored afterwards, since a sign-out deletes
   * all of them.
   */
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
