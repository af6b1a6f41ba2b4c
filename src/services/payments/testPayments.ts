import { apiClient } from '../api/apiClient';
import { throwUnlessAcknowledged } from '../api/envelope';
import type { PaymentFlowResult, PaymentSession } from './paymentSession';

/** A back end in test mode marks its payments; those wait here for the test card form. */

export type TestCardChoice = { cardNumber: string } | { wallet: true };

let pending: { session: PaymentSession; end(result: PaymentFlowResult): void } | null = null;
let replacementCard: string | null = null;
const listeners = new Set<() => void>();

const notify = () => listeners.forEach((listener) => listener());

export const isFakePaymentSession = ({ clientSecret, paymentIntentId }: Partial<PaymentSession>) =>
  clientSecret?.startsWith('fake_secret_') === true ||
  paymentIntentId?.startsWith('fake_intent_') === true;

/** Ends with `settleFakePayment`, or as cancelled when a newer test payment takes its place. */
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

/** The form closes before the flow goes on. */
export function settleFakePayment(result: PaymentFlowResult): void {
  const taken = pending;
  pending = null;
  notify();
  taken?.end(result);
}

/** A payment takes one card; another one is kept for the checkout that is started in its place. */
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
