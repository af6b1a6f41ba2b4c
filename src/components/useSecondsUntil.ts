import { useCallback, useSyncExternalStore } from 'react';

import { watchForeground } from '../platform/foreground';

/** Timers stand still while the phone sleeps, so the clock is read when the app comes back, too. */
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
 * Whole seconds until `end` (an ISO text or milliseconds) by the clock, rounded down and never below
 * 0; null without an end that reads as a time. The caller redraws every second until 0, so keep it small.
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
