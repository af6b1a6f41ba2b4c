import { getApiErrorStatus, isRefusal } from '../api/errors';
import { refreshHoldings } from '../api/refreshHoldings';
import { currentSession, isCurrentSession } from '../session/storedSession';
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
  voucherId: string;
  /** In minor units. */
  amount: number;
}

/** The keys of the payments whose outcome isn't known, in this session. */
let unsettled = { session: currentSession(), keys: new Map<string, string>() };

function unsettledKeys(): Map<string, string> {
  if (!isCurrentSession(unsettled.session)) {
    unsettled = { session: currentSession(), keys: new Map() };
  }
  return unsettled.keys;
}

/** Not signed in, still at work on it, too many calls: that says nothing of an earlier attempt. */
const TURNED_AWAY: unknown[] = [401, 409, 429];

/**
 * Charges a card once, however often the visitor has to press: until a charge or a refusal is
 * answered, the same payment goes out with the same idempotency key. It never repeats a call itself.
 */
export async function payAtBooth(payment: IntendedPayment): Promise<WalletPayment> {
  const { exhibitorCode, vendor, voucherId, amount } = payment;
  const keys = unsettledKeys();
  const intention = JSON.stringify([exhibitorKey(vendor), voucherId, amount]);
  const isRepeat = keys.has(intention);
  const key = keys.get(intention) ?? createPaymentIdempotencyKey();
  keys.set(intention, key);
  // An answer that comes late must not end the key of the next payment of this kind.
  const settle = () => keys.get(intention) === key && keys.delete(intention);

  try {
    const charge = await walletService.createPayment({
      exhibitor_code: exhibitorCode,
      voucher_id: voucherId,
      amount,
      idempotency_key: key,
    });
    settle();
    await refreshHoldings('walletCards', 'walletHistory');
    return charge;
  } catch (error) {
    const isOpen = isRepeat && TURNED_AWAY.includes(getApiErrorStatus(error));
    if (isRefusal(error) && !isOpen) settle();
    else void refreshHoldings('walletCards', 'walletHistory');
    throw error;
  }
}
