import { answerWithin } from '../../utils/answerWithin';
import { refreshHoldings } from '../api/refreshHoldings';
import {
  confirmLeft,
  findPayment,
  forgetPayment,
  type OpenPayment,
  payOnce,
  type PaymentSubject,
  readOpenPayment,
  restorePayments,
} from '../payments/openPayments';
import { createPaymentSession } from '../payments/paymentSession';
import { wasClosedByBuyer } from '../payments/reconcilePolicy';
import { READ_WAIT_MS } from '../payments/settlePayment';
import { currentSession, isCurrentSession } from '../session/storedSession';
import { markSessionStale } from './pricingQueries';
import { pricingService, type RightPaymentVerdict } from './pricingService';
import { phaseOf } from './purchaseRightPhase';

/** "processing": the payment may have succeeded. "abandoned": the buyer has closed the sheet. */
export type PurchaseEnd = 'paid' | 'failed' | 'processing' | 'abandoned';

export interface RightPurchase {
  sessionId: string;
  purchaseRightId: string;
  quantity: number;
}

const paymentOf = (purchaseRightId: string): PaymentSubject<RightPaymentVerdict> => ({
  subject: `right ${purchaseRightId}`,
  read: (paymentId) => pricingService.getPaymentVerdict(purchaseRightId, paymentId),
  isPaid: (verdict) => verdict === 'paid',
  poll: (paymentId, maxAttempts) =>
    pricingService.pollPaymentVerdict(purchaseRightId, paymentId, maxAttempts),
});

/** The payment for a purchase right, if it is open or has succeeded. */
export const findRightPayment = (purchaseRightId: string) =>
  findPayment(paymentOf(purchaseRightId).subject);

export const readRightPayment = (purchaseRightId: string) =>
  readOpenPayment(paymentOf(purchaseRightId));

/**
 * Whether the turn has been paid for, perhaps on another phone. An open payment of this phone
 * doesn't show that, and its sheet would open again.
 */
async function isBought(sessionId: string): Promise<boolean> {
  const right = await answerWithin(pricingService.getPurchaseRight(sessionId), READ_WAIT_MS);
  return phaseOf(right) === 'bought';
}

/**
 * Accepts the purchase right and pays. Only rejects if no payment could be created, or if the sheet
 * failed.
 */
export async function payForPurchaseRight(purchase: RightPurchase): Promise<PurchaseEnd> {
  const { sessionId, purchaseRightId, quantity } = purchase;
  const buyer = currentSession();
  let wasClosed = false;
  await restorePayments();
  const hasOpenPayment = findRightPayment(purchaseRightId) !== undefined;
  const end =
    hasOpenPayment && (await isBought(sessionId))
      ? 'paid'
      : await payOnce({
          ...paymentOf(purchaseRightId),
          purpose: { kind: 'turn', sessionId, purchaseRightId },
          terms: { quantity },
          endsFormer: true,
          isWanted: () => isCurrentSession(buyer),
          async order() {
            const order = await pricingService.acceptPurchaseRight(purchaseRightId, quantity);
            return createPaymentSession({ payment: order.payment, ...order.pricing });
          },
          onSheetEnded: (result) => (wasClosed = wasClosedByBuyer(result)),
        });
  if (end === 'failed') return wasClosed ? 'abandoned' : end;
  if (end === 'cancelled' || end === 'aborted') return 'abandoned';
  markSessionStale(sessionId);
  void refreshHoldings('tickets');
  return end;
}

/** Declines the purchase right. Returns false and keeps it if it has been paid. */
export async function declinePurchaseRight(purchaseRightId: string): Promise<boolean> {
  if ((await readRightPayment(purchaseRightId)) === 'paid') return false;
  await pricingService.declinePurchaseRight(purchaseRightId);
  forgetPayment(paymentOf(purchaseRightId).subject);
  return true;
}

/** Refreshes the session and the tickets if a payment from before a restart has succeeded. */
export async function confirmTurn(
  payment: OpenPayment,
  { sessionId, purchaseRightId }: { sessionId: string; purchaseRightId: string },
): Promise<void> {
  if ((await confirmLeft(payment, paymentOf(purchaseRightId))) === undefined) return;
  markSessionStale(sessionId);
  void refreshHoldings('tickets');
}
