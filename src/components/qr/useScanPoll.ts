import { useEffect, useEffectEvent } from 'react';

import { watchForeground } from '../../platform/foreground';

const FIRST_POLL_MS = 3000;
/** Polls more often at first, because most codes are scanned soon after they are opened. */
const FAST_INTERVAL_MS = 5000;
const SLOW_INTERVAL_MS = 15_000;
const FAST_PHASE_MS = 30_000;

/**
 * Polls until the gate has scanned the code. `watched` identifies the code on the screen; polling
 * starts again when it changes, and stops while it is null. It also stops when the app goes to the
 * background.
 */
export function useScanPoll(watched: string | null, wasScanned: () => Promise<boolean>): void {
  const checkScanned = useEffectEvent(wasScanned);

  useEffect(() => {
    if (watched === null) return;
    let repeat: ReturnType<typeof setInterval> | undefined;
    const stop = () => {
      clearInterval(repeat);
      repeat = undefined;
    };
    const pollEvery = (milliseconds: number) => {
      repeat = setInterval(() => void pollOnce(), milliseconds);
    };
    const pollOnce = async () => {
      if (await checkScanned()) stop();
    };
    const begin = setTimeout(() => {
      pollEvery(FAST_INTERVAL_MS);
      void pollOnce();
    }, FIRST_POLL_MS);
    const slowDown = setTimeout(() => {
      if (repeat === undefined) return;
      stop();
      pollEvery(SLOW_INTERVAL_MS);
    }, FIRST_POLL_MS + FAST_PHASE_MS);
    const unwatch = watchForeground((isInFront) => {
      if (!isInFront) stop();
    });

    return () => {
      stop();
      clearTimeout(begin);
      clearTimeout(slowDown);
      unwatch();
    };
  }, [watched]);
}
