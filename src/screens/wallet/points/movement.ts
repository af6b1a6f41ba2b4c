import { colors } from '../../../config/theme';
import type { WalletHistoryEntry } from '../../../services/wallet/walletService';
import { formatPts } from '../../../utils/money';
import { formatChargeId } from '../walletTexts';

/** Formats a payment or credit for the history and the receipt. */
export function describeMovement(entry: WalletHistoryEntry) {
  const isPayment = entry.direction === 'debit';
  return {
    isPayment,
    points: formatPts(Math.abs(entry.amount), entry.currency),
    prefix: isPayment ? '- ' : '+ ',
    color: isPayment ? colors.status.debit : colors.status.credit,
    shortId: formatChargeId(entry.charge_id ?? entry.id),
  };
}
