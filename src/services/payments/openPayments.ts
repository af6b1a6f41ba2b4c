import { onlineManager } from '@tanstack/react-query';

import { STORAGE_KEYS } from '../../config/storageKeys';
import { answerWithin } from '../../utils/answerWithin';
import { isRecord, type UnknownRecord } from '../../utils/record';
import { NoAnswerError } from '../api/errors';
import { stateRegistry } from '../session/stateRegistry';
import { currentSession, isCurrentSession } from '../session/storedSession';
import type { ConditionInputs } from './cardPrefix';
import type { PaymentSession } from './paymentSession';
import {
  REDIRECT_RECONCILE_POLL_ATTEMPTS,
  shouldPreferProcessingTimeoutOnPollMiss,
} from './reconcilePolicy';
import {
  isUnsettled,
  type PaymentRun,
  READ_WAIT_MS,
  settlePayment,
  type Unsettled,
} from './settlePayment';
import { readStoredPayments, storePayments } from './storedPayments';

/**
 * Card payments, by what they pay for: a cart, a line, an invitation or a purchase right. From the
 * moment its sheet opens, a payment without a verdict is open: it may have been charged, or may
 * still be.
 *
 * A new order, and a failure that is told, each need a status that was read since the last sheet.
 */
export interface OpenPayment {
  subject: string;
  purpose: PaymentPurpose;
  session: PaymentSession;
  terms?: OrderTerms;
  /**
   * True once a sheet has ended in a way that may have charged the buyer. It stays true if a later
   * sheet is closed or fails.
   */
  isProcessing: boolean;
  /** False if the buyer may have paid since the status was last read. */
  isRead: boolean;
  /** The outcome of a successful payment. It is kept, so that a right can't be paid twice. */
  paid?: unknown;
  /** How often its sheet has failed. */
  failures: number;
  /** In milliseconds. After this time, the same order counts as a new purchase. */
  endsAt?: number;
  /**
   * Since when no screen shows the payment: since its cart was left, or since the first restart of
   * the app. It ends when a screen asks for the payment, or when the buyer is told of its success.
   */
  leftAt?: number;
}

/** What the next start of the app needs to know, to ask for the payment and to report it. */
export type PaymentPurpose =
  | { kind: 'points' | 'upgrade' }
  | { kind: 'cart'; ticketTypeIds: string[]; holdId: string }
  | { kind: 'invitation'; holdId?: string }
  | { kind: 'turn'; sessionId: string; purchaseRightId: string };

/** What the back end was told with the order. A change needs a new one. */
interface OrderTerms {
  quantity?: number;
  conditionInputs?: ConditionInputs;
}

export interface PaymentStatus<Verdict> extends Pick<PaymentRun<Verdict>, 'poll'> {
  /** Reads the status once; undefined while it is pending. Rejects if it can't be read. */
  read: (paymentId: string) => Promise<Verdict | undefined>;
  isPaid: (status: Verdict | 'processing') => boolean;
}

/** Identifies what is paid for, and reads the status of its payment. */
export interface PaymentSubject<Verdict> extends PaymentStatus<Verdict> {
  subject: string;
}

export interface Purchase<Verdict>
  extends PaymentSubject<Verdict>, Omit<PaymentRun<Verdict>, 'session'> {
  purpose: PaymentPurpose;
  terms?: OrderTerms;
  /** The payment that was created when the tickets were held. A new order would release them. */
  begun?: PaymentSession;
  order: () => Promise<PaymentSession>;
  /** True if the back end ends a payment that is on its way when the same thing is ordered again. */
  endsFormer?: boolean;
  /** How long the payment stays open after its last sheet. By default until there is a verdict. */
  lastsMs?: number;
  /** Checked before a payment sheet opens, in case the buyer has left the screen. */
  isWanted?: () => boolean;
}

/** After this time, the same order counts as a new purchase. */
export const SAME_PURCHASE_MS = 10 * 60_000;

const payments = new Map<string, OpenPayment>();
let restored: { session: number; end: Promise<void> } | undefined;
stateRegistry.register('OpenPayments', async () => {
  payments.clear();
  restored = undefined;
});

/** The successful payments whose buyers wait to be told. */
const untold = new Set<string>();

const hasEnded = ({ endsAt = Infinity }: OpenPayment) => Date.now() > endsAt;

function find(subject: string): OpenPayment | undefined {
  const payment = payments.get(subject);
  return payment && !hasEnded(payment) ? payment : undefined;
}

export const findPayment: (subject: string) => Readonly<OpenPayment> | undefined = find;

/** Stores the payments whose outcome the buyer doesn't know, in case the app is closed. */
const save = () =>
  storePayments(
    STORAGE_KEYS.OPEN_CARD_PAYMENTS,
    [...payments.values()].filter((payment) => {
      const { subject, paid, leftAt } = payment;
      const isTold = paid !== undefined && leftAt === undefined && !untold.has(subject);
      return !isTold && !hasEnded(payment);
    }),
  );

/** Keeps a successful payment stored until `outcome` is known. Only then is the buyer told. */
export async function keepUntil<Outcome>(
  subject: string,
  outcome: Promise<Outcome>,
): Promise<Outcome> {
  untold.add(subject);
  void save();
  try {
    return await outcome;
  } finally {
    untold.delete(subject);
    // In a later session, the stored payments may not have been restored yet.
    if (payments.has(subject)) void save();
  }
}

export function forgetPayment(subject: string): void {
  if (payments.delete(subject)) void save();
}

/** Keeps a successful payment with its outcome, and forgets one that has failed. */
function conclude<Verdict>(
  { isPaid }: PaymentStatus<Verdict>,
  payment: OpenPayment,
  verdict: Verdict,
): Verdict {
  // In a later session, the stored payments may not have been restored yet.
  if (payments.get(payment.subject) !== payment) return verdict;
  if (isPaid(verdict)) payment.paid = verdict;
  else payments.delete(payment.subject);
  void save();
  return verdict;
}

/**
 * Reads the status of a payment once. Without a verdict the result is "processing" if the status
 * can't be read or the money may be on its way, and otherwise undefined, as without a payment.
 */
export async function readOpenPayment<Verdict>(
  of: PaymentSubject<Verdict>,
): Promise<Verdict | 'processing' | undefined> {
  const payment = find(of.subject);
  if (!payment) return undefined;
  const reading = of.read(payment.session.paymentId).then((verdict) => ({ verdict }));
  const answer = await answerWithin(reading, READ_WAIT_MS);
  // It has failed meanwhile, or it belongs to a later session, which reads it itself.
  if (payments.get(of.subject) !== payment) return undefined;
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
 * could be created, if the phone is offline, or if the sheet failed and nothing was charged.
 */
export async function payOnce<Verdict>(purchase: Purchase<Verdict>): Promise<Verdict | Unsettled> {
  const { subject, purpose, terms, begun, lastsMs, onReplace, isWanted = () => true } = purchase;
  const buyer = currentSession();
  const isStopped = () => !isCurrentSession(buyer) || !isWanted();
  const endsAt = () => (lastsMs === undefined ? undefined : Date.now() + lastsMs);
  function open(session: PaymentSession): OpenPayment {
    const state = { isProcessing: false, isRead: false, failures: 0 };
    const payment: OpenPayment = { subject, purpose, session, terms, ...state };
    payments.set(subject, payment);
    return payment;
  }

  await restorePayments();
  const former = find(subject);
  /** As far as is known before the status is read again. */
  const mayBePaid = former !== undefined && (former.isProcessing || !former.isRead);
  if (former) former.leftAt = undefined;
  else if (begun) open(begun);
  const known = await readOpenPayment(purchase);
  if (known !== undefined && purchase.isPaid(known)) return known;
  let payment = find(subject);
  // Without a sheet, nothing can be charged: the tickets can still be changed or released.
  if (!former) forgetPayment(subject);
  if (isStopped()) return 'aborted';

  // No sheet can load. The status is asked too, since some phones call a working network offline.
  if (payment?.isRead === false && !onlineManager.isOnline()) {
    if (mayBePaid) return 'processing';
    // What was read before still counts at the next attempt.
    payment.isRead = true;
    throw new NoAnswerError();
  }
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

  payment.isRead = false;
  payment.endsAt = endsAt();
  payments.set(subject, payment);
  // Before the sheet opens, since the app may be closed meanwhile.
  await save();
  if (isStopped()) return 'aborted';

  let end: Verdict | Unsettled = 'aborted';
  let failure: unknown;
  try {
    end = await settlePayment({
      ...purchase,
      session: payment.session,
      onSheetEnded(result) {
        // Before the poll, since the buyer may leave the screen or close the app meanwhile.
        payment!.isProcessing ||= shouldPreferProcessingTimeoutOnPollMiss(result);
        if (isCurrentSession(buyer)) void save();
        purchase.onSheetEnded?.(result);
      },
      onReplace: onReplace && (async () => (payment = open(await onReplace())).session),
    });
  } catch (error) {
    failure = error;
  }
  if (!isCurrentSession(buyer)) return 'aborted';
  payment.endsAt = endsAt();
  if (!isUnsettled(end)) return conclude(purchase, payment, end);
  if (end === 'aborted') payment.failures += 1;
  void save();

  const status = await readOpenPayment(purchase);
  if (status === undefined && failure !== undefined) throw failure;
  return status ?? end;
}

const isPayment = (row: UnknownRecord) =>
  typeof row.subject === 'string' && isRecord(row.purpose) && isRecord(row.session);

async function readPayments(): Promise<void> {
  const rows = await readStoredPayments(STORAGE_KEYS.OPEN_CARD_PAYMENTS);
  for (const row of rows.filter(isPayment)) {
    const payment = { leftAt: Date.now(), ...(row as unknown as OpenPayment) };
    if (!hasEnded(payment)) payments.set(payment.subject, payment);
  }
  // The next restart must not count from its own time.
  if (rows.length > 0) void save();
}

/**
 * Restores the visitor's open payments from before a restart of the app or a lost session, once a
 * session. Rejects if they can't be read, and tries again at the next call.
 */
export function restorePayments(): Promise<void> {
  const session = currentSession();
  if (restored?.session !== session) {
    restored = { session, end: readPayments() };
    restored.end.catch(() => (restored = undefined));
  }
  return restored.end;
}

/** Notes that no screen shows the payment any more. */
export function leavePayment(subject: string): void {
  const payment = find(subject);
  if (!payment) return;
  payment.leftAt = Date.now();
  void save();
}

/** The payments that no screen shows, and whose success the buyer hasn't been told. */
export const leftPayments = (): OpenPayment[] =>
  [...payments.values()].filter(({ leftAt }) => leftAt !== undefined);

/**
 * Polls a payment that no screen shows, as after a closed sheet. Returns its outcome if it has
 * succeeded, and if nobody else tells the buyer.
 */
export async function confirmLeft<Verdict>(
  payment: OpenPayment,
  of: PaymentStatus<Verdict>,
): Promise<Verdict | undefined> {
  const buyer = currentSession();
  const polled = await of.poll(payment.session.paymentId, REDIRECT_RECONCILE_POLL_ATTEMPTS);
  // The network may have failed just after the payment was read as paid.
  const verdict = polled ?? (payment.paid as Verdict | undefined);
  const isTold = payment.leftAt === undefined;
  if (verdict === undefined || isTold || !isCurrentSession(buyer)) return undefined;
  payment.leftAt = undefined;
  conclude(of, payment, verdict);
  return of.isPaid(verdict) ? verdict : undefined;
}
