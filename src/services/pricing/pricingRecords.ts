import { asRecord, isRecord, type UnknownRecord } from '../../utils/record';
import { asText, textOf } from '../../utils/text';
import { numberOf } from '../api/answerFields';
import { NoAnswerError } from '../api/errors';
import { type PaymentIntent, readPaymentIntent } from '../payments/paymentSession';

/**
 * The records of name-your-price sessions, with the back end's field names. Amounts are in major
 * units.
 */

/** The known values. The back end can send others too. */
type OneOf<Known extends string> = Known | (string & {});

export type PricingSessionStatus = OneOf<
  'draft' | 'collecting' | 'calculating' | 'purchasing' | 'closed' | 'cancelled'
>;

export type PurchaseRightStatus = OneOf<
  'notified' | 'active' | 'link_sent' | 'waiting' | 'paid' | 'completed' | 'expired' | 'forfeited'
>;

export type PricingUserState =
  | 'your_turn'
  | 'late_entry'
  | 'can_submit'
  | 'waiting'
  | 'submitted'
  | 'purchased'
  | 'expired'
  | 'missed_window'
  | 'closed'
  | 'cancelled';

/** The number of tickets in a session, and its terms of sale. */
export interface PricingStock {
  allocated_quantity?: number;
  sold_count?: number;
  reserved_count?: number;
  max_per_user?: number;
  payment_window_minutes?: number;
}

export interface PricingSession extends PricingStock {
  status?: PricingSessionStatus;
  /** "voucher" if holders of a voucher can take part, else invited users. */
  eligibility_mode?: string;
  submission_opens_at?: string;
  submission_closes_at?: string;
  currency?: string;
  /** The lowest price that can be submitted. */
  face_value?: number;
  calculated_avg_price?: number;
  /** 0.05 is 5 %. */
  handling_fee_rate?: number;
  ticket_type_id?: string;
  ticket_type_name?: string;
  ticket_short_name?: string;
  event_id?: string;
  event?: { name?: string; image_url?: string };
}

export interface PricingInvitationRecord {
  id?: string;
  user_id?: string;
  email?: string;
}

export interface PricingSubmission {
  submitted_price?: number;
}

/** Positions in the queue, from 1. */
interface QueuePlace {
  live_position?: number;
  /** The original position. */
  queue_position?: number;
}

export interface PricingPurchaseRight extends QueuePlace {
  id?: string;
  status?: PurchaseRightStatus;
  /** Missing if the user joined the queue without submitting a price. */
  submission_id?: string;
  final_market_price?: number;
  max_quantity?: number;
  /** The time until which the user can buy. */
  grace_expires_at?: string;
  queue_ahead?: number;
  is_next?: boolean;
  session?: PricingStock;
}

export interface PricingSessionDetails {
  session?: PricingSession;
  invitation?: PricingInvitationRecord;
  hasSubmitted: boolean;
  submission?: PricingSubmission;
  purchaseRight?: PricingPurchaseRight;
}

export interface EligiblePricingSession extends QueuePlace {
  session_id: string;
  user_state: OneOf<PricingUserState>;
  event_id?: string;
  ticket_type_id?: string;
  currency?: string;
  status?: PricingSessionStatus;
  eligibility_mode?: string;
  submission_opens_at?: string;
  eligibility_voucher_template_ids?: string[];
}

export interface PricingAvailability {
  available?: number;
}

export interface PricingInvitationHint {
  masked_email?: string;
}

export interface PurchaseRightPayment {
  payment: PaymentIntent;
  pricing: { currency: string; amount: number; orderId: string };
}

export interface PurchaseRightPaymentStatus {
  payment: { status?: OneOf<'succeeded' | 'failed' | 'cancelled'> };
  status?: OneOf<'fulfilled'>;
}

/** Makes a reader for fields that can be strings or numbers. Any other value counts as missing. */
const fieldReader =
  <Value>(read: (value: unknown) => Value | undefined) =>
  <Name extends string>(record: unknown, ...names: Name[]) =>
    Object.fromEntries(names.map((name) => [name, read(asRecord(record)[name])])) as Partial<
      Record<Name, Value>
    >;
const texts = fieldReader((value) => asText(textOf(value)));
const numbers = fieldReader((value) => numberOf(value) ?? undefined);

const optional = <T>(value: unknown, read: (record: UnknownRecord) => T) =>
  isRecord(value) ? read(value) : undefined;

const readStock = (raw: unknown): PricingStock =>
  numbers(
    raw,
    'allocated_quantity',
    'sold_count',
    'reserved_count',
    'max_per_user',
    'payment_window_minutes',
  );

const readSession = (raw: UnknownRecord): PricingSession => ({
  ...readStock(raw),
  ...texts(raw, 'status', 'eligibility_mode', 'submission_opens_at', 'submission_closes_at'),
  ...texts(raw, 'currency', 'ticket_type_id', 'ticket_type_name', 'ticket_short_name', 'event_id'),
  ...numbers(raw, 'face_value', 'calculated_avg_price', 'handling_fee_rate'),
  event: texts(raw.event, 'name', 'image_url'),
});

export const readInvitation = (raw: unknown): PricingInvitationRecord =>
  texts(raw, 'id', 'user_id', 'email');

export const readSubmission = (raw: unknown): PricingSubmission => numbers(raw, 'submitted_price');

export const readSessionAvailability = (raw: unknown): PricingAvailability =>
  numbers(raw, 'available');

export const readHint = (raw: unknown): PricingInvitationHint => texts(raw, 'masked_email');

export const readPurchaseRight = (raw: UnknownRecord): PricingPurchaseRight => ({
  ...texts(raw, 'id', 'status', 'submission_id', 'grace_expires_at'),
  ...numbers(raw, 'final_market_price', 'max_quantity'),
  ...numbers(raw, 'live_position', 'queue_position', 'queue_ahead'),
  is_next: typeof raw.is_next === 'boolean' ? raw.is_next : undefined,
  session: readStock(raw.session),
});

export const readSessionDetails = (raw: UnknownRecord): PricingSessionDetails => ({
  session: optional(raw.session, readSession),
  invitation: optional(raw.invitation, readInvitation),
  hasSubmitted: raw.hasSubmitted === true,
  submission: optional(raw.submission, readSubmission),
  purchaseRight: optional(raw.purchaseRight, readPurchaseRight),
});

export function readEligibleSession(raw: UnknownRecord): EligiblePricingSession {
  const templateIds = raw.eligibility_voucher_template_ids;
  return {
    session_id: textOf(raw.session_id),
    user_state: textOf(raw.user_state),
    ...texts(raw, 'event_id', 'ticket_type_id', 'currency'),
    ...texts(raw, 'status', 'eligibility_mode', 'submission_opens_at'),
    ...numbers(raw, 'live_position', 'queue_position'),
    eligibility_voucher_template_ids: Array.isArray(templateIds) ? templateIds.map(textOf) : [],
  };
}

/** Without an amount, the order can't be paid, so it fails like a missing answer. */
export function readPayment({ payment, pricing }: UnknownRecord): PurchaseRightPayment {
  const { amount } = numbers(pricing, 'amount');
  const { currency = 'HKD', orderId = '' } = texts(pricing, 'currency', 'orderId');
  if (amount === undefined) throw new NoAnswerError();
  return { payment: readPaymentIntent(payment), pricing: { currency, amount, orderId } };
}

export const readPurchaseRightPaymentStatus = (raw: unknown): PurchaseRightPaymentStatus => ({
  ...texts(raw, 'status'),
  payment: texts(asRecord(raw).payment, 'status'),
});
