import { useCallback, useSyncExternalStore } from 'react';

import { watchForeground } from '../platform/foreground';

/** Also calls `listener` on return to the app, because timers stop while the phone sleeps. */
export function onEverySecond(listener: () => void): () => void {
  const timer = setInterval(listener, 1000);
  const unwatch = watchForeground(listener);
  return () => {
    clearInterval(timer);
    unwatch();
  };
}

export const noTicks = () => () => undefined;

/**
 * Whole seconds until `end` (an ISO string or milliseconds) by the clock, rounded down and never
 * below 0. Null if `end` isn't a valid time. The calling component re-renders every second until 0,
 * so keep it small.
 */
export function useSecondsUntil(end: string | number | null | undefined): number | null {
  const endMs = typeof end === 'string' ? Date.parse(end) : (end ?? NaN);
  const hasEnd = Number.isFinite(endMs);
  const readClock = useCallback(
    () => (hasEnd ? Math.max(0, Math.floor((endMs - Date.now()) / 1000)) : null),
    [endMs, hasEnd],
  );
  return useSyncExternalStore(hasEnd ? onEverySecond : noTicks, readClock);
}
