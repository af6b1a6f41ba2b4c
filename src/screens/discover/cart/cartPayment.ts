import { showAppAlert } from '../../../components/dialogs/AppAlert';
import { showPaymentReturned } from '../../../components/payments/cardAlerts';
import { i18n } from '../../../i18n/i18n';
import { describeFailure } from '../../../services/api/errors';
import { refreshHoldings } from '../../../services/api/refreshHoldings';
import type { DiscoverPurchase } from '../../../services/discover/discoverPurchase';
import { discoverService } from '../../../services/discover/discoverService';
import { isPaidOutcome } from '../../../services/discover/paymentStatus';
import { payForTickets, type TicketPaymentEnd } from '../../../services/discover/ticketPayment';
import { noteCardPrefixRejected } from '../../../services/payments/cardPrefix';
import { createPaymentSession } from '../../../services/payments/paymentSession';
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

const readVerdict = ({ hold }: HeldOrder) =>
  discoverService.getPaymentVerdict(hold.purchase.payment.paymentId);

/** Tells how the payment ended. The alerts also reach a buyer who has left the cart meanwhile. */
function conclude({ hold, showOutcome }: HeldOrder, end: TicketPaymentEnd): void {
  if (!hold.isBuyerPresent) return;
  // Also what reads as cancelled may have been paid, with its answer lost.
  void refreshHoldings('tickets');
  if (isPaidOutcome(end)) {
    hold.notePayment('paid');
    showOutcome(end);
  } else if (end === 'processing') {
    hold.notePayment('processing');
    showAppAlert(i18n.t('discover.processingTimeout'), i18n.t('discover.processingTimeoutBody'));
  } else if (end === 'refused') {
    noteCardPrefixRejected();
    showPaymentReturned();
  } else {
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

async function payHold(held: HeldOrder): Promise<void> {
  const { hold, cardRestricted } = held;
  const verdict = await readVerdict(held);
  if (verdict === 'paid') return awaitTickets(held);
  hold.requireBuyer();

  const purchase = verdict === undefined ? hold.purchase : await restartCheckout(held);
  const end = await payForTickets({
    session: sessionFor(purchase, cardRestricted),
    onReplace: async () => sessionFor(await restartCheckout(held), cardRestricted),
    onConfirming: () => held.setActivity('confirming'),
  });
  conclude(held, end);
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
      showAppAlert(i18n.t('common.error'), describeFailure(failure, ''));
    }
  });
}

/**
 * Whether the hold may be given up for another. After "still processing" only once the payment has
 * failed; else the buyer is told how it stands.
 */
export async function isFreeToChange(held: HeldOrder): Promise<boolean> {
  if (!held.hold.isProcessing) return true;
  const verdict = await readVerdict(held);
  if (verdict === 'paid') await awaitTickets(held);
  else if (verdict === undefined) conclude(held, 'processing');
  return verdict === 'refused' || verdict === 'declined';
}
