import { settlePayment, type PaymentRun, type Unsettled } from '../payments/settlePayment';
import { currentSession, isCurrentSession } from '../session/storedSession';
import { discoverService } from './discoverService';
import type { TicketOutcome } from './paymentStatus';

/** How paying for tickets ended. `isPaidOutcome` tells those that were paid. */
export type TicketPaymentEnd = TicketOutcome | 'declined' | Unsettled;

interface TicketPaymentRun extends Omit<PaymentRun<unknown>, 'poll'> {
  /** The sheet is done with, and from now on the money may have come in. */
  onConfirming?: () => void;
}

async function confirm(paymentId: string, maxAttempts: number | undefined) {
  const buyer = currentSession();
  let verdict = await discoverService.pollPaymentVerdict(paymentId, maxAttempts);
  // The poll ends with a pause, in which the payment may have been decided.
  if (isCurrentSession(buyer)) verdict ??= await discoverService.getPaymentVerdict(paymentId);
  return verdict === 'paid' ? discoverService.waitForTicketOutcome(paymentId) : verdict;
}

/** Pays for held tickets, of a cart or of an invitation, and waits until they are issued. */
export const payForTickets = ({
  onConfirming,
  ...run
}: TicketPaymentRun): Promise<TicketPaymentEnd> =>
  settlePayment({
    ...run,
    poll: (paymentId, maxAttempts) => {
      onConfirming?.();
      return confirm(paymentId, maxAttempts);
    },
  });
