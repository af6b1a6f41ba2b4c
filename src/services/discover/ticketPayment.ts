import {
  confirmLeft,
  findPayment,
  keepUntil,
  type OpenPayment,
  payOnce,
  type PaymentSubject,
  type Purchase,
} from '../payments/openPayments';
import type { Unsettled } from '../payments/settlePayment';
import { discoverService } from './discoverService';
import { isPaidOutcome, type PaymentVerdict, type TicketOutcome } from './paymentStatus';

/** The outcome of paying for tickets. `isPaidOutcome` is true for those that were paid. */
export type TicketPaymentEnd = TicketOutcome | 'declined' | Unsettled;

type Verdict = PaymentVerdict | TicketOutcome;

/** "paid" comes from the payment's status; the tickets may not be issued yet. */
export const ticketPayment = (subject: string): PaymentSubject<Verdict> => ({
  subject,
  read: (paymentId) => discoverService.getPaymentVerdict(paymentId),
  isPaid: (status) => status === 'paid' || isPaidOutcome(status),
  /** Polls until the payment's outcome is known, and then until its tickets are issued. */
  async poll(paymentId, maxAttempts) {
    const verdict = await discoverService.pollPaymentVerdict(paymentId, maxAttempts);
    return verdict === 'paid' ? discoverService.waitForTicketOutcome(paymentId) : verdict;
  },
});

/** Waits until the tickets of a successful payment are issued. */
export const waitForTickets = (subject: string): Promise<TicketOutcome> =>
  keepUntil(
    subject,
    discoverService.waitForTicketOutcome(findPayment(subject)?.session.paymentId ?? ''),
  );

/** Pays for held tickets through `payOnce`, and waits until they are issued. */
export async function payForHeldTickets({
  subject,
  ...purchase
}: Omit<Purchase<Verdict>, keyof PaymentSubject<Verdict>> & {
  subject: string;
}): Promise<TicketPaymentEnd> {
  const end = await payOnce({ ...purchase, ...ticketPayment(subject) });
  return end === 'paid' ? waitForTickets(subject) : end;
}

/** Returns the outcome of a payment that no screen shows, if it has succeeded. */
export async function confirmHeldTickets(payment: OpenPayment): Promise<Verdict | undefined> {
  const outcome = await confirmLeft(payment, ticketPayment(payment.subject));
  // It was paid, but the state of its tickets couldn't be read.
  return outcome === 'paid' ? 'delayed' : outcome;
}
