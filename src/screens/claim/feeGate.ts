import { showAppAlert } from '../../components/dialogs/AppAlert';
import { i18n } from '../../i18n/i18n';
import { describeFailure } from '../../services/api/errors';
import type { TransferFeePayment } from '../../services/claim/claimRecords';
import { createPaymentSession } from '../../services/payments/paymentSession';
import { settlePayment } from '../../services/payments/settlePayment';
import { currentSession, isCurrentSession } from '../../services/session/storedSession';
import type { WalletTicket } from '../../services/tickets/ticketRecord';
import { ticketsService } from '../../services/tickets/ticketsService';
import { logError } from '../../utils/logError';
import type { ClaimFlow } from './ClaimFlow';
import { performClaim } from './performClaim';

/** The handling fee of a flex ticket, which the recipient pays before claiming it. */

/** Undefined without a fee, or if the request fails: the back end then checks it on the claim. */
export async function findFee(ticket: WalletTicket) {
  if (!ticket.is_b2b) return undefined;
  const quote = await ticketsService.getNextTransferFee(ticket.id).catch(() => undefined);
  return quote?.willChargeFee === true ? { ticket, quote, step: 'notice' as const } : undefined;
}

/** Shows the first ticket's fee before its card. Those of the others are shown on their claim. */
export async function checkFeeGate(flow: ClaimFlow): Promise<void> {
  const fee = flow.ticket && (await findFee(flow.ticket));
  flow.set(fee && (fee.quote.fee ?? 0) > 0 ? { fee } : { feeGatePending: false });
}

export function handleFeeModalProceed(flow: ClaimFlow): void {
  const { fee } = flow.state;
  if (fee) flow.set({ fee: { ...fee, step: 'summary' } });
}

/** Closes the fee dialog. A payment that is running continues, and then claims the ticket. */
export function handleCancelFeePayment(flow: ClaimFlow): void {
  flow.set({ fee: undefined });
  flow.exits.goBack();
}

async function payFee({ feeRequired, payment, fee, orderId }: TransferFeePayment) {
  if (!feeRequired) return 'paid';
  if (!payment) throw new Error('Payment intent data missing from server response');
  const amount = (fee.amountInCents ?? 0) / 100;
  return settlePayment({
    session: createPaymentSession({ payment, orderId, currency: fee.currency, amount }),
    poll: async (paymentId, attempts) => {
      const isPaid = await ticketsService.pollTransferFeePaymentStatus(paymentId, attempts);
      if (isPaid === undefined) return undefined;
      return isPaid ? ('paid' as const) : ('declined' as const);
    },
  });
}

/** After a failure, the price summary stays open, and a retry starts a new payment. */
export async function handlePayNow(flow: ClaimFlow): Promise<void> {
  const { fee, isPaying } = flow.state;
  if (!fee || isPaying) return;
  const session = currentSession();
  flow.set({ isPaying: true });
  try {
    const outcome = await payFee(await ticketsService.createTransferFeePayment(fee.ticket.id));
    if (!isCurrentSession(session)) return;
    if (outcome === 'paid') return await performClaim(flow, fee.ticket);
    if (outcome === 'processing') {
      showAppAlert(i18n.t('topUp.processingTimeout'), i18n.t('topUp.processingTimeoutMessage'));
    } else {
      showAppAlert(i18n.t('topUp.paymentCancelled'), i18n.t('topUp.paymentCancelledMessage'));
    }
  } catch (error) {
    if (!isCurrentSession(session)) return;
    logError('[TicketClaimScreen]', 'The fee could not be paid', error);
    const message = describeFailure(error, 'Failed to process payment. Please try again.');
    showAppAlert('Payment Error', message);
  }
  flow.set({ isPaying: false, feeGatePending: false });
}
