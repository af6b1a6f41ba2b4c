import { settlePayment, type PaymentRun, type Unsettled } from '../payments/settlePayment';
import { currentSession, isCurrentSession } from '../session/storedSession';
import { discoverService } from './discoverService';
import type { TicketOutcome } from './paymentStatus';

/** The outcome of paying for tickets. `isPaidOutcome` is true for those that were paid. */
export type TicketPaymentEnd = TicketOutcome | 'declined' | Unsettled;

/** Polls until the payment's outcome is known, and then until its tickets are issued. */
export async function confirmTickets(paymentId: string, maxAttempts: number | undefined) {
  const buyer = currentSession();
  let verdict = await discoverService.pollPaymentVerdict(paymentId, maxAttempts);
  // The poll ends with a pause, during which the payment may have been completed.
  if (isCurrentSession(buyer)) verdict ??= await discoverService.getPaymentVerdict(paymentId);
  return verdict === 'paid' ? discoverService.waitForTicketOutcome(paymentId) : verdict;
}

/** Pays for the held tickets of an invitation, and waits until they are issued. */
export const payForTickets = (run: Omit<PaymentRun<unknown>, 'poll'>): Promise<TicketPaymentEnd> =>
  settlePayment({ ...run, poll: confirmTickets });
