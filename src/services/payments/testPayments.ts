import { apiClient } from '../api/apiClient';
import { throwUnlessAcknowledged } from '../api/envelope';
import type { PaymentFlowResult, PaymentSession } from './paymentSession';

/**
 * Test payments. A back end in test mode marks its payments, and the app shows a test card form for
 * them instead of the payment sheet.
 */

export type TestCardChoice = { cardNumber: string } | { wallet: true };

let pending: { session: PaymentSession; end(result: PaymentFlowResult): void } | null = null;
let replacementCard: string | null = null;
const listeners = new Set<() => void>();

const notify = () => listeners.forEach((listener) => listener());

export const isFakePaymentSession = ({ clientSecret, paymentIntentId }: Partial<PaymentSession>) =>
  clientSecret?.startsWith('fake_secret_') === true ||
  paymentIntentId?.startsWith('fake_intent_') === true;

/**
 * Resolves when `settleFakePayment` is called, or as cancelled when a newer test payment replaces
 * it.
 */
export function presentFakeCardForm(session: PaymentSession): Promise<PaymentFlowResult> {
  pending?.end({ status: 'cancel', source: 'fake_form' });
  return new Promise((end) => {
    pending = { session, end };
    notify();
  });
}

export const getPendingFakePayment = (): PaymentSession | null => pending?.session ?? null;

export function subscribeFakePayment(listener: () => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

/** Closes the form first, and then continues the payment. */
export function settleFakePayment(result: PaymentFlowResult): void {
  const taken = pending;
  pending = null;
  notify();
  taken?.end(result);
}

/**
 * Stores another card number for the new order that replaces this payment, since a payment can only
 * use one card.
 */
export function stageReplacementCard(cardNumber: string): void {
  replacementCard = cardNumber;
}

export function takeReplacementCard(): string | null {
  const taken = replacementCard;
  replacementCard = null;
  return taken;
}

export async function presentTestCard(paymentId: string, choice: TestCardChoice): Promise<void> {
  throwUnlessAcknowledged(
    await apiClient.post('/api/checkout/test-card', { paymentId, ...choice }),
  );
}
