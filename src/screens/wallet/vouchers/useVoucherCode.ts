import { useState } from 'react';

import { useRotatingCode } from '../../../components/qr/useRotatingCode';
import { useScanPoll } from '../../../components/qr/useScanPoll';
import { useTranslation } from '../../../i18n/i18n';
import { refreshHoldings } from '../../../services/api/refreshHoldings';
import { vouchersService } from '../../../services/wallet/vouchersService';
import { voucherQr } from '../../../services/wallet/walletQueries';
import type { WalletVoucher } from '../../../services/wallet/walletVoucher';

const NO_LONGER_VALID: unknown[] = ['REDEEMED', 'CANCELLED', 'EXPIRED'];

/** The code of a coupon. It renews itself, and polls whether it was scanned. */
export function useVoucherCode({ id, templateId, status, type }: WalletVoucher) {
  const { language } = useTranslation().i18n;
  const code = useRotatingCode(voucherQr(id, templateId, language));

  const [isScanned, setScanned] = useState(false);
  const isWatched = !isScanned && status === 'UNUSED' && type !== 'external';
  useScanPoll(isWatched ? id : null, async () => {
    if (!NO_LONGER_VALID.includes(await vouchersService.checkVoucherStatus(id))) return false;
    setScanned(true);
    void refreshHoldings('vouchers');
    return true;
  });

  return { ...code, isScanned };
}
