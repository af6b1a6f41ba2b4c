import type { PaymentFlowResult } from './paymentSession';

/**
 * Rules for interpreting the result of the payment sheet. A missing result is the least certain
 * one.
 */

type Result = Partial<PaymentFlowResult> | null | undefined;

export const REDIRECT_RECONCILE_POLL_ATTEMPTS = 8;

const CLOSED = ['cancel', 'cancelled', 'canceled'];
const IN_PROGRESS = ['inprogress', 'pending'];

const hasStatus = (result: Result, ...statuses: string[]) =>
  statuses.includes(result?.status?.toLowerCase() ?? '');

const isUnknown = (result: Result) => !result || result.source === 'return_url';

export const wasClosedByBuyer = (result: Result): boolean =>
  !isUnknown(result) && hasStatus(result, ...CLOSED);

/**
 * Whether to read the payment's status from the back end. This includes a closed sheet, since the
 * buyer may have paid in a wallet app first.
 */
export const shouldReconcilePaymentWithBackend = (result: Result): boolean =>
  !(result?.source === 'fake_form' && hasStatus(result, 'cancel')) &&
  !hasStatus(result, 'failure', 'failed');

export const shouldUseShortReconcilePoll = (result: Result): boolean =>
  isUnknown(result) || hasStatus(result, ...CLOSED, ...IN_PROGRESS);

/**
 * If the poll ends without an outcome: whether the payment counts as still processing (true) or as
 * cancelled.
 */
export const shouldPreferProcessingTimeoutOnPollMiss = (result: Result): boolean =>
  isUnknown(result) || hasStatus(result, 'success', ...IN_PROGRESS);
