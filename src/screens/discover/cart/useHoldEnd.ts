import { useEffect, useEffectEvent, useState } from 'react';

import { confirmLate } from './cartPayment';
import type { HeldOrder } from './useHeldOrder';

/**
 * Handles the expiry of the hold. Buyers aren't sent back to buy the same tickets again while a
 * payment for them may have succeeded.
 */
export function useHoldEnd(held: HeldOrder) {
  const { hold, isExpired, isBusy, performLate, goBack } = held;
  const [status, setStatus] = useState<'paid' | 'processing' | 'free'>();
  const mustAsk = isExpired && hold.isPaymentOpen && status === undefined;

  const ask = useEffectEvent(() =>
    performLate(async () => setStatus(await hold.whilePaying(() => confirmLate(held)))),
  );
  useEffect(() => {
    if (mustAsk && !isBusy) ask();
  }, [mustAsk, isBusy]);

  return {
    /** The hold has expired, but its payment may still succeed. */
    isUnclear: mustAsk || status === 'processing',
    leave: () =>
      performLate(async () => {
        if (status !== 'processing' || (await confirmLate(held)) !== 'paid') goBack();
      }),
  };
}
