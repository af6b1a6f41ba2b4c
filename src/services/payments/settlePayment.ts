import { waitAtMost } from '../../utils/answerWithin';
import { poll, type PollOptions } from '../api/poll';
import { presentEntirePaymentFlow } from './paymentFlow';
import type { PaymentFlowResult, PaymentSession } from './paymentSession';
import {
  REDIRECT_RECONCILE_POLL_ATTEMPTS,
  shouldPreferProcessingTimeoutOnPollMiss,
  shouldReconcilePaymentWithBackend,
  shouldUseShortReconcilePoll,
} from './reconcilePolicy';
import { presentTestCard, takeReplacementCard } from './testPayments';

export const PAYMENT_POLL_PAUSE_MS = 2000;

/** The time-out for reading whether something was paid. */
export const READ_WAIT_MS = 8000;

/**
 * A payment of which the back end has given no verdict:
 * - "aborted": the sheet failed or the test form was closed, so the back end wasn't asked for one
 * - "processing": the poll ran out, and the money may well be on its way
 * - "cancelled": the poll ran out after the buyer had closed the sheet
 */
const UNSETTLED = ['aborted', 'processing', 'cancelled'] as const;
export type Unsettled = (typeof UNSETTLED)[number];

export const isUnsettled = (end: unknown): end is Unsettled => UNSETTLED.includes(end as Unsettled);

export interface PaymentRun<Verdict> {
  session: PaymentSession;
  /**
   * Polls the status until the outcome is known; undefined when the attempts run out. Without
   * `maxAttempts` it uses its default number.
   */
  poll: (paymentId: string, maxAttempts: number | undefined) => Promise<Verdict | undefined>;
  /** Called with the sheet's result, just before the status is read. */
  onSheetEnded?: (result: PaymentFlowResult | undefined) => void;
  /**
   * Creates a new order for a second test card. Without it, the flow waits for the outcome of the
   * first card.
   */
  onReplace?: () => Promise<PaymentSession>;
}

async function presentReplacement(
  session: PaymentSession,
  cardNumber: string | null,
): Promise<PaymentFlowResult | undefined> {
  if (cardNumber === null) return presentEntirePaymentFlow(session);
  await presentTestCard(session.paymentId, { cardNumber });
  return { status: 'success', source: 'fake_form' };
}

/**
 * Used by all payments: opens the payment sheet or the test form, then reads the outcome from the
 * back end.
 */
export async function settlePayment<Verdict>(
  run: PaymentRun<Verdict>,
): Promise<Verdict | Unsettled> {
  let { session } = run;
  let result = await presentEntirePaymentFlow(session);

  if (result?.source === 'fake_form' && result.status === 'replace') {
    const cardNumber = takeReplacementCard();
    if (run.onReplace) {
      session = await run.onReplace();
      result = await presentReplacement(session, cardNumber);
    }
  }
  if (!shouldReconcilePaymentWithBackend(result)) return 'aborted';

  run.onSheetEnded?.(result);
  const isShort = shouldUseShortReconcilePoll(result);
  const verdict = await run.poll(
    session.paymentId,
    isShort ? REDIRECT_RECONCILE_POLL_ATTEMPTS : undefined,
  );
  return verdict ?? (shouldPreferProcessingTimeoutOnPollMiss(result) ? 'processing' : 'cancelled');
}

interface PaymentPollOptions {
  pauseMs?: number;
  pauseAfterLast?: boolean;
  onError?: PollOptions['onError'];
}

/**
 * Polls a payment's status with the interval that all flows share. Most buyers can't leave
 * meanwhile, so the poll ends early if the reads take more than a second on average, as on a
 * network that swallows them.
 */
export function pollPayment<Verdict>(
  read: () => Promise<Verdict | undefined>,
  attempts: number,
  { pauseMs = PAYMENT_POLL_PAUSE_MS, pauseAfterLast = true, onError }: PaymentPollOptions = {},
): Promise<Verdict | undefined> {
  /** Reads and pauses, as the timers count them. While the phone sleeps, only the clock runs on. */
  let elapsedMs = 0;
  async function readOnce() {
    const start = Date.now();
    try {
      return await waitAtMost(read(), READ_WAIT_MS);
    } finally {
      elapsedMs += Math.min(Date.now() - start, READ_WAIT_MS) + pauseMs;
    }
  }
  return poll(readOnce, {
    attempts,
    deadlineMs: attempts * (pauseMs + 1000) + pauseMs,
    pauseMs,
    pauseAfterLast,
    onError,
    now: () => elapsedMs,
  });
}
