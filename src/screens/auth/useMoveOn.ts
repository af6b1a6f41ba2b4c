import { useEffect, useEffectEvent } from 'react';

import type { NextStep } from '../../services/session/pendingAuthNavigation';
import { useAuthStore } from '../../stores/AuthStore';
import { nextRoute } from './nextRoute';

/** If the user isn't signed in by then, the answer came without a session. */
const SIGN_IN_TIMEOUT_MS = 8000;

/**
 * Calls `leave` with the next route, `delay` after a step was verified. A returning user has no
 * next route: the root navigator shows the app. If they aren't signed in, `leave` is called without
 * a route.
 */
export function useMoveOn(
  step: NextStep | undefined,
  delay: number,
  leave: (route: ReturnType<typeof nextRoute>) => void,
): void {
  const { isAuthenticated } = useAuthStore();
  const leaveNow = useEffectEvent(leave);

  useEffect(() => {
    if (!step) return;
    const route = nextRoute(step);
    if (!route && isAuthenticated) return;
    const timer = setTimeout(() => leaveNow(route), route ? delay : SIGN_IN_TIMEOUT_MS);
    return () => clearTimeout(timer);
  }, [step, isAuthenticated, delay]);
}
