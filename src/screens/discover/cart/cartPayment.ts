import { showAppAlert } from '../../../components/dialogs/AppAlert';
import { showPaymentReturned } from '../../../components/payments/cardAlerts';
import { i18n } from '../../../i18n/i18n';
import { describeFailure } from '../../../services/api/errors';
import { refreshHoldings } from '../../../services/api/refreshHoldings';
import type { DiscoverPurchase } from '../../../services/discover/discoverPurchase';
import { discoverService } from '../../../services/discover/discoverService';
import {
  isPaidOutcome,
  type PaymentVerdict,
  type TicketOutcome,
} from '../../../services/discover/paymentStatus';
import { confirmTickets, type TicketPaymentEnd } from '../../../services/discover/ticketPayment';
import { noteCardPrefixRejected } from '../../../services/payments/cardPrefix';
import {
  forgetPayment,
  payOnce,
  type PaymentSubject,
  readOpenPayment,
} from '../../../services/payments/openPayments';
import { createPaymentSession } from '../../../services/payments/paymentSession';
import { readCheckoutSeats, seatLines } from '../../../services/seats/checkoutSeats';
import { CartLeft } from './cartHold';
import { linesOf } from './cartRules';
import type { HeldOrder } from './useHeldOrder';

const sessionFor = ({ payment, orderKey, order }: DiscoverPurchase, cardsOnly: boolean) =>
  createPaymentSession({
    payment,
    orderId: orderKey,
    currency: order.currency,
    amount: order.totalAmount,
    cardsOnly,
  });

/** "paid" comes from a look at the status; the tickets are then still to be waited for. */
const paymentOf = ({ hold }: HeldOrder): PaymentSubject<PaymentVerdict | TicketOutcome> => ({
  subject: hold.subject,
  read: (paymentId) => discoverService.getPaymentVerdict(paymentId),
  isPaid: (verdict) => verdict === 'paid' || isPaidOutcome(verdict),
});

/** Tells how the payment ended. The alerts also reach a buyer who has left the cart meanwhile. */
function conclude({ hold, showOutcome }: HeldOrder, end: TicketPaymentEnd): void {
  if (!hold.isBuyerPresent) return;
  // Also what reads as cancelled may have been paid, with its answer lost.
  void refreshHoldings('tickets');
  if (isPaidOutcome(end)) {
    showOutcome(end);
  } else if (end === 'processing') {
    showAppAlert(i18n.t('discover.processingTimeout'), i18n.t('discover.processingTimeoutBody'));
  } else if (end === 'refused') {
    forgetPayment(hold.subject);
    noteCardPrefixRejected();
    showPaymentReturned();
  } else if (!hold.isAbandoned) {
    showAppAlert(i18n.t('discover.paymentCancelled'), '');
  }
}

/** For a payment that has come in since the buyer was last told of it. */
async function awaitTickets(held: HeldOrder): Promise<void> {
  held.setActivity('confirming');
  conclude(held, await discoverService.waitForTicketOutcome(held.hold.purchase.payment.paymentId));
}

/** A payment that has ended can't be tried again: the same tickets are held anew. */
async function restartCheckout({ hold, take }: HeldOrder): Promise<DiscoverPurchase> {
  const { order } = hold.purchase;
  await hold.release();
  return take(linesOf(order), order.discountCode);
}

/** The seats as the cart shows them. */
function describeSeats({ hold, lineNames }: HeldOrder): string[] {
  const seats = readCheckoutSeats(hold.purchase);
  if (!seats) return [];
  const { pendingCount: count } = seats;
  const pending = count > 0 ? [i18n.t('seating.seatPendingCount', { count })] : [];
  return [...seatLines(seats, lineNames), ...pending];
}

/** The new hold has other seats than the buyer has agreed to. */
class SeatsChanged extends Error {}

async function restartWithSameSeats(held: HeldOrder): Promise<DiscoverPurchase> {
  const agreed = describeSeats(held).sort().join();
  const purchase = await restartCheckout(held);
  if (describeSeats(held).sort().join() !== agreed) throw new SeatsChanged();
  return purchase;
}

async function payHold(held: HeldOrder): Promise<void> {
  const { hold, cardRestricted } = held;
  const end = await payOnce({
    ...paymentOf(held),
    begun: sessionFor(hold.purchase, cardRestricted),
    order: async () => sessionFor(await restartWithSameSeats(held), cardRestricted),
    onReplace: async () => sessionFor(await restartCheckout(held), cardRestricted),
    isWanted: () => !hold.isAbandoned,
    poll: (paymentId, maxAttempts) => {
      held.setActivity('confirming');
      return confirmTickets(paymentId, maxAttempts);
    },
  });
  if (end === 'paid') await awaitTickets(held);
  else conclude(held, end);
}

/** What the Pay button does. */
export function payForCart(held: HeldOrder): void {
  const { hold, code, cardRestricted } = held;
  held.perform('paying', async () => {
    const applied = hold.purchase.order.discountCode ?? '';
    if (!cardRestricted && code.isEdited && code.text.trim() !== applied) {
      return held.setCode({ ...code, message: i18n.t('discover.codeApplyFirst') });
    }
    if (!held.requirePrefix()) return;
    try {
      await hold.whilePaying(() => payHold(held));
    } catch (failure) {
      if (failure instanceof CartLeft || !hold.isBuyerPresent) return;
      if (failure instanceof SeatsChanged) {
        return showAppAlert(i18n.t('seating.yourSeats'), describeSeats(held).join('\n'));
      }
      showAppAlert(i18n.t('common.error'), describeFailure(failure, ''));
    }
  });
}

/** Looks at an open payment once more. If it has come in, shows its outcome and tells so. */
export async function confirmLate(held: HeldOrder): Promise<boolean> {
  const payment = paymentOf(held);
  const verdict = await readOpenPayment(payment);
  const hasComeIn = verdict !== undefined && payment.isPaid(verdict);
  if (hasComeIn) await awaitTickets(held);
  return hasComeIn;
}

/** Whether the hold may be given up for another. If not, the buyer is told how its payment stands. */
export async function isFreeToChange(held: HeldOrder): Promise<boolean> {
  if (await confirmLate(held)) return false;
  const { isProcessing } = held.hold;
  if (isProcessing) conclude(held, 'processing');
  return !isProcessing;
}
