import { showAppAlert } from '../../../components/dialogs/AppAlert';
import { showPaymentReturned } from '../../../components/payments/cardAlerts';
import { i18n } from '../../../i18n/i18n';
import { describeFailure } from '../../../services/api/errors';
import { refreshHoldings } from '../../../services/api/refreshHoldings';
import type { DiscoverPurchase } from '../../../services/discover/discoverPurchase';
import { isPaidOutcome } from '../../../services/discover/paymentStatus';
import {
  payForHeldTickets,
  type TicketPaymentEnd,
  waitForTickets,
} from '../../../services/discover/ticketPayment';
import { noteCardPrefixRejected } from '../../../services/payments/cardPrefix';
import { forgetPayment } from '../../../services/payments/openPayments';
import { createPaymentSession } from '../../../services/payments/paymentSession';
import { readCheckoutSeats, seatLines } from '../../../services/seats/checkoutSeats';
import { formatMoneyDisplay } from '../../../utils/money';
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

/** Shows the outcome of the payment, even if the buyer has left the cart meanwhile. */
function conclude({ hold, showOutcome }: HeldOrder, end: TicketPaymentEnd): void {
  if (!hold.isBuyerPresent) return;
  // Even a cancelled payment may have succeeded, with its answer lost.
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

/** An ended payment can't be retried, so the same tickets are held again with a new one. */
async function restartCheckout({ hold, take }: HeldOrder): Promise<DiscoverPurchase> {
  const { order } = hold.purchase;
  await hold.release();
  return take(linesOf(order), order.discountCode);
}

/** What the buyer agrees to: the seats and the total, in the same words as in the cart. */
function describeTerms({ hold, lineNames }: HeldOrder): string[] {
  const { currency, totalAmount } = hold.purchase.order;
  const amount = formatMoneyDisplay(currency, totalAmount, 'summary');
  const total = `${i18n.t('discover.total')}: ${amount}`;
  const seats = readCheckoutSeats(hold.purchase);
  if (!seats) return [total];
  const { pendingCount: count } = seats;
  const pending = count > 0 ? [i18n.t('seating.seatPendingCount', { count })] : [];
  return [...seatLines(seats, lineNames), ...pending, total];
}

/** Thrown if the new hold has other seats or another price than the buyer agreed to. */
class TermsChanged extends Error {}

async function restartOnSameTerms(held: HeldOrder): Promise<DiscoverPurchase> {
  const agreed = describeTerms(held).sort().join();
  const purchase = await restartCheckout(held);
  if (describeTerms(held).sort().join() !== agreed) throw new TermsChanged();
  return purchase;
}

async function payHold(held: HeldOrder): Promise<void> {
  const { hold, cardRestricted } = held;
  const end = await payForHeldTickets({
    subject: hold.subject,
    purpose: {
      kind: 'cart',
      ticketTypeIds: hold.ticketTypeIds,
      // A getter, since a new order takes a new hold.
      get holdId() {
        return hold.purchase.order.ticketPaymentIntentId;
      },
    },
    begun: hold.isReleased ? undefined : sessionFor(hold.purchase, cardRestricted),
    order: async () => sessionFor(await restartOnSameTerms(held), cardRestricted),
    onReplace: async () => sessionFor(await restartCheckout(held), cardRestricted),
    isWanted: () => !hold.isAbandoned,
    onSheetEnded: () => held.setActivity('confirming'),
  });
  conclude(held, end);
}

/** The action of the pay button. */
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
      if (failure instanceof TermsChanged) {
        return showAppAlert(i18n.t('discover.yourCart'), describeTerms(held).join('\n'));
      }
      showAppAlert(i18n.t('common.error'), describeFailure(failure, ''));
    }
  });
}

/** Reads an open payment again. If it has succeeded, shows its outcome. */
export async function confirmLate(held: HeldOrder) {
  const { hold, setActivity } = held;
  const status = await hold.readPayment();
  if (status === 'paid') {
    setActivity('confirming');
    conclude(held, await waitForTickets(hold.subject));
  }
  return status;
}

/** Whether the hold may be replaced. If not, tells the buyer the status of its payment. */
export async function isFreeToChange(held: HeldOrder): Promise<boolean> {
  const status = await confirmLate(held);
  if (status === 'processing') conclude(held, status);
  return status === 'free';
}
