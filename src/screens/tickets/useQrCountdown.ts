import { useCallback, useEffect, useEffectEvent, useSyncExternalStore } from 'react';
import { AppState } from 'react-native';

/** Timers stand still while the phone sleeps, so the clock is read when the app comes back, too. */
function onEverySecond(listener: () => void) {
  const timer = setInterval(listener, 1000);
  const appState = AppState.addEventListener('change', listener);
  return () => {
    clearInterval(timer);
    appState.remove();
  };
}

const never = () => () => undefined;

/**
 * Whole seconds until a shown code expires, by the clock; 0 without an expiry. From 0 on, `renew` is
 * called every second until there is another expiry or none.
 */
export function useQrCountdown(qrExpiryDate: string | undefined, renew: () => void): number {
  const readClock = useCallback(
    () =>
      qrExpiryDate === undefined
        ? Infinity
        : Math.floor((Date.parse(qrExpiryDate) - Date.now()) / 1000),
    [qrExpiryDate],
  );
  const left = useSyncExternalStore(qrExpiryDate === undefined ? never : onEverySecond, readClock);

  const renewNow = useEffectEvent(renew);
  useEffect(() => {
    if (left <= 0) renewNow();
  }, [left, qrExpiryDate]);

  return left === Infinity || left < 0 ? 0 : left;
}

/** "04:59" */
export const formatCountdown = (seconds: number): string =>
  [Math.floor(seconds / 60), seconds % 60].map((part) => String(part).padStart(2, '0')).join(':');
