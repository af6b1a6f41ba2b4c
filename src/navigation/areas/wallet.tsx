import type { WalletRoutes } from '../../routing/routes/wallet';
import { PlaceholderScreen } from '../../screens/PlaceholderScreen';
import { WalletScreen } from '../../screens/wallet/WalletScreen';
import type { AreaScreens } from '../areaScreens';
import { locked, riseLocked, sheetFade, slideFull } from '../screenOptions';

export const walletScreens: AreaScreens<WalletRoutes> = {
  Wallet: { getComponent: () => WalletScreen },
  VoucherDetail: { getComponent: () => PlaceholderScreen, options: slideFull },
  MonetaryVoucherDetail: { getComponent: () => PlaceholderScreen, options: slideFull },
  TriggerCodeScan: { getComponent: () => PlaceholderScreen },
  ScanVendorQr: { getComponent: () => PlaceholderScreen },
  PayByPoints: { getComponent: () => PlaceholderScreen },
  PayByPointsReceipt: { getComponent: () => PlaceholderScreen, options: riseLocked },
  PointsHistory: { getComponent: () => PlaceholderScreen },
  PointsHistoryDetail: { getComponent: () => PlaceholderScreen },
  CharityVote: { getComponent: () => PlaceholderScreen, options: sheetFade },
  CharityVoteRecord: { getComponent: () => PlaceholderScreen, options: locked },
};
