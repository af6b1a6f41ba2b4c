/*
 * Types the wallet's tabs and the screens for vouchers, paying by points, history and charity
 * votes. The payment screen receives the cards it works with, and the receipt carries the values
 * it shows, such as the amount and the merchant's name.
 */
import type { WalletCard, WalletEventId } from '../../services/wallet/pointsCards';
import type { WalletHistoryEntry } from '../../services/wallet/walletService';
import type { WalletVoucher } from '../../services/wallet/walletVoucher';

export type WalletTab = 'tickets' | 'benefits' | 'bookings' | 'pricing';

export type WalletRoutes = {
  /**
   * A new `tabRequestedAt` (in milliseconds) selects the tab again, even if `initialTab` is the
   * same.
   */
  Wallet: { initialTab?: WalletTab; tabRequestedAt?: number } | undefined;
  VoucherDetail: { voucher: WalletVoucher };
  /**
   * Takes the same type as `VoucherDetail`, so the compiler can't catch a voucher that is sent to
   * the wrong one of the two.
   */
  MonetaryVoucherDetail: { voucher: WalletVoucher };
  TriggerCodeScan: undefined;
  ScanVendorQr: { lockedVoucherId?: string } | undefined;
  PayByPoints: {
    exhibitorCode: string;
    entityId: string;
    eventId: WalletEventId;
    boothLabel?: string;
    cards: WalletCard[];
    lockedVoucherId?: string;
  };
  PayByPointsReceipt: {
    chargeId: string;
    /** In minor units, as is the balance. */
    amount: number;
    currency: string;
    merchantName: string;
    voucherLogoUrl?: string;
    voucherId: string;
    voucherDisplay: string;
    /**
     * Optional, so a receipt has to work without it. Zero is a real balance: compare with
     * `undefined` instead of testing for truth.
     */
    remainingBalance?: number;
    createdAt: string;
  };
  PointsHistory: undefined;
  PointsHistoryDetail: { item: WalletHistoryEntry; merchantName: string };
  CharityVote: { sessionId?: string } | undefined;
  CharityVoteRecord: { charityName: string; charityLogoUrl?: string };
};
