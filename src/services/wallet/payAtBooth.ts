import { getApiErrorStatus, isRefusal } from '../api/errors';
import { refreshHoldings } from '../api/refreshHoldings';
import { currentSession, isCurrentSession } from '../session/storedSession';
import { exhibitorKey } from './exhibitorCodes';
import type { WalletCard } from './pointsCards';
import {
  keepUnsettled,
  loadUnsettled,
  readUnsettled,
  type UnsettledPayment,
  unsettledPaymentsTo,
} from './unsettledPayments';
import {
  createPaymentIdempotencyKey,
  type Exhibitor,
  type WalletPayment,
  walletService,
} from './walletService';

export interface IntendedPayment {
  /** The scanned code. It can change between scans of the same booth. */
  exhibitorCode: string;
  exhibitor: Exhibitor;
  card: WalletCard;
  /** In minor units. */
  amount: number;
}

/**
 * Statuses that say nothing about an earlier attempt: not signed in, still processing, too many
 * requests.
 */
const INCONCLUSIVE_STATUSES: unknown[] = [401, 409, 429];

/** The running attempts at each payment, as one promise, by idempotency key. */
const running = new Map<string, Promise<WalletPayment>>();

/** The first charge of two attempts. If both fail, a refusal counts more than no answer. */
const eitherCharge = (latest: Promise<WalletPayment>, earlier: Promise<WalletPayment>) =>
  Promise.race([latest, earlier]).catch(() =>
    latest.catch((error: unknown) =>
      earlier.catch((earlierError: unknown) => {
        throw isRefusal(error) ? error : earlierError;
      }),
    ),
  );

/** Whether a later payment to the exhibitor has been charged or is running. */
function isOvertaken(idempotencyKey: string, exhibitor: Exhibitor): boolean {
  const payments = unsettledPaymentsTo(exhibitor);
  const place = payments.findIndex((one) => one.idempotencyKey === idempotencyKey);
  // A later charge has removed the payment from the list.
  return place < 0 || payments.slice(0, place).some((one) => running.has(one.idempotencyKey));
}

/**
 * Charges a points card, but only once, even if the user tries again: while the outcome is unknown,
 * the same payment is sent with the same idempotency key. It doesn't retry by itself.
 *
 * Resolves with undefined if there is nothing to tell the user: a later attempt reports the outcome
 * of both, and a missing answer no longer matters once a later payment to the exhibitor was made.
 */
export async function payAtBooth(intended: IntendedPayment): Promise<WalletPayment | undefined> {
  const { exhibitorCode, exhibitor, card, amount } = intended;
  const buyer = currentSession();
  await loadUnsettled();
  if (!isCurrentSession(buyer)) return undefined;

  const earlier = unsettledPaymentsTo(exhibitor).find(
    (one) => one.card.voucher_id === card.voucher_id && one.amount === amount,
  );
  const payment: UnsettledPayment = {
    paidTo: exhibitorKey(exhibitor),
    card: earlier?.card ?? card,
    amount,
    idempotencyKey: earlier?.idempotencyKey ?? createPaymentIdempotencyKey(),
    triedAt: Date.now(),
  };
  const isThis = (one: UnsettledPayment) => one.idempotencyKey === payment.idempotencyKey;
  const isBefore = (one: UnsettledPayment) =>
    one.paidTo === payment.paidTo && one.triedAt <= payment.triedAt;
  // Before the charge is sent, since the app may be closed meanwhile.
  const isStored = keepUnsettled([payment, ...readUnsettled().filter((one) => !isThis(one))]);

  const attempt = isStored.then(() =>
    walletService.createPayment({
      exhibitor_code: exhibitorCode,
      voucher_id: card.voucher_id,
      amount,
      idempotency_key: payment.idempotencyKey,
    }),
  );
  const earlierAttempt = running.get(payment.idempotencyKey);
  const outcome = earlierAttempt ? eitherCharge(attempt, earlierAttempt) : attempt;
  running.set(payment.idempotencyKey, outcome);
  const isLatest = () => running.get(payment.idempotencyKey) === outcome;

  try {
    const charge = await outcome;
    await refreshHoldings('walletCards', 'walletHistory');
    if (!isLatest()) return undefined;
    // This waits until the refresh is done and the user is told, since they may have left the
    // screen and started to pay again. After this charge, any payment to the exhibitor is a new
    // purchase.
    void keepUnsettled(readUnsettled().filter((one) => !isThis(one) && !isBefore(one)));
    const new_balance = charge.new_balance ?? Math.max(0, payment.card.cached_balance - amount);
    return { ...charge, new_balance };
  } catch (error) {
    if (!isLatest()) return undefined;
    const isOpen =
      earlier !== undefined && INCONCLUSIVE_STATUSES.includes(getApiErrorStatus(error));
    if (isRefusal(error) && !isOpen)
      void keepUnsettled(readUnsettled().filter((one) => !isThis(one)));
    else void refreshHoldings('walletCards', 'walletHistory');
    if (!isRefusal(error) && isOvertaken(payment.idempotencyKey, exhibitor)) return undefined;
    throw error;
  } finally {
    if (isLatest()) running.delete(payment.idempotencyKey);
  }
}
