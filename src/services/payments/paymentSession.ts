import { PAYMENT_CONFIG } from '../../config/constants';
import type { PaymentSession } from '../../platform/paymentSheet.types';
import { asRecord } from '../../utils/record';
import { textOf } from '../../utils/text';
import { NoAnswerError } from '../api/errors';

export type { PaymentSession };

/** The `payment` field in the answer to a new order. */
export type PaymentIntent = Pick<PaymentSession, 'paymentIntentId' | 'clientSecret' | 'paymentId'>;

/**
 * How the sheet or the test form was closed. Only the back end knows whether the payment succeeded.
 */
export interface PaymentFlowResult {
  status: string;
  source: 'sdk' | 'return_url' | 'fake_form';
}

/**
 * Without one of these ids, the order can't be paid or its status read, so it fails like a missing
 * answer.
 */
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

/** With a card rule, only payment methods with a card number behind them are allowed. */
export const paymentMethodsFor = (cardsOnly: boolean): string[] =>
  cardsOnly
    ? ['card', 'applepay', 'googlepay']
    : ['card', 'alipaycn', 'alipayhk', 'wechatpay', 'applepay', 'googlepay'];

interface Order extends Pick<PaymentSession, 'orderId' | 'currency' | 'amount'> {
  payment: PaymentIntent;
  /** True if the purchase has a card rule. */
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
