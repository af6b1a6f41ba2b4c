import { answerWithin } from '../../utils/answerWithin';
import { currentSession, isCurrentSession } from '../session/storedSession';
import { stateRegistry } from '../session/stateRegistry';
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
  /** When the payment was last found without an outcome, in milliseconds. */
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

/**
 * Reads the status of an open payment once. Undefined if there is none, if it is still pending, or
 * if the status can't be read.
 */
export async function readOpenPayment<Verdict>({
  subject,
  read,
  isPaid,
}: PaymentSubject<Verdict>): Promise<Verdict | undefined> {
  const open = payments.get(subject);
  if (!open) return undefined;
  const verdict = await answerWithin(read(open.session.paymentId), READ_WAIT_MS);
  if (verdict === undefined) return open.paid as Verdict | undefined;
  if (isPaid(verdict)) open.paid = verdict;
  else if (payments.get(subject) === open) payments.delete(subject);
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
  const storePayment = (session: PaymentSession, state?: Partial<OpenPayment>) =>
    payments.set(subject, {
      session,
      quantity,
      isProcessing: false,
      since: Date.now(),
      ...state,
    });

  if (begun && !payments.has(subject)) storePayment(begun);
  const known = await readOpenPayment(purchase);
  if (known !== undefined && isPaid(known)) return known;
  if (isStopped()) return 'aborted';

  const former = payments.get(subject);
  let session = former?.session;
  if (!session || former?.quantity !== quantity) {
    session = await order();
    if (isStopped()) return 'aborted';
    // Stored before the sheet opens: even if the sheet fails, the card may have been charged.
    storePayment(session);
  }

  let end: Verdict | Unsettled = 'aborted';
  try {
    end = await settlePayment({
      ...purchase,
      session,
      onReplace: onReplace && (async () => (session = await onReplace())),
    });
  } finally {
    // A payment whose sheet has failed twice can't be completed, so the next try is a new order.
    const hasFailedAgain = end === 'aborted' && session === former?.session && !begun;
    if (hasFailedAgain && !former.isProcessing) payments.delete(subject);
  }
  if (!isCurrentSession(buyer)) return end;

  const wasProcessing = payments.get(subject)?.isProcessing === true;
  if (!isUnsettled(end)) {
    if (isPaid(end)) storePayment(session, { paid: end });
    else payments.delete(subject);
    return end;
  }
  const isProcessing = wasProcessing || end === 'processing';
  if (end !== 'aborted') storePayment(session, { isProcessing });
  return isProcessing ? 'processing' : end;
}
