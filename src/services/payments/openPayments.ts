import { answerWithin } from '../../utils/answerWithin';
import { currentSession, isCurrentSession } from '../session/storedSession';
import { stateRegistry } from '../session/stateRegistry';
import type { PaymentSession } from './paymentSession';
import { isUnsettled, type PaymentRun, settlePayment, type Unsettled } from './settlePayment';

/**
 * This session's payments, by what they pay for: a cart, a line or a right. One without a verdict is
 * open: its money may have come in, or come in later. So its status is read before anything is
 * ordered again, and before a screen says that the time is up.
 */
interface OpenPayment {
  session: PaymentSession;
  quantity?: number;
  /** The buyer was told so. It outlasts a later sheet that is closed or fails. */
  isProcessing: boolean;
  /** A payment that came in stays known: a right can't be paid twice. */
  paid?: unknown;
  /** When the back end was last asked in vain, in milliseconds. */
  since: number;
}

const payments = new Map<string, OpenPayment>();
stateRegistry.register('OpenPayments', async () => payments.clear());

/** After this a status counts as unreadable. */
const READ_WAIT_MS = 8000;

/** What is paid for, and how the back end tells of its payment. */
export interface PaymentSubject<Verdict> {
  subject: string;
  /** One look at the status; undefined while it is pending. */
  read: (paymentId: string) => Promise<Verdict | undefined>;
  isPaid: (verdict: Verdict) => boolean;
}

interface Purchase<Verdict> extends PaymentSubject<Verdict>, Omit<PaymentRun<Verdict>, 'session'> {
  /** Another quantity is another order. */
  quantity?: number;
  /** The payment that came with tickets on hold. */
  begun?: PaymentSession;
  order: () => Promise<PaymentSession>;
  /** Asked before a sheet opens. */
  isWanted?: () => boolean;
}

export const findPayment = (subject: string): Readonly<OpenPayment> | undefined =>
  payments.get(subject);

export const forgetPayment = (subject: string): void => void payments.delete(subject);

/** Looks once at an open payment, if there is one; undefined also when its status can't be read. */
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
 * Pays through `settlePayment`, and never twice: an open payment is read first. While it is pending,
 * its own sheet opens again, as who has left a wallet app unpaid must be able to take a card.
 */
export async function payOnce<Verdict>(purchase: Purchase<Verdict>): Promise<Verdict | Unsettled> {
  const { subject, quantity, begun, isPaid, order, onReplace, isWanted = () => true } = purchase;
  const buyer = currentSession();
  const isStopped = () => !isCurrentSession(buyer) || !isWanted();
  const keep = (session: PaymentSession, state?: Partial<OpenPayment>) =>
    payments.set(subject, {
      session,
      quantity,
      isProcessing: false,
      since: Date.now(),
      ...state,
    });

  if (begun && !payments.has(subject)) keep(begun);
  const known = await readOpenPayment(purchase);
  if (known !== undefined && isPaid(known)) return known;
  if (isStopped()) return 'aborted';

  const former = payments.get(subject);
  let session = former?.session;
  if (!session || former?.quantity !== quantity) {
    session = await order();
    if (isStopped()) return 'aborted';
    // A sheet that fails may have charged the card, and lost the answer.
    keep(session);
  }

  const end = await settlePayment({
    ...purchase,
    session,
    onReplace: onReplace && (async () => (session = await onReplace())),
  });
  if (!isCurrentSession(buyer)) return end;

  const wasProcessing = payments.get(subject)?.isProcessing === true;
  if (!isUnsettled(end)) {
    if (isPaid(end)) keep(session, { paid: end });
    else payments.delete(subject);
    return end;
  }
  const isProcessing = wasProcessing || end === 'processing';
  if (end !== 'aborted') keep(session, { isProcessing });
  return isProcessing ? 'processing' : end;
}
