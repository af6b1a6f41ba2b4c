import type { RecordToCome } from '../recordToCome';

export type WalletTab = 'tickets' | 'benefits' | 'bookings' | 'pricing';

export type WalletRoutes = {
  /** `tabRequestedAt` (milliseconds) lets the same tab be asked for again. */
  Wallet: { initialTab?: WalletTab; tabRequestedAt?: number } | undefined;
  VoucherDetail: { voucher: RecordToCome };
  MonetaryVoucherDetail: { voucher: RecordToCome };
  TriggerCodeScan: undefined;
  ScanVendorQr: { lockedVoucherId?: string } | undefined;
  PayByPoints: {
    exhibitorCode: string;
    entityId: string;
    eventId: string;
    boothLabel: string;
    cards: RecordToCome[];
    lockedVoucherId?: string;
  };
  PayByPointsReceipt: {
    chargeId: string;
    amount: number;
    currency: string;
    merchantName: string;
    voucherLogoUrl?: string;
    voucherId: string;
    voucherDisplay: string;
    remainingBalance: number;
    createdAt: string;
  };
  PointsHistory: undefined;
  PointsHistoryDetail: { item: RecordToCome; merchantName: string };
  CharityVote: { sessionId?: string } | undefined;
  CharityVoteRecord: { charityName: string; charityLogoUrl?: string };
};
