import {
  confirmLeft,
  findPayment,
  type OpenPayment,
  payOnce,
  type PaymentSubject,
  type Purchase,
} from '../payments/openPayments';
import type { Unsettled } from '../payments/settlePayment';
import { currentSession, isCurrentSession } from '../session/storedSession';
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
});

/** Polls until the payment's outcome is known, and then until its tickets are issued. */
async function confirmTickets(paymentId: string, maxAttempts: number | undefined) {
  const verdict = await discoverService.pollPaymentVerdict(paymentId, maxAttempts);
  return verdict === 'paid' ? discoverService.waitForTicketOutcome(paymentId) : verdict;
}

/** Pays for held tickets through `payOnce`, and waits until they are issued. */
export async function payForHeldTickets({
  subject,
  ...purchase
}: Omit<Purchase<Verdict>, 'poll' | 'read' | 'isPaid'>): Promise<TicketPaymentEnd> {
  const end = await payOnce({ ...purchase, ...ticketPayment(subject), poll: confirmTickets });
  if (end !== 'paid') return end;
  return discoverService.waitForTicketOutcome(findPayment(subject)?.session.paymentId ?? '');
}

/** Returns the outcome of a payment that no screen shows, if it has succeeded. */
export async function confirmHeldTickets(payment: OpenPayment): Promise<TicketOutcome | undefined> {
  const { paymentId } = payment.session;
  const buyer = currentSession();
  const status = await confirmLeft(payment, ticketPayment(payment.subject));
  if (status === undefined) return undefined;
  const outcome = await discoverService.waitForTicketOutcome(paymentId);
  return isCurrentSession(buyer) ? outcome : undefined;
}
