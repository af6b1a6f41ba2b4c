import { answerWithin } from '../../utils/answerWithin';
import { stateRegistry } from '../session/stateRegistry';
import { currentSession, isCurrentSession } from '../session/storedSession';
import type { ConditionInputs } from './cardPrefix';
import type { PaymentSession } from './paymentSession';
import { isUnsettled, type PaymentRun, settlePayment, type Unsettled } from './settlePayment';

/**
 * Card payments, by what they pay for: a cart, a line or a purchase right. From the moment its
 * sheet opens, a payment without a verdict is open: it may have been charged, or may still be.
 *
 * A new order, and a failure that is told, each need a status that was read since the last sheet.
 */
interface OpenPayment {
  session: PaymentSession;
  terms?: OrderTerms;
  /**
   * True once a poll has run out without a verdict: the money may well be on its way. It stays true
   * if a later sheet is closed or fails.
   */
  isProcessing: boolean;
  /** Whether the status has been read since the last sheet. */
  isRead: boolean;
  /** The outcome of a successful payment. It is kept, so that a right can't be paid twice. */
  paid?: unknown;
  /** How often its sheet has failed. */
  failures: number;
  /** When its last sheet opened or ended, in milliseconds. */
  since: number;
}

/** What the back end was told with the order. A change needs a new one. */
interface OrderTerms {
  quantity?: number;
  conditionInputs?: ConditionInputs;
}

const payments = new Map<string, OpenPayment>();
stateRegistry.register('OpenPayments', async () => payments.clear());

/** The time-out for reading a status. */
const READ_WAIT_MS = 8000;

/** Identifies what is paid for, and reads the status of its payment. */
export interface PaymentSubject<Verdict> {
  subject: string;
  /** Reads the status once; undefined while it is pending. Rejects if it can't be read. */
  read: (paymentId: string) => Promise<Verdict | undefined>;
  isPaid: (status: Verdict | 'processing') => boolean;
}

export interface Purchase<Verdict>
  extends PaymentSubject<Verdict>, Omit<PaymentRun<Verdict>, 'session'> {
  terms?: OrderTerms;
  /** The payment that was created when the tickets were held. A new order would release them. */
  begun?: PaymentSession;
  order: () => Promise<PaymentSession>;
  /** True if the back end ends a payment that is on its way when the same thing is ordered again. */
  endsFormer?: boolean;
  /** Checked before a payment sheet opens, in case the buyer has left the screen. */
  isWanted?: () => boolean;
}

export const findPayment = (subject: string): Readonly<OpenPayment> | undefined =>
  payments.get(subject);

export const forgetPayment = (subject: string): void => void payments.delete(subject);

/** Keeps a successful payment with its outcome, and forgets one that has failed. */
function conclude<Verdict>(
  { subject, isPaid }: PaymentSubject<Verdict>,
  payment: OpenPayment,
  verdict: Verdict,
): Verdict {
  if (isPaid(verdict)) payment.paid = verdict;
  // After a sign-out, the subject may have a payment of the next user.
  else if (payments.get(subject) === payment) payments.delete(subject);
  return verdict;
}

/**
 * Reads the status of a payment once. Without a verdict the result is "processing" if the status
 * can't be read or the money may be on its way, and otherwise undefined, as without a payment.
 */
export async function readOpenPayment<Verdict>(
  of: PaymentSubject<Verdict>,
): Promise<Verdict | 'processing' | undefined> {
  const payment = payments.get(of.subject);
  if (!payment) return undefined;
  const reading = of.read(payment.session.paymentId).then((verdict) => ({ verdict }));
  const answer = await answerWithin(reading, READ_WAIT_MS);
  payment.isRead = answer !== undefined;
  if (answer?.verdict !== undefined) return conclude(of, payment, answer.verdict);
  if (payment.paid !== undefined) return payment.paid as Verdict;
  return payment.isRead && !payment.isProcessing ? undefined : 'processing';
}

/**
 * Pays, but never twice. An open payment is read first, and while it is pending, its sheet opens
 * again: a buyer who has left a wallet app without paying can then use a card instead.
 *
 * Returns "processing" if nobody can say yet whether the buyer was charged. Rejects if no payment
 * could be created, or if the sheet failed and nothing was charged.
 */
export async function payOnce<Verdict>(purchase: Purchase<Verdict>): Promise<Verdict | Unsettled> {
  const { subject, terms, begun, onReplace, isWanted = () => true } = purchase;
  const buyer = currentSession();
  const isStopped = () => !isCurrentSession(buyer) || !isWanted();
  const open = (session: PaymentSession): OpenPayment => {
    const state = { isProcessing: false, isRead: false, failures: 0, since: Date.now() };
    const payment = { session, terms, ...state };
    payments.set(subject, payment);
    return payment;
  };

  if (begun && !payments.has(subject)) open(begun);
  const known = await readOpenPayment(purchase);
  if (known !== undefined && purchase.isPaid(known)) return known;
  if (isStopped()) return 'aborted';

  let payment = payments.get(subject);
  const isOther = JSON.stringify(payment?.terms) !== JSON.stringify(terms);
  // A payment whose sheet has failed twice may never work.
  const isUnfit = isOther || (!begun && payment !== undefined && payment.failures > 1);
  const isReplaceable = payment?.isRead && (!payment.isProcessing || purchase.endsFormer);
  if (!payment || (isUnfit && isReplaceable)) {
    const session = await purchase.order();
    if (isStopped()) return 'aborted';
    payment = open(session);
  } else if (isOther) {
    return 'processing';
  }

  let end: Verdict | Unsettled = 'aborted';
  let failure: unknown;
  try {
    payment.isRead = false;
    end = await settlePayment({
      ...purchase,
      session: payment.session,
      onReplace: onReplace && (async () => (payment = open(await onReplace())).session),
    });
  } catch (error) {
    failure = error;
  }
  payment.since = Date.now();
  if (!isUnsettled(end)) return conclude(purchase, payment, end);
  if (end === 'aborted') payment.failures += 1;
  if (end === 'processing') payment.isProcessing = true;

  const status = isCurrentSession(buyer) ? await readOpenPayment(purchase) : undefined;
  if (status === undefined && failure !== undefined) throw failure;
  return status ?? end;
}
