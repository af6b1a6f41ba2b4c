import { answerWithin } from '../../utils/answerWithin';
import { stateRegistry } from '../session/stateRegistry';
import { currentSession, isCurrentSession } from '../session/storedSession';
import type { PaymentSession } from './paymentSession';
import { isUnsettled, type PaymentRun, settlePayment, type Unsettled } from './settlePayment';

/**
 * The payments of this session, by what they pay for: a cart, a line or a purchase right. A payment
 * without a known outcome is open: it may have been charged, or may still be. So its status is read
 * before anything is ordered again, and before a screen says that the time is up.
 */
interface OpenPayment {
  session: PaymentSession;
  quantity?: number;
  /**
   * True once the buyer was told that the payment is being processed. It stays true if a later
   * sheet is closed or fails.
   */
  isProcessing: boolean;
  /** The outcome of a successful payment. It is kept, so that a right can't be paid twice. */
  paid?: unknown;
  /** How often its sheet has failed. */
  failures: number;
  /** When the payment last became open, in milliseconds. */
  since: number;
}

const payments = new Map<string, OpenPayment>();
stateRegistry.register('OpenPayments', async () => payments.clear());

/** The time-out for reading a status. */
const READ_WAIT_MS = 8000;

/** Identifies what is paid for, and reads the status of its payment. */
export interface PaymentSubject<Verdict> {
  subject: string;
  /** Reads the status once; undefined while it is pending. */
  read: (paymentId: string) => Promise<Verdict | undefined>;
  isPaid: (verdict: Verdict) => boolean;
}

interface Purchase<Verdict> extends PaymentSubject<Verdict>, Omit<PaymentRun<Verdict>, 'session'> {
  /** A changed quantity needs a new order. */
  quantity?: number;
  /** The payment that was created when the tickets were held. */
  begun?: PaymentSession;
  order: () => Promise<PaymentSession>;
  /** Checked before a payment sheet opens, in case the buyer has left the screen. */
  isWanted?: () => boolean;
}

export const findPayment = (subject: string): Readonly<OpenPayment> | undefined =>
  payments.get(subject);

export const forgetPayment = (subject: string): void => void payments.delete(subject);

/** Keeps a successful payment with its outcome, and forgets one that has failed. */
function storeOutcome<Verdict>(
  { subject, isPaid }: PaymentSubject<Verdict>,
  payment: OpenPayment,
  outcome: Verdict,
): void {
  if (isPaid(outcome)) payment.paid = outcome;
  // After a sign-out, the subject may have a payment of the next user.
  else if (payments.get(subject) === payment) payments.delete(subject);
}

/**
 * Reads the status of an open payment once. Undefined if there is none, if it is still pending, or
 * if the status can't be read.
 */
export async function readOpenPayment<Verdict>(
  of: PaymentSubject<Verdict>,
): Promise<Verdict | undefined> {
  const payment = payments.get(of.subject);
  if (!payment) return undefined;
  const verdict = await answerWithin(of.read(payment.session.paymentId), READ_WAIT_MS);
  if (verdict === undefined) return payment.paid as Verdict | undefined;
  storeOutcome(of, payment, verdict);
  return verdict;
}

/**
 * Pays through `settlePayment`, but never twice: an open payment is read first. While it is
 * pending, the same payment's sheet opens again, so that a buyer who has left a wallet app without
 * paying can use a card instead.
 */
export async function payOnce<Verdict>(purchase: Purchase<Verdict>): Promise<Verdict | Unsettled> {
  const { subject, quantity, begun, isPaid, order, onReplace, isWanted = () => true } = purchase;
  const buyer = currentSession();
  const isStopped = () => !isCurrentSession(buyer) || !isWanted();
  const store = (session: PaymentSession): OpenPayment => {
    const stored = { session, quantity, isProcessing: false, failures: 0, since: Date.now() };
    payments.set(subject, stored);
    return stored;
  };

  if (begun && !payments.has(subject)) store(begun);
  const known = await readOpenPayment(purchase);
  if (known !== undefined && isPaid(known)) return known;
  if (isStopped()) return 'aborted';

  let payment = payments.get(subject);
  // A payment whose sheet has failed twice may never work, so a new order replaces it. Held tickets
  // are an exception, because a new order would release them.
  const isStuck = !begun && payment?.isProcessing === false && payment.failures > 1;
  if (!payment || payment.quantity !== quantity || isStuck) {
    const session = await order();
    if (isStopped()) return 'aborted';
    // Stored before the sheet opens: even if the sheet fails, the card may have been charged.
    payment = store(session);
  }

  // Stays so if the sheet throws.
  let end: Verdict | Unsettled = 'aborted';
  try {
    end = await settlePayment({
      ...purchase,
      session: payment.session,
      onReplace: onReplace && (async () => (payment = store(await onReplace())).session),
    });
  } finally {
    if (end === 'aborted') payment.failures += 1;
    // A failed sheet doesn't prolong a payment that is processing, or it might never expire.
    if (end !== 'aborted' || !payment.isProcessing) payment.since = Date.now();
  }

  if (!isUnsettled(end)) {
    storeOutcome(purchase, payment, end);
    return end;
  }
  payment.isProcessing ||= end === 'processing';
  return payment.isProcessing ? 'processing' : end;
}
