import { showAppAlert } from '../../../components/dialogs/AppAlert';
import { showCardNotEligible, showPaymentReturned } from '../../../components/payments/cardAlerts';
import { i18n } from '../../../i18n/i18n';
import type { TextKey } from '../../../i18n/textKeys';
import { describeFailure, getApiErrorBody } from '../../../services/api/errors';
import type { TicketPaymentEnd } from '../../../services/discover/ticketPayment';
import { formatInstant } from '../../../utils/instant';
import { asText, preferFilledText } from '../../../utils/text';

/** The outcome of an invitation's payment: what to do next, and what to tell the guest. */
export interface InviteOutcome {
  /** `keep` reuses the idempotency key for the next try; `release` also gives up the tickets. */
  order: 'keep' | 'drop' | 'release';
  /** When to refetch the wallet: before or after the alert is shown, or not at all. */
  refresh?: 'before' | 'after';
  isPaid?: true;
  tell: () => void;
}

const alert = (title: TextKey, message: TextKey) => () =>
  showAppAlert(i18n.t(title), i18n.t(message));

const paid = (message: TextKey, title: TextKey = 'rsvp.paymentReceived'): InviteOutcome => ({
  order: 'drop',
  refresh: 'before',
  isPaid: true,
  tell: alert(title, message),
});

const UNPAID: InviteOutcome = {
  order: 'release',
  tell: () => showAppAlert(i18n.t('discover.paymentCancelled'), ''),
};

export const PAYMENT_OUTCOMES: Record<TicketPaymentEnd, InviteOutcome> = {
  issued: paid('rsvp.ticketReady'),
  delayed: paid('rsvp.ticketOnTheWay'),
  failed: paid('discover.ticketFailedBody'),
  manual_intervention: paid('discover.ticketRefundBody'),
  processing: {
    order: 'keep',
    refresh: 'before',
    tell: alert('rsvp.paymentProcessing', 'rsvp.paymentProcessingBody'),
  },
  refused: { order: 'release', refresh: 'before', tell: showPaymentReturned },
  declined: UNPAID,
  aborted: UNPAID,
  cancelled: UNPAID,
};

function tellInProgress(reservedUntil: unknown): void {
  const time = formatInstant(asText(reservedUntil), 'HH:mm', 'phone');
  showAppAlert(
    i18n.t('rsvp.paymentInProgress'),
    time === ''
      ? i18n.t('rsvp.paymentInProgressSoon')
      : i18n.t('rsvp.paymentInProgressBody', { time }),
  );
}

export function outcomeOfFailure(failure: unknown): InviteOutcome {
  const body = getApiErrorBody(failure);
  const code = asText(body.error) ?? asText(body.code) ?? '';
  switch (code) {
    case 'INVITE_ALREADY_PAID':
      return paid('rsvp.alreadyPaidBody', 'rsvp.alreadyPaid');
    case 'INVITE_PAYMENT_IN_PROGRESS':
      return { order: 'keep', refresh: 'after', tell: () => tellInProgress(body.reservedUntil) };
    case 'CONDITION_FAILED':
      return { order: 'drop', tell: () => showCardNotEligible() };
  }
  // If `error` is a code, `message` may contain the text to show.
  const explanation = /^[A-Z\d_]+$/.test(code) ? preferFilledText(body.message) : undefined;
  const message = explanation ?? describeFailure(failure, i18n.t('rsvp.paymentTryAgain'));
  return { order: 'keep', tell: () => showAppAlert(i18n.t('rsvp.paymentCouldNotStart'), message) };
}
