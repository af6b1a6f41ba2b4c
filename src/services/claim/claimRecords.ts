import { asRecord, isRecord } from '../../utils/record';
import { firstText, textOf } from '../../utils/text';
import { numberOf } from '../api/answerFields';
import { NoAnswerError } from '../api/errors';
import type { PaymentIntent } from '../payments/paymentSession';

/** The check of a claim link's token. Only an explicit false stops the claim. */
export interface ClaimTokenCheck {
  /** False once the tickets have been claimed. */
  exists: boolean;
  is_for_current_user: boolean;
  claimable: boolean;
  /** The status of the token's ticket. */
  status: string;
  /** Set while the ticket is being transferred. */
  intended_holder_sub: string;
  reason: string;
}

export interface ClaimConfirmation {
  /** `failed` lists the bonus items that couldn't be issued with the ticket. */
  topupSummary: { failed: unknown[] };
}

/** The fee that the recipient pays for the next transfer of a ticket. */
export interface TransferFeeQuote {
  /** In major units. */
  fee: number | null;
  willChargeFee?: boolean;
  currency: string;
  /** The increase of the rate per charged transfer, in basis points (hundredths of a percent). */
  feeBps: number | null;
  /** The first transfer that is charged, counted from 1. */
  feeStartsAtTransfer: number | null;
  nextTransferIndex: number | null;
}

export interface RecipientLookup {
  /** "USER_MIXUP" means that the address conflicts with another account. */
  code: string;
  details: { message: string };
}

export interface TransferRecipient {
  firstName: string;
  lastName: string;
  email: string;
  phone?: string;
}

export interface TransferRequestResult {
  success: true;
  message: string;
  recipientEmail: string;
}

/** A ticket that somebody has sent to the user. */
export interface TransferOffer {
  ticketGuid: string;
  /** "pending" while it can be accepted; "claimed", "expired" and "withdrawn" end it. */
  status: string;
  /** A string, or a record with a name. */
  ticketTypeName: unknown;
  ticketNumber: string;
  isB2b: boolean;
  eventId: string;
  sender: { firstName: string; lastName: string };
}

export interface TransferFeePayment {
  /** False if no fee is due, so the ticket can be claimed. */
  feeRequired: boolean;
  payment?: PaymentIntent;
  fee: { amount: number | null; amountInCents: number | null; currency: string };
  orderId: string;
}

export interface TransferFeePaymentStatus {
  /** In upper case: "SUCCEEDED", "FAILED", "CANCELLED". Anything else is still pending. */
  status: string;
  isConfirmed: boolean;
}

const currencyOf = (value: unknown) => firstText(textOf(value), 'HKD');

export function readTokenCheck(answer: unknown): ClaimTokenCheck {
  const check = asRecord(answer);
  return {
    exists: check.exists !== false,
    is_for_current_user: check.is_for_current_user !== false,
    claimable: check.claimable !== false,
    status: textOf(check.status),
    intended_holder_sub: textOf(check.intended_holder_sub),
    reason: textOf(check.reason),
  };
}

export function readConfirmation(answer: unknown): ClaimConfirmation {
  const { failed } = asRecord(asRecord(answer).topupSummary);
  return { topupSummary: { failed: Array.isArray(failed) ? failed : [] } };
}

export function readFeeQuote(answer: unknown): TransferFeeQuote {
  if (!isRecord(answer) || Object.keys(answer).length === 0) throw new NoAnswerError();
  return {
    fee: numberOf(answer.fee),
    willChargeFee: typeof answer.willChargeFee === 'boolean' ? answer.willChargeFee : undefined,
    currency: currencyOf(answer.currency),
    feeBps: numberOf(answer.feeBps),
    feeStartsAtTransfer: numberOf(answer.feeStartsAtTransfer),
    nextTransferIndex: numberOf(answer.nextTransferIndex),
  };
}

export function readLookup(answer: unknown): RecipientLookup {
  const { code, details } = asRecord(answer);
  return { code: textOf(code), details: { message: textOf(asRecord(details).message) } };
}

export function readOffer(answer: unknown): TransferOffer {
  const offer = asRecord(answer);
  const { firstName, lastName } = asRecord(offer.sender);
  return {
    ticketGuid: textOf(offer.ticketGuid),
    status: textOf(offer.status),
    ticketTypeName: offer.ticketTypeName,
    ticketNumber: textOf(offer.ticketNumber),
    isB2b: offer.isB2b === true,
    eventId: textOf(offer.eventId),
    sender: { firstName: textOf(firstName), lastName: textOf(lastName) },
  };
}

export function readFeePayment(answer: unknown): TransferFeePayment {
  const { feeRequired, payment, fee, orderId } = asRecord(answer);
  const { amount, amountInCents, currency } = asRecord(fee);
  const { paymentId, paymentIntentId, clientSecret } = asRecord(payment);
  const intent = {
    paymentId: textOf(paymentId),
    paymentIntentId: textOf(paymentIntentId),
    clientSecret: textOf(clientSecret),
  };
  return {
    feeRequired: feeRequired !== false,
    payment: Object.values(intent).includes('') ? undefined : intent,
    fee: {
      amount: numberOf(amount),
      amountInCents: numberOf(amountInCents),
      currency: currencyOf(currency),
    },
    orderId: textOf(orderId),
  };
}

export function readFeePaymentStatus(answer: unknown): TransferFeePaymentStatus {
  const { status, isConfirmed } = asRecord(answer);
  return { status: textOf(status).toUpperCase(), isConfirmed: isConfirmed === true };
}
