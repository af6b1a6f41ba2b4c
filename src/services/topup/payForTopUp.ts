import { hasCardRule } from '../commerce/purchaseConditions';
import { findPayment, forgetPayment, payOnce } from '../payments/openPayments';
import { createPaymentSession } from '../payments/paymentSession';
import type { Unsettled } from '../payments/settlePayment';
import { lineAmount, type TopUpCartLine } from './cartRules';
import { type SettledOutcome, type TopUpRequest, topUpService } from './topUpService';

/** After this, who orders the same again means another one. */
const OPEN_MS = 10 * 60_000;

export type TopUpPaymentEnd = SettledOutcome | Unsettled;

/** Orders a line of the cart and has it paid. An open payment of the same line is read first. */
export async function payForTopUp(
  { topUp, quantity }: TopUpCartLine,
  request: Omit<TopUpRequest, 'topUpId' | 'quantity'>,
): Promise<TopUpPaymentEnd> {
  const { originTicketGuid = '' } = request;
  const subject = `top-up ${topUp.id} ${quantity} ${originTicketGuid}`;
  const { since = 0 } = findPayment(subject) ?? {};
  if (Date.now() - since > OPEN_MS) forgetPayment(subject);

  const end = await payOnce<SettledOutcome>({
    subject,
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
  // The next one of the same kind is bought anew.
  if (end === 'fulfilled') forgetPayment(subject);
  return end;
}
