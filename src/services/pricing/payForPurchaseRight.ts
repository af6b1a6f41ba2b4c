import { queryClient } from '../../config/queryClient';
import { QUERY_KEYS } from '../../config/queryKeys';
import { refreshHoldings } from '../api/refreshHoldings';
import { createPaymentSession } from '../payments/paymentSession';
import { wasClosedByBuyer } from '../payments/reconcilePolicy';
import { settlePayment } from '../payments/settlePayment';
import { markSessionStale } from './pricingQueries';
import { pricingService } from './pricingService';

/** "processing": the money may be on its way. "abandoned": the buyer has left the sheet. */
export type PurchaseEnd = 'paid' | 'failed' | 'processing' | 'abandoned';

interface Purchase {
  sessionId: string;
  purchaseRightId: string;
  quantity: number;
}

/** A payment that has or may have taken money is remembered beyond the screen, until the sign-out. */
function rememberPayment(purchaseRightId: string, paymentId: string): void {
  const queryKey = QUERY_KEYS.pricingOpenPayment(purchaseRightId);
  queryClient.setQueryDefaults(queryKey, { gcTime: Infinity });
  queryClient.setQueryData(queryKey, paymentId);
}

/** Undefined when a new payment may begin: there is no former one, or it is known to have failed. */
async function endOfOpenPayment(purchaseRightId: string): Promise<PurchaseEnd | undefined> {
  const queryKey = QUERY_KEYS.pricingOpenPayment(purchaseRightId);
  const paymentId = queryClient.getQueryData<string>(queryKey);
  if (paymentId === undefined) return undefined;
  const verdict = await pricingService
    .getPaymentVerdict(purchaseRightId, paymentId)
    .catch(() => undefined);
  if (verdict !== 'failed') return verdict ?? 'processing';
  queryClient.removeQueries({ queryKey });
  return undefined;
}

async function payAnew({ purchaseRightId, quantity }: Purchase): Promise<PurchaseEnd> {
  const { payment, pricing } = await pricingService.acceptPurchaseRight(purchaseRightId, quantity);
  let wasClosed = false;
  const end = await settlePayment({
    session: createPaymentSession({ payment, ...pricing }),
    onSheetEnded: (result) => (wasClosed = wasClosedByBuyer(result)),
    poll: (paymentId, maxAttempts) =>
      pricingService.pollPaymentVerdict(purchaseRightId, paymentId, maxAttempts),
  });
  if (end === 'aborted' || (wasClosed && end !== 'paid')) return 'abandoned';
  if (end === 'failed') return end;
  rememberPayment(purchaseRightId, payment.paymentId);
  return end === 'paid' ? end : 'processing';
}

/** Takes the turn and pays. It rejects only where no payment was opened, or the sheet has failed. */
export async function payForPurchaseRight(purchase: Purchase): Promise<PurchaseEnd> {
  const end = (await endOfOpenPayment(purchase.purchaseRightId)) ?? (await payAnew(purchase));
  if (end === 'paid' || end === 'processing') {
    markSessionStale(purchase.sessionId);
    void refreshHoldings('tickets');
  }
  return end;
}
