import { showAppAlert } from '../../../components/dialogs/AppAlert';
import { i18n } from '../../../i18n/i18n';
import { refreshHoldings } from '../../../services/api/refreshHoldings';
import type { CartLine } from '../../../services/discover/discoverPurchase';
import { isPaidOutcome, type PaidOutcome } from '../../../services/discover/paymentStatus';
import { confirmHeldTickets, ticketPayment } from '../../../services/discover/ticketPayment';
import {
  leftPayments,
  type OpenPayment,
  readOpenPayment,
  restorePayments,
} from '../../../services/payments/openPayments';
import { OUTCOMES } from '../outcomes';

const watchers = new Set<(ticketTypeIds: string[]) => void>();

/** Reports tickets that were paid after their cart was left. Returns the unsubscribe function. */
export function watchPaidTickets(report: (ticketTypeIds: string[]) => void): () => void {
  watchers.add(report);
  return () => void watchers.delete(report);
}

const ticketTypesOf = ({ purpose }: OpenPayment): string[] =>
  purpose.kind === 'cart' ? purpose.ticketTypeIds : [];

/**
 * Tells a buyer who is no longer in the cart, and takes the tickets out of the selection. Only once,
 * since the cart's own poll may still run. Until then, the same tickets can't be held again.
 */
export function tellPaidTickets(outcome: PaidOutcome, payment: OpenPayment): void {
  if (payment.leftAt === undefined) return;
  payment.leftAt = undefined;
  showAppAlert(i18n.t(OUTCOMES[outcome].title), i18n.t(OUTCOMES[outcome].text));
  for (const report of watchers) report(ticketTypesOf(payment));
}

/** Polls the payment of a cart that no screen shows. If it has succeeded, tells the buyer, once. */
export async function finishLeftCart(payment: OpenPayment): Promise<void> {
  const outcome = await confirmHeldTickets(payment);
  if (!isPaidOutcome(outcome)) return;
  void refreshHoldings('tickets');
  tellPaidTickets(outcome, payment);
}

/**
 * Whether the tickets may be held. If tickets of the same type may have been paid in a cart that was
 * left, tells the buyer instead. Other tickets are a new purchase.
 */
export async function isNewPurchase(cart: CartLine[]): Promise<boolean> {
  await restorePayments();
  for (const payment of leftPayments()) {
    const paidFor = ticketTypesOf(payment);
    if (!cart.some(({ ticketTypeId }) => paidFor.includes(ticketTypeId))) continue;
    const of = ticketPayment(payment.subject);
    const status = await readOpenPayment(of);
    if (status === undefined || !(status === 'processing' || of.isPaid(status))) continue;
    const told = finishLeftCart(payment);
    // Checkout stays busy while the tickets of a paid cart are being issued.
    if (of.isPaid(status)) await told;
    else
      showAppAlert(i18n.t('discover.processingTimeout'), i18n.t('discover.processingTimeoutBody'));
    return false;
  }
  return true;
}
