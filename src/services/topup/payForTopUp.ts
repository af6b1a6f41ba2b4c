import { isPointsTopUp } from '../../utils/topUpFees';
import { hasCardRule } from '../commerce/purchaseConditions';
import {
  confirmLeft,
  findPayment,
  forgetPayment,
  type OpenPayment,
  payOnce,
  type PaymentStatus,
  SAME_PURCHASE_MS,
} from '../payments/openPayments';
import { createPaymentSession } from '../payments/paymentSession';
import type { Unsettled } from '../payments/settlePayment';
import { lineAmount, type TopUpCartLine } from './cartRules';
import { type SettledOutcome, type TopUpRequest, topUpService } from './topUpService';

export type TopUpPaymentEnd = SettledOutcome | Unsettled;

export interface TopUpPayment {
  end: TopUpPaymentEnd;
  /** The quantity of the payment. It can differ from the cart's if an earlier one has succeeded. */
  quantity: number;
}

const status: PaymentStatus<SettledOutcome> = {
  read: (paymentId) => topUpService.getPaymentOutcome(paymentId),
  isPaid: (outcome) => outcome === 'fulfilled' || outcome === 'fulfillment_failed',
  async poll(paymentId, maxAttempts) {
    const outcome = await topUpService.pollPaymentStatus(paymentId, { maxAttempts });
    return outcome === 'timeout' ? undefined : outcome;
  },
};

/**
 * Orders and pays a line of the cart. An open payment for the same top-up and ticket is checked
 * first.
 */
export async function payForTopUp(
  { topUp, quantity }: TopUpCartLine,
  request: Omit<TopUpRequest, 'topUpId' | 'quantity'>,
): Promise<TopUpPayment> {
  const { originTicketGuid = '', conditionInputs = {} } = request;
  // The cart can also hold card digits that were entered for another top-up.
  const ownInputs = topUp.conditions.map(({ conditionId: id }) => [id, conditionInputs[id] ?? '']);
  const subject = `top-up ${topUp.id} ${originTicketGuid}`;
  const end = await payOnce({
    ...status,
    subject,
    purpose: { kind: isPointsTopUp(topUp) ? 'points' : 'upgrade' },
    terms: { quantity, conditionInputs: Object.fromEntries(ownInputs) },
    lastsMs: SAME_PURCHASE_MS,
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
  });
  const payment = findPayment(subject);
  // The next order of the same top-up is a new purchase.
  if (end === 'fulfilled') forgetPayment(subject);
  return { end, quantity: payment?.terms?.quantity ?? quantity };
}

/** Returns the outcome of a payment from before a restart, if it has succeeded. */
export async function confirmTopUp(payment: OpenPayment) {
  const outcome = await confirmLeft(payment, status);
  if (outcome === 'fulfilled') forgetPayment(payment.subject);
  return outcome as 'fulfilled' | 'fulfillment_failed' | undefined;
}
