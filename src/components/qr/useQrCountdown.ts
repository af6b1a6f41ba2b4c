import { useCallback, useEffect, useEffectEvent, useSyncExternalStore } from 'react';

import { noTicks, onEverySecond } from '../useSecondsUntil';

/** After a code that had expired when it came: the next one may well be no better. */
const EXPIRED_CODE_PAUSE_MS = 5000;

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

  const renewNow = useEffectEvent(() => {
    const age = Date.now() - receivedAt;
    const cameExpired = Date.parse(qrExpiryDate ?? '') <= receivedAt;
    if (!cameExpired || age < 0 || age >= EXPIRED_CODE_PAUSE_MS) renew();
  });
  useEffect(() => {
    if (left <= 0) renewNow();
  }, [left, qrExpiryDate]);

  return left === Infinity || left < 0 ? 0 : left;
}

/** "04:59" */
export const formatCountdown = (seconds: number): string =>
  [Math.floor(seconds / 60), seconds % 60].map((part) => String(part).padStart(2, '0')).join(':');
