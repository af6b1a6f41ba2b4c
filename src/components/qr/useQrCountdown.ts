import { useCallback, useEffect, useEffectEvent, useSyncExternalStore } from 'react';

import { formatTimeLeft } from '../../utils/time';
import { noTicks, onEverySecond } from '../useSecondsUntil';

/** The pause after a code that had expired on arrival, as the next one probably has too. */
const EXPIRED_CODE_PAUSE_MS = 5000;

interface ShownCode {
  /** Undefined while there is no code. */
  qrExpiryDate: string | undefined;
  /** When the code arrived, in milliseconds since the epoch. */
  receivedAt: number;
  renew: () => void;
}

/**
 * Whole seconds until the shown code expires, by the phone's clock; 0 without a code. Once it has
 * expired, `renew` is called every second until a code with another expiry arrives.
 */
export function useQrCountdown({ qrExpiryDate, receivedAt, renew }: ShownCode): number {
  const readClock = useCallback(() => {
    if (qrExpiryDate === undefined) return Infinity;
    const now = Date.now();
    // The phone's clock was set back. The gate would reject the code as issued in the future.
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
  formatTimeLeft(seconds).padStart(5, '0');
