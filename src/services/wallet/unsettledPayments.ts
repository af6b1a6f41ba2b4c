import { STORAGE_KEYS } from '../../config/storageKeys';
import type { UnknownRecord } from '../../utils/record';
import { textOf } from '../../utils/text';
import { numberOf } from '../api/answerFields';
import { readStoredPayments, storePayments } from '../payments/storedPayments';
import { currentSession, isCurrentSession } from '../session/storedSession';
import { exhibitorKey } from './exhibitorCodes';
import { readWalletCards, type WalletCard } from './pointsCards';
import type { Exhibitor } from './walletService';

/** A payment at a booth with an unknown outcome: it may have been charged. */
export interface UnsettledPayment {
  /** The exhibitor's `exhibitorKey`. */
  paidTo: string;
  /** The card before the first attempt, with its balance at that time. */
  card: WalletCard;
  amount: number;
  idempotencyKey: string;
  triedAt: number;
}

/** After this time without an attempt, the same payment counts as a new purchase. */
const UNSETTLED_MS = 600_000;

/** The payments of one session, most recent attempt first. They are also kept over a restart. */
let loaded = { session: -1, payments: [] as UnsettledPayment[] };

function readPayment(row: UnknownRecord): UnsettledPayment[] {
  const [card] = readWalletCards([row.card]);
  const amount = numberOf(row.amount);
  const idempotencyKey = textOf(row.idempotencyKey);
  if (!card || amount === null || idempotencyKey === '') return [];
  const triedAt = numberOf(row.triedAt) ?? 0;
  return [{ paidTo: textOf(row.paidTo), card, amount, idempotencyKey, triedAt }];
}

/**
 * Loads the visitor's payments from before a restart. Until then, the functions below find none.
 * Rejects if they can't be read.
 */
export async function loadUnsettled(): Promise<void> {
  const session = currentSession();
  if (loaded.session === session) return;
  const rows = await readStoredPayments(STORAGE_KEYS.OPEN_BOOTH_PAYMENTS);
  if (!isCurrentSession(session) || isCurrentSession(loaded.session)) return;
  loaded = { session, payments: rows.flatMap(readPayment) };
}

export const readUnsettled = (): UnsettledPayment[] =>
  isCurrentSession(loaded.session)
    ? loaded.payments.filter(({ triedAt }) => Date.now() - triedAt < UNSETTLED_MS)
    : [];

/** Replaces the payments at once. Resolves when they are stored, and never rejects. */
export async function keepUnsettled(payments: UnsettledPayment[]): Promise<void> {
  // An answer that arrives after a sign-out must not change the next visitor's payments.
  if (!isCurrentSession(loaded.session)) return;
  loaded.payments = payments;
  await storePayments(STORAGE_KEYS.OPEN_BOOTH_PAYMENTS, payments);
}

/** The payments to this exhibitor, most recent attempt first. */
export const unsettledPaymentsTo = (exhibitor: Exhibitor): UnsettledPayment[] =>
  readUnsettled().filter(({ paidTo }) => paidTo === exhibitorKey(exhibitor));
