import { useCallback, useEffect, useState } from 'react';

/**
 * Seconds until something can be done again. Measured by the clock, because timers stop while the
 * app is in the background, where most people look for their code.
 */
export function useCountdown(seconds: number, startsRunning = true) {
  const [clock, setClock] = useState(() => {
    const now = Date.now();
    return { now, end: startsRunning ? now + seconds * 1000 : now };
  });
  const left = Math.ceil(Math.min(Math.max(clock.end - clock.now, 0), seconds * 1000) / 1000);

  useEffect(() => {
    if (left === 0) return;
    const timer = setTimeout(() => setClock(({ end }) => ({ now: Date.now(), end })), 1000);
    return () => clearTimeout(timer);
  }, [clock, left]);

  const set = useCallback(
    (to: number) => setClock({ now: Date.now(), end: Date.now() + to * 1000 }),
    [],
  );
  return {
    left,
    restart: useCallback(() => set(seconds), [set, seconds]),
    finish: useCallback(() => set(0), [set]),
  };
}

export type Countdown = ReturnType<typeof useCountdown>;
