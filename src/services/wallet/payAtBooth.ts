import { getApiErrorStatus, isRefusal } from '../api/errors';
import { refreshHoldings } from '../api/refreshHoldings';
import { currentSession, isCurrentSession } from '../session/storedSession';
import type { WalletCard } from './pointsCards';
import { exhibitorKey } from './vendorCodes';
import {
  createPaymentIdempotencyKey,
  type Exhibitor,
  type WalletPayment,
  walletService,
} from './walletService';

export interface IntendedPayment {
  /** As it was scanned. A booth may show another code the next time, and is the same vendor. */
  exhibitorCode: string;
  vendor: Exhibitor;
  card: WalletCard;
  /** In minor units. */
  amount: number;
}

/** A payment whose outcome isn't known: it may have been charged. */
interface UnsettledPayment {
  vendorKey: string;
  /** As it was before the first attempt. */
  card: WalletCard;
  amount: number;
  idempotencyKey: string;
  triedAt: number;
}

/** Who asks for the same payment later than this after its last try means another purchase. */
const UNSETTLED_MS = 600_000;

/** Those of one session, the latest tried first. */
let unsettled = { session: currentSession(), payments: [] as UnsettledPayment[] };

const readUnsettled = (): UnsettledPayment[] =>
  isCurrentSession(unsettled.session)
    ? unsettled.payments.filter(({ triedAt }) => Date.now() - triedAt < UNSETTLED_MS)
    : [];

function keepUnsettled(payments: UnsettledPayment[]): void {
  unsettled = { session: currentSession(), payments };
}

/** The latest tried first. */
export const unsettledPaymentsTo = (vendor: Exhibitor): UnsettledPayment[] =>
  readUnsettled().filter(({ vendorKey }) => vendorKey === exhibitorKey(vendor));

/** Not signed in, still at work on it, too many calls: that says nothing of an earlier attempt. */
const TURNED_AWAY: unknown[] = [401, 409, 429];

/**
 * Charges a card once, however often the visitor has to press: while a payment is unsettled, the
 * same one goes out with the same idempotency key. It never repeats a call itself.
 */
export async function payAtBooth(intended: IntendedPayment): Promise<WalletPayment> {
  const { exhibitorCode, vendor, card, amount } = intended;
  const earlier = unsettledPaymentsTo(vendor).find(
    (one) => one.card.voucher_id === card.voucher_id && one.amount === amount,
  );
  const payment: UnsettledPayment = {
    vendorKey: exhibitorKey(vendor),
    card: earlier?.card ?? card,
    amount,
    idempotencyKey: earlier?.idempotencyKey ?? createPaymentIdempotencyKey(),
    triedAt: Date.now(),
  };
  const isThis = (one: UnsettledPayment) => one.idempotencyKey === payment.idempotencyKey;
  const isBefore = (one: UnsettledPayment) =>
    one.vendorKey === payment.vendorKey && one.triedAt <= payment.triedAt;
  keepUnsettled([payment, ...readUnsettled().filter((one) => !isThis(one))]);

  try {
    const charge = await walletService.createPayment({
      exhibitor_code: exhibitorCode,
      voucher_id: card.voucher_id,
      amount,
      idempotency_key: payment.idempotencyKey,
    });
    await refreshHoldings('walletCards', 'walletHistory');
    // Only now that the visitor is told: who left the screen may have been paying again meanwhile.
    // Whatever is paid to this vendor after a charge is another purchase.
    keepUnsettled(readUnsettled().filter((one) => !isThis(one) && !isBefore(one)));
    const new_balance = charge.new_balance ?? Math.max(0, payment.card.cached_balance - amount);
    return { ...charge, new_balance };
  } catch (error) {
    const isOpen = earlier !== undefined && TURNED_AWAY.includes(getApiErrorStatus(error));
    if (isRefusal(error) && !isOpen) keepUnsettled(readUnsettled().filter((one) => !isThis(one)));
    else void refreshHoldings('walletCards', 'walletHistory');
    throw error;
  }
}
