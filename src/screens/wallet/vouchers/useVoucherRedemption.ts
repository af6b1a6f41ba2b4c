import { showAppAlert } from '../../../components/dialogs/AppAlert';
import { useOneAtATime } from '../../../components/useOneAtATime';
import { useTranslation } from '../../../i18n/i18n';
import type { Translate } from '../../../i18n/textKeys';
import { describeFailure, getApiErrorCode, isRefusal } from '../../../services/api/errors';
import { refreshHoldings } from '../../../services/api/refreshHoldings';
import { currentSession, isCurrentSession } from '../../../services/session/storedSession';
import {
  isIssuanceFailure,
  issuanceFailureKey,
  waitForIssuance,
} from '../../../services/wallet/issuance';
import { pendingIssuance } from '../../../services/wallet/pendingIssuance';
import { vouchersService } from '../../../services/wallet/vouchersService';

interface Redemption {
  t: Translate;
  /** The error message if the back end's answer has none. */
  fallback: string;
  /** Called when the user closes the success message. */
  onAcknowledged?: () => void;
}

/**
 * Redeems a typed or scanned code, waits for the voucher, and shows a success message. On a
 * failure, returns the error message for the caller to show. After a sign-out, shows nothing.
 */
export async function redeemCode(
  code: string,
  { t, fallback, onAcknowledged }: Redemption,
): Promise<string | undefined> {
  const session = currentSession();
  try {
    const result = await vouchersService.redeemVoucherCode(code);
    if (!isCurrentSession(session)) return undefined;
    const outcome = await waitForIssuance(result);
    if (!isCurrentSession(session)) return undefined;
    if (outcome.kind === 'failed') {
      // An earlier attempt whose answer was lost may be the reason.
      void refreshHoldings('vouchers');
      return t(issuanceFailureKey(outcome.code));
    }
    if (outcome.kind !== 'completed') pendingIssuance.mark();
  } catch (error) {
    if (!isCurrentSession(session)) return undefined;
    const reason = getApiErrorCode(error);
    // The voucher may have been issued with the answer lost, now or at an earlier attempt.
    if (!isRefusal(error)) pendingIssuance.mark(false);
    if (!isRefusal(error) || reason === 'TRIGGER_LIMIT_REACHED') void refreshHoldings('vouchers');
    return isIssuanceFailure(reason)
      ? t(issuanceFailureKey(reason))
      : describeFailure(error, fallback);
  }
  await refreshHoldings('vouchers');
  if (!isCurrentSession(session)) return undefined;
  showAppAlert(t('wallet.redeemSuccess'), t('wallet.redeemSuccessMessage'), [
    { text: t('common.ok'), onPress: onAcknowledged },
  ]);
  return undefined;
}

/** Redeems typed codes, one at a time. */
export function useVoucherRedemption() {
  const { t } = useTranslation();
  const { isBusy, run } = useOneAtATime();
  const handleRedeemSubmit = (code: string) =>
    void run(async () => {
      const failure = await redeemCode(code, { t, fallback: t('wallet.invalidOrExpiredCode') });
      if (failure !== undefined) showAppAlert(t('wallet.redeemFailed'), failure);
    });
  return { submitting: isBusy, handleRedeemSubmit };
}
