import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';

import { useQrCountdown } from '../../../components/qr/useQrCountdown';
import { useScanPoll } from '../../../components/qr/useScanPoll';
import { useTranslation } from '../../../i18n/i18n';
import { getApiErrorStatus, getRefusalCode } from '../../../services/api/errors';
import { refreshHoldings } from '../../../services/api/refreshHoldings';
import { vouchersService } from '../../../services/wallet/vouchersService';
import { voucherQr } from '../../../services/wallet/walletQueries';
import type { WalletVoucher } from '../../../services/wallet/walletVoucher';
import { useAuthStore } from '../../../stores/AuthStore';

const NO_LONGER_VALID: unknown[] = ['REDEEMED', 'CANCELLED', 'EXPIRED'];

/** The code of a coupon. It renews itself, and polls whether it was scanned. */
export function useVoucherCode({ id, templateId, status, type }: WalletVoucher) {
  const { language } = useTranslation().i18n;
  const { user } = useAuthStore();
  const qr = useQuery(voucherQr(id, templateId, language));
  const code = user === null || qr.isError ? undefined : qr.data;
  const renew = () => void qr.refetch({ cancelRefetch: false });
  const secondsLeft = useQrCountdown({
    qrExpiryDate: code?.qrExpiryDate,
    receivedAt: qr.dataUpdatedAt,
    renew,
  });
  const isGood = code !== undefined && (code.qrExpiryDate === undefined || secondsLeft > 0);

  const [isScanned, setScanned] = useState(false);
  const isWatched = !isScanned && status === 'UNUSED' && type !== 'external';
  useScanPoll(isWatched ? id : null, async () => {
    if (!NO_LONGER_VALID.includes(await vouchersService.checkVoucherStatus(id))) return false;
    setScanned(true);
    void refreshHoldings('vouchers');
    return true;
  });

  return {
    /** Undefined until the first code has loaded, and after a failure. */
    code,
    secondsLeft,
    isLoading: qr.isFetching && !isGood,
    /** There is no code because the session has ended. */
    isSignedOut:
      user === null ||
      getApiErrorStatus(qr.error) === 401 ||
      getRefusalCode(qr.error) === 'TOKEN_EXPIRED',
    isScanned,
    renew,
  };
}
