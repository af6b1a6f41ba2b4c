import type { PaymentFlowResult } from './paymentSession';

/** What to make of the way in which the sheet ended. No result at all is the most uncertain one. */

type Result = Partial<PaymentFlowResult> | null | undefined;

export const REDIRECT_RECONCILE_POLL_ATTEMPTS = 8;

const CLOSED = ['cancel', 'cancelled', 'canceled'];
const UNDER_WAY = ['inprogress', 'pending'];

const says = (result: Result, ...statuses: string[]) =>
  statuses.includes(result?.status?.toLowerCase() ?? '');

const isUnknown = (result: Result) => !result || result.source === 'return_url';

export const wasClosedByBuyer = (result: Result): boolean =>
  !isUnknown(result) && says(result, ...CLOSED);

/** Also after a closed sheet: the buyer may have paid in a wallet app before closing it. */
export const shouldReconcilePaymentWithBackend = (result: Result): boolean =>
  !(result?.source === 'fake_form' && says(result, 'cancel')) && !says(result, 'failure', 'failed');

export const shouldUseShortReconcilePoll = (result: Result): boolean =>
  isUnknown(result) || says(result, ...CLOSED, ...UNDER_WAY);

/** Whether a poll that runs out means "still processing"; else it means "cancelled". */
export const shouldPreferProcessingTimeoutOnPollMiss = (result: Result): boolean =>
  isUnknown(result) || says(result, 'success', ...UNDER_WAY);
