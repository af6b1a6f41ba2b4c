import { useEffect, useEffectEvent, useState } from 'react';

import { confirmLate } from './cartPayment';
import type { HeldOrder } from './useHeldOrder';

/**
 * Handles the expiry of the hold. Buyers aren't sent back to buy the same tickets again while a
 * payment for them may have succeeded.
 */
export function useHoldEnd(held: HeldOrder) {
  const { hold, isExpired, isBusy, performLate, goBack } = held;
  const [hasAsked, setAsked] = useState(false);
  const mustAsk = isExpired && hold.isPaymentOpen && !hasAsked;

  const ask = useEffectEvent(() =>
    performLate(async () => {
      await hold.whilePaying(() => confirmLate(held));
      setAsked(true);
    }),
  );
  useEffect(() => {
    if (mustAsk && !isBusy) ask();
  }, [mustAsk, isBusy]);

  return {
    /** The hold has expired, but its payment may still succeed. */
    isUnclear: mustAsk || (isExpired && hold.isProcessing),
    leave: () =>
      performLate(async () => {
        if (hold.isProcessing) await confirmLate(held);
        if (!hold.isPaid) goBack();
      }),
  };
}
