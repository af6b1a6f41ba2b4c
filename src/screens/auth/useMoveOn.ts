import { useEffect, useEffectEvent } from 'react';

import type { NextStep } from '../../services/session/pendingAuthNavigation';
import { useAuthStore } from '../../stores/AuthStore';
import { nextRoute } from './nextRoute';

/** Nothing has signed the visitor in by then: the answer came without a session. */
const GIVE_UP_MS = 8000;

/**
 * Leaves a screen after `delay` once a step is verified. Without a route nobody was signed in; whoever
 * was is shown the app by the root navigator.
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
    const timer = setTimeout(() => leaveNow(route), route ? delay : GIVE_UP_MS);
    return () => clearTimeout(timer);
  }, [step, isAuthenticated, delay]);
}
