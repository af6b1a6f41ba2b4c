/*
 * Maps the wallet routes, from vouchers and points to the charity vote, to their screens. The
 * options vary by route, and those without any leave presentation to the navigator that registers
 * them.
 */
import type { WalletRoutes } from '../../routing/routes/wallet';
import { PayByPointsScreen } from '../../screens/wallet/points/PayByPointsScreen';
import { PointsHistoryScreen } from '../../screens/wallet/points/PointsHistoryScreen';
import {
  PayByPointsReceiptScreen,
  PointsHistoryDetailScreen,
} from '../../screens/wallet/points/receiptScreens';
import { ScanVendorQrScreen, TriggerCodeScanScreen } from '../../screens/wallet/points/scanScreens';
import { CharityVoteRecordScreen } from '../../screens/wallet/vote/CharityVoteRecordScreen';
import { CharityVoteScreen } from '../../screens/wallet/vote/CharityVoteScreen';
import { MonetaryVoucherDetailScreen } from '../../screens/wallet/vouchers/MonetaryVoucherDetailScreen';
import { VoucherDetailScreen } from '../../screens/wallet/vouchers/VoucherDetailScreen';
import { WalletScreen } from '../../screens/wallet/WalletScreen';
import type { AreaScreens } from '../areaScreens';
import { locked, riseLocked, sheetFade, slideFull } from '../screenOptions';

/**
 * Screens from one module can still be presented differently: PayByPointsReceipt uses
 * `riseLocked`, while PointsHistoryDetail, from the same `receiptScreens` module, sets no options.
 * CharityVote is also the target of the path `charity-vote`, which puts it over MainTabs, so its
 * key must match the one in `linking.ts`. The path `tickets` uses the key Wallet for a tab.
 */
export const walletScreens: AreaScreens<WalletRoutes> = {
  Wallet: { getComponent: () => WalletScreen },
  VoucherDetail: { getComponent: () => VoucherDetailScreen, options: slideFull },
  MonetaryVoucherDetail: { getComponent: () => MonetaryVoucherDetailScreen, options: slideFull },
  TriggerCodeScan: { getComponent: () => TriggerCodeScanScreen },
  ScanVendorQr: { getComponent: () => ScanVendorQrScreen },
  PayByPoints: { getComponent: () => PayByPointsScreen },
  PayByPointsReceipt: { getComponent: () => PayByPointsReceiptScreen, options: riseLocked },
  PointsHistory: { getComponent: () => PointsHistoryScreen },
  PointsHistoryDetail: { getComponent: () => PointsHistoryDetailScreen },
  CharityVote: { getComponent: () => CharityVoteScreen, options: sheetFade },
  CharityVoteRecord: { getComponent: () => CharityVoteRecordScreen, options: locked },
};
