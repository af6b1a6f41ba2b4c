import { asRecord } from '../../utils/record';
import { asText, textOf } from '../../utils/text';
import { NoAnswerError } from '../api/errors';

export interface DiscoverPaymentStatus {
  /** In lower case. */
  status: string;
  /** "fail" when a card rule refused the payment. */
  conditionStatus?: string;
  /** A back end that issues tickets with the payment leaves it out. */
  ticketStatus?: unknown;
}

/** "refused": the card wasn't eligible, and the money went back. "declined": none came in. */
export type PaymentVerdict = 'paid' | 'refused' | 'declined';

const PAID_OUTCOMES = ['issued', 'delayed', 'failed', 'manual_intervention'] as const;

/** What became of the tickets of a payment that stands. */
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

/** None while the payment is pending. */
export function verdictOf({
  status,
  conditionStatus,
}: DiscoverPaymentStatus): PaymentVerdict | undefined {
  if (conditionStatus === 'fail' || status === 'refunded') return 'refused';
  if (status === 'failed' || status === 'cancelled') return 'declined';
  return ['succeeded', 'fulfilled', 'paid'].includes(status) ? 'paid' : undefined;
}
