import { PAYMENT_CONFIG } from '../../config/constants';
import type { PaymentSession } from '../../platform/paymentSheet.types';
import { asRecord } from '../../utils/record';
import { textOf } from '../../utils/text';
import { NoAnswerError } from '../api/errors';

export type { PaymentSession };

/** The `payment` of an answer that starts an order. */
export type PaymentIntent = Pick<PaymentSession, 'paymentIntentId' | 'clientSecret' | 'paymentId'>;

/** How the sheet or the test form ended. Only the back end knows whether money came in. */
export interface PaymentFlowResult {
  status: string;
  source: 'sdk' | 'return_url' | 'fake_form';
}

/** An order that can't be paid, or whose payment can't be followed, is no answer. */
export function readPaymentIntent(payment: unknown): PaymentIntent {
  const { paymentIntentId, clientSecret, paymentId } = asRecord(payment);
  const intent = {
    paymentIntentId: textOf(paymentIntentId),
    clientSecret: textOf(clientSecret),
    paymentId: textOf(paymentId),
  };
  if (Object.values(intent).includes('')) throw new NoAnswerError();
  return intent;
}

/** A card rule can only be checked where a card's number stands behind the method. */
export const paymentMethodsFor = (cardsOnly: boolean): string[] =>
  cardsOnly
    ? ['card', 'applepay', 'googlepay']
    : ['card', 'alipaycn', 'alipayhk', 'wechatpay', 'applepay', 'googlepay'];

interface Order extends Pick<PaymentSession, 'orderId' | 'currency' | 'amount'> {
  payment: PaymentIntent;
  /** The purchase has a card rule. */
  cardsOnly?: boolean;
}

export const createPaymentSession = ({
  payment: { paymentIntentId, clientSecret, paymentId },
  orderId,
  currency,
  amount,
  cardsOnly = false,
}: Order): PaymentSession => ({
  type: 'OneOff',
  paymentIntentId,
  clientSecret,
  currency,
  countryCode: PAYMENT_CONFIG.COUNTRY_CODE,
  amount,
  orderId,
  paymentId,
  isBillingRequired: true,
  paymentMethods: paymentMethodsFor(cardsOnly),
});
