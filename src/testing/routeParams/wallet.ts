import { readWalletCards, walletCardToVoucher } from '../../services/wallet/pointsCards';
import { vouchersService } from '../../services/wallet/vouchersService';
import { walletService } from '../../services/wallet/walletService';
import type { RouteParams } from '../routeParams';

const myCards = async () => readWalletCards((await walletService.getCards()).cards);

export const params: RouteParams = {
  Wallet: { initialTab: 'benefits' },
  VoucherDetail: async () => ({ voucher: (await vouchersService.getMyVouchers())[0]! }),
  MonetaryVoucherDetail: async () => ({ voucher: walletCardToVoucher((await myCards())[0]!) }),
  ScanVendorQr: async () => ({ lockedVoucherId: (await myCards())[0]!.voucher_id }),
  PayByPoints: async () => ({
    exhibitorCode: 'veltrim:exhibitor:plum_boat',
    entityId: '001SGNT0000000A1AA',
    eventId: 24,
    boothLabel: 'A1',
    cards: await myCards(),
  }),
  PayByPointsReceipt: {
    chargeId: 'ab12-cd34-ef56',
    amount: 4000,
    currency: 'HKD',
    merchantName: 'Plum Boat',
    voucherId: '0123-4567-89ab',
    voucherDisplay: '50 TAVO Tokens',
    remainingBalance: 96_000,
    createdAt: '2026-03-21T06:05:00Z',
  },
  PointsHistoryDetail: async () => ({
    item: (await walletService.getHistory()).items[0]!,
    merchantName: 'Plum Boat',
  }),
  CharityVote: { sessionId: 'vote-night-tide' },
  CharityVoteRecord: { charityName: 'First Apron' },
};
