import { useQuery } from '@tanstack/react-query';

import { myVouchers, storedVouchers } from '../services/wallet/walletQueries';
import type { WalletVoucher } from '../services/wallet/walletVoucher';
import { useAuthStore, useRequireAuth } from './AuthStore';

const NO_VOUCHERS: WalletVoucher[] = [];

/** The user's vouchers. The copies on the phone show until the back end has answered. */
export function useMyVouchers(refetchInterval?: number) {
  const userId = useAuthStore().user?.id ?? '';
  const enabled = useRequireAuth() && userId !== '';
  const stored = useQuery({ ...storedVouchers(userId), enabled });
  const placeholderData = stored.data ?? undefined;
  const list = useQuery({ ...myVouchers(userId), enabled, placeholderData, refetchInterval });
  return { list, vouchers: list.data ?? NO_VOUCHERS };
}
