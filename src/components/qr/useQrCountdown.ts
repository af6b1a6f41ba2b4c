import { useCallback, useEffect, useEffectEvent, useSyncExternalStore } from 'react';

import { noTicks, onEverySecond } from '../useSecondsUntil';

interface ShownCode {
  /** When it expires; missing while there is none. */
  qrExpiryDate: string | undefined;
  /** When it came, in milliseconds. */
  receivedAt: number;
  renew: () => void;
}

/**
 * Whole seconds until a shown code expires, by the clock; 0 without an expiry. From 0 on, `renew` is
 * called every second until there is another expiry or none.
 */
export function useQrCountdown({ qrExpiryDate, receivedAt, renew }: ShownCode): number {
  const readClock = useCallback(() => {
    if (qrExpiryDate === undefined) return Infinity;
    const now = Date.now();
    // The clock was set back since, and the gate would take the code for one of the future.
    if (now < receivedAt) return 0;
    return Math.floor((Date.parse(qrExpiryDate) - now) / 1000);
  }, [qrExpiryDate, receivedAt]);
  const left = useSyncExternalStore(
    qrExpiryDate === undefined ? noTicks : onEverySecond,
    readClock,
  );

  const renewNow = useEffectEvent(renew);
  useEffect(() => {
    if (left <= 0) renewNow();
  }, [left, qrExpiryDate]);

  return left === Infinity || left < 0 ? 0 : left;
}

/** "04:59" */
export const formatCountdown = (seconds: number): string =>
  [Math.floor(seconds / 60), seconds % 60].map((part) => String(part).padStart(2, '0')).join(':');
