import { useEffect } from 'react';

import { showAppAlert } from '../components/dialogs/AppAlert';
import { i18n } from '../i18n/i18n';
import { PAYMENT_OUTCOMES } from '../screens/bookings/reservation/inviteOutcomes';
import { finishLeftCart } from '../screens/discover/cart/leftCarts';
import { describeOutcome } from '../screens/topup/paymentAlerts';
import { refreshHoldings } from '../services/api/refreshHoldings';
import { isPaidOutcome } from '../services/discover/paymentStatus';
import { confirmHeldTickets } from '../services/discover/ticketPayment';
import { leftPayments, type OpenPayment, restorePayments } from '../services/payments/openPayments';
import { confirmTurn } from '../services/pricing/payForPurchaseRight';
import { personId } from '../services/session/sessionUser';
import { confirmTopUp } from '../services/topup/payForTopUp';
import { useAuthStore } from '../stores/AuthStore';

/**
 * Polls the payment. If it has succeeded, refreshes what was bought, and tells the buyer, who no
 * longer has the payment's screen. Only a turn to buy needs no alert: its screens show the purchase.
 */
async function finish(payment: OpenPayment): Promise<void> {
  const { purpose } = payment;
  switch (purpose.kind) {
    case 'turn':
      return confirmTurn(payment, purpose);
    case 'points':
    case 'upgrade': {
      const outcome = await confirmTopUp(payment);
      if (outcome === undefined) return;
      void refreshHoldings('tickets', 'vouchers', 'walletCards', 'walletHistory');
      const [title, message] = describeOutcome(outcome, purpose.kind === 'points');
      return showAppAlert(i18n.t(title), i18n.t(message));
    }
    case 'cart':
      return finishLeftCart(payment);
    case 'invitation': {
      const outcome = await confirmHeldTickets(payment);
      if (!isPaidOutcome(outcome)) return;
      void refreshHoldings('tickets');
      return PAYMENT_OUTCOMES[outcome].tell();
    }
    default:
      // A new kind doesn't compile until it has a case of its own.
      purpose satisfies never;
  }
}

/** Finishes the payments that were open when the app was closed. */
export function useUnfinishedPayments(): void {
  const visitor = personId(useAuthStore().user);
  useEffect(() => {
    if (visitor === '') return;
    void restorePayments().then(
      () => leftPayments().forEach((payment) => void finish(payment)),
      // The next payment reads them again.
      () => undefined,
    );
  }, [visitor]);
}
