import { asRecord } from '../../utils/record';
import { asText, textOf } from '../../utils/text';
import { NoAnswerError } from '../api/errors';

export interface DiscoverPaymentStatus {
  /** The payment's status, in lower case. */
  status: string;
  /** "fail" if a card rule has refused the payment. */
  conditionStatus?: string;
  /** Missing if the back end issues the tickets together with the payment. */
  ticketStatus?: unknown;
}

/**
 * "refused": a card rule wasn't met, and the money was refunded. "declined": nothing was charged.
 */
export type PaymentVerdict = 'paid' | 'refused' | 'declined';

const PAID_OUTCOMES = ['issued', 'delayed', 'failed', 'manual_intervention'] as const;

/** The result of issuing the tickets of a successful payment. */
export type PaidOutcome = (typeof PAID_OUTCOMES)[number];
export type TicketOutcome = PaidOutcome | 'refused';

export const isPaidOutcome = (value: unknown): value is PaidOutcome =>
  PAID_OUTCOMES.includes(value as PaidOutcome);

export function readPaymentStatus(payload: unknown): DiscoverPaymentStatus {
  const { status, conditionStatus, ticketStatus } = asRecord(payload);
  if (textOf(status) === '' && conditionStatus !== 'fail') throw new NoAnswerError();
  return {
    status: textOf(status).toLowerCase(),
    conditionStatus: asText(conditionStatus),
    ticketStatus,
  };
}

/** Undefined while the payment is pending. */
export function verdictOf({
  status,
  conditionStatus,
}: DiscoverPaymentStatus): PaymentVerdict | undefined {
  if (conditionStatus === 'fail' || status === 'refunded') return 'refused';
  if (status === 'failed' || status === 'cancelled') return 'declined';
  return ['succeeded', 'fulfilled', 'paid'].includes(status) ? 'paid' : undefined;
}
