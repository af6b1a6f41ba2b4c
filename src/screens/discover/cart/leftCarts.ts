import { showAppAlert } from '../../../components/dialogs/AppAlert';
import { i18n } from '../../../i18n/i18n';
import { refreshHoldings } from '../../../services/api/refreshHoldings';
import type { CartLine } from '../../../services/discover/discoverPurchase';
import { discoverService } from '../../../services/discover/discoverService';
import { isPaidOutcome } from '../../../services/discover/paymentStatus';
import { confirmHeldTickets, ticketPayment } from '../../../services/discover/ticketPayment';
import {
  findPayment,
  leftPayments,
  type OpenPayment,
  readOpenPayment,
  restorePayments,
  SAME_PURCHASE_MS,
} from '../../../services/payments/openPayments';
import { OUTCOMES } from '../outcomes';

const watchers = new Set<(ticketTypeIds: string[]) => void>();

/** Calls back when tickets were paid. Returns the unsubscribe function. */
export function watchPaidTickets(report: (ticketTypeIds: string[]) => void): () => void {
  watchers.add(report);
  return () => void watchers.delete(report);
}

/** Takes tickets out of the selection, which would otherwise invite to buy them again. */
export function reportPaidTickets(ticketTypeIds: string[]): void {
  for (const report of watchers) report(ticketTypeIds);
}

const ticketTypesOf = ({ purpose }: OpenPayment): string[] =>
  purpose.kind === 'cart' ? purpose.ticketTypeIds : [];

/**
 * Polls the payment of a cart that no screen shows. If it has succeeded, tells the buyer, and takes
 * the tickets out of the selection.
 */
export async function finishLeftCart(payment: OpenPayment): Promise<void> {
  const outcome = await confirmHeldTickets(payment);
  if (!isPaidOutcome(outcome)) return;
  void refreshHoldings('tickets');
  showAppAlert(i18n.t(OUTCOMES[outcome].title), i18n.t(OUTCOMES[outcome].text));
  reportPaidTickets(ticketTypesOf(payment));
}

/**
 * Whether the tickets may be held. If tickets of the same type were paid in a cart that was left, or
 * may have been, tells the buyer instead.
 */
export async function isNewPurchase(cart: CartLine[]): Promise<boolean> {
  await restorePayments();
  const wanted = cart.map(({ ticketTypeId }) => ticketTypeId);
  for (const payment of leftPayments()) {
    if (!ticketTypesOf(payment).some((id) => wanted.includes(id))) continue;
    const of = ticketPayment(payment.subject);
    const status = await readOpenPayment(of);
    if (status !== undefined && of.isPaid(status)) await finishLeftCart(payment);
    // It has failed, or its sheet has never opened.
    if (findPayment(payment.subject) === undefined) continue;
    // The buyer has just been told.
    if (payment.leftAt === undefined) return false;
    // The hold of an unpaid cart could refuse its own buyer the last tickets.
    const { purpose } = payment;
    if (status === undefined && purpose.kind === 'cart') {
      await discoverService.cancelPurchase(purpose.holdId);
    }
    if (status !== 'processing' || Date.now() - payment.leftAt > SAME_PURCHASE_MS) continue;
    void finishLeftCart(payment);
    showAppAlert(i18n.t('discover.processingTimeout'), i18n.t('discover.processingTimeoutBody'));
    return false;
  }
  return true;
}
