import { useEffect, useEffectEvent } from 'react';

import { watchForeground } from '../../platform/foreground';

const FIRST_LOOK = 3000;
/** Most codes are scanned soon after they are opened. */
const OFTEN = 5000;
const SELDOM = 15_000;
const OFTEN_FOR = 30_000;

/**
 * Asks again and again whether the gate has read a code, until it has. `watched` names what is on the
 * screen, null when there is nothing to ask for; whenever it changes, the asking begins anew. It also
 * ends when the app leaves the foreground.
 */
export function useScanPoll(watched: string | null, wasScanned: () => Promise<boolean>): void {
  const look = useEffectEvent(wasScanned);

  useEffect(() => {
    if (watched === null) return;
    let repeat: ReturnType<typeof setInterval> | undefined;
    const stop = () => {
      clearInterval(repeat);
      repeat = undefined;
    };
    const lookEvery = (milliseconds: number) => {
      repeat = setInterval(() => void lookOnce(), milliseconds);
    };
    const lookOnce = async () => {
      if (await look()) stop();
    };
    const begin = setTimeout(() => {
      lookEvery(OFTEN);
      void lookOnce();
    }, FIRST_LOOK);
    const slowDown = setTimeout(() => {
      if (repeat === undefined) return;
      stop();
      lookEvery(SELDOM);
    }, FIRST_LOOK + OFTEN_FOR);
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
