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

/** The id of a right's payment that was still processing. It outlasts the screen, not the sign-out. */
const openPaymentKey = QUERY_KEYS.pricingOpenPayment;

/** Undefined when nothing speaks against a new payment. */
async function endOfOpenPayment(purchaseRightId: string): Promise<PurchaseEnd | undefined> {
  const queryKey = openPaymentKey(purchaseRightId);
  const paymentId = queryClient.getQueryData<string>(queryKey);
  if (paymentId === undefined) return undefined;
  try {
    if ((await pricingService.getPaymentVerdict(purchaseRightId, paymentId)) === 'paid') {
      return 'paid';
    }
  } catch {
    // Nobody pays a second time while the first payment can't be asked about.
    return 'processing';
  }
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
  if (end === 'paid') return end;
  if (end === 'aborted' || wasClosed) return 'abandoned';
  if (end === 'failed') return end;
  queryClient.setQueryData(openPaymentKey(purchaseRightId), payment.paymentId);
  return 'processing';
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
