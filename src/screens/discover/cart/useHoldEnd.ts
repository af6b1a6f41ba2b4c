import { useEffect, useEffectEvent, useState } from 'react';

import { confirmLate } from './cartPayment';
import type { HeldOrder } from './useHeldOrder';

/**
 * What the cart says and does once its time is up. Nobody is sent to buy the same tickets again while
 * a payment for them may have come in.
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
    /** The payment may yet come in, as far as anybody knows. */
    isUnclear: mustAsk || (isExpired && hold.isProcessing),
    leave: () =>
      performLate(async () => {
        if (hold.isProcessing) await confirmLate(held);
        if (!hold.isPaid) goBack();
      }),
  };
}
