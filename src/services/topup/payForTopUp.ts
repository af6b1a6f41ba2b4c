import { hasCardRule } from '../commerce/purchaseConditions';
import { findPayment, forgetPayment, payOnce } from '../payments/openPayments';
import { createPaymentSession } from '../payments/paymentSession';
import type { Unsettled } from '../payments/settlePayment';
import { lineAmount, type TopUpCartLine } from './cartRules';
import { type SettledOutcome, type TopUpRequest, topUpService } from './topUpService';

/** This long after its last sheet a payment is forgotten: the same order is a new purchase then. */
const OPEN_PAYMENT_MS = 10 * 60_000;

export type TopUpPaymentEnd = SettledOutcome | Unsettled;

/** Orders and pays a line of the cart. An open payment for the same line is checked first. */
export async function payForTopUp(
  { topUp, quantity }: TopUpCartLine,
  request: Omit<TopUpRequest, 'topUpId' | 'quantity'>,
): Promise<TopUpPaymentEnd> {
  const { originTicketGuid = '' } = request;
  const subject = `top-up ${topUp.id} ${quantity} ${originTicketGuid}`;
  const { since = 0 } = findPayment(subject) ?? {};
  if (Date.now() - since > OPEN_PAYMENT_MS) forgetPayment(subject);

  const end = await payOnce<SettledOutcome>({
    subject,
    terms: { conditionInputs: request.conditionInputs },
    read: (paymentId) => topUpService.getPaymentOutcome(paymentId),
    isPaid: (outcome) => outcome === 'fulfilled' || outcome === 'fulfillment_failed',
    async order() {
      const order = await topUpService.startTopUp({ ...request, topUpId: topUp.id, quantity });
      return createPaymentSession({
        payment: order.payment,
        orderId: order.orderKey,
        currency: order.topup.currency ?? topUp.pricing.currency,
        amount: order.topup.totalAmount ?? lineAmount({ topUp, quantity }),
        cardsOnly: hasCardRule(topUp.conditions),
      });
    },
    async poll(paymentId, maxAttempts) {
      const outcome = await topUpService.pollPaymentStatus(paymentId, { maxAttempts });
      return outcome === 'timeout' ? undefined : outcome;
    },
  });
  // The next order of the same top-up is a new purchase.
  if (end === 'fulfilled') forgetPayment(subject);
  return end;
}
