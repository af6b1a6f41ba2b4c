/*
 * Turns each end of an invitation's payment into an outcome: whether it counts as paid, when to
 * refetch the wallet and which alert to show. Regular ends are looked up in a table, and thrown
 * failures are sorted by their refusal code. Creating an outcome shows nothing; the caller runs
 * `tell` when the time has come.
 */
import { showAppAlert } from '../../../components/dialogs/AppAlert';
import { showCardNotEligible, showPaymentReturned } from '../../../components/payments/cardAlerts';
import { i18n } from '../../../i18n/i18n';
import type { TextKey } from '../../../i18n/textKeys';
import { describeFailure, getApiErrorBody } from '../../../services/api/errors';
import { inviteRefusalCode, type InvitePaymentEnd } from '../../../services/bookings/payForInvite';
import { formatInstant } from '../../../utils/instant';
import { asText, preferFilledText } from '../../../utils/text';

/** What follows an invitation's payment, and what to tell the guest. */
export interface InviteOutcome {
  /** When to refetch the wallet: before or after the alert is shown, or not at all. */
  refresh?: 'before' | 'after';
  /**
   * Left out unless paid; the caller reads a missing value as false.
   */
  isPaid?: true;
  tell: () => void;
}

/**
 * Returns a function, so the texts are translated when the alert is shown and not when the table
 * is built.
 */
const alert = (title: TextKey, message: TextKey) => () =>
  showAppAlert(i18n.t(title), i18n.t(message));

const paid = (message: TextKey, title: TextKey = 'rsvp.paymentReceived'): InviteOutcome => ({
  refresh: 'before',
  isPaid: true,
  tell: alert(title, message),
});

const UNPAID: InviteOutcome = {
  tell: () => showAppAlert(i18n.t('discover.paymentCancelled'), ''),
};

/**
 * The time comes from an error body and may be missing or unreadable, in which case the text
 * without a time is used.
 */
const inProgress = (reservedUntil?: unknown): InviteOutcome => ({
  refresh: 'after',
  tell() {
    const time = formatInstant(asText(reservedUntil), 'HH:mm', 'phone');
    const message =
      time === ''
        ? i18n.t('rsvp.paymentInProgressSoon')
        : i18n.t('rsvp.paymentInProgressBody', { time });
    showAppAlert(i18n.t('rsvp.paymentInProgress'), message);
  },
});

/**
 * `failed` and `manual_intervention` concern the ticket, not the money, so they count as paid.
 */
export const PAYMENT_OUTCOMES: Record<InvitePaymentEnd, InviteOutcome> = {
  issued: paid('rsvp.ticketReady'),
  delayed: paid('rsvp.ticketOnTheWay'),
  failed: paid('discover.ticketFailedBody'),
  manual_intervention: paid('discover.ticketRefundBody'),
  processing: {
    refresh: 'before',
    tell: alert('rsvp.paymentProcessing', 'rsvp.paymentProcessingBody'),
  },
  in_progress: inProgress(),
  refused: { refresh: 'before', tell: showPaymentReturned },
  declined: UNPAID,
  aborted: UNPAID,
  cancelled: UNPAID,
};

export function outcomeOfFailure(failure: unknown): InviteOutcome {
  const { message: details, reservedUntil } = getApiErrorBody(failure);
  const code = inviteRefusalCode(failure);
  switch (code) {
    case 'INVITE_ALREADY_PAID':
      return paid('rsvp.alreadyPaidBody', 'rsvp.alreadyPaid');
    case 'INVITE_PAYMENT_IN_PROGRESS':
      return inProgress(reservedUntil);
    case 'CONDITION_FAILED':
      return { tell: () => showCardNotEligible() };
  }
  // If `error` is a code, `message` may contain the text to show.
  const explanation = /^[A-Z\d_]+$/.test(code) ? preferFilledText(details) : undefined;
  // With the error `SOLD_OUT` and the message "None is left", the guest reads "None is left". If
  // the error is not such a code, `describeFailure` chooses the text.
  const message = explanation ?? describeFailure(failure, i18n.t('rsvp.paymentTryAgain'));
  return { tell: () => showAppAlert(i18n.t('rsvp.paymentCouldNotStart'), message) };
}
