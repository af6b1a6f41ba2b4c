import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';

import { showAppAlert } from '../../../components/dialogs/AppAlert';
import { useOneAtATime } from '../../../components/useOneAtATime';
import { useTranslation } from '../../../i18n/i18n';
import { useBackKey } from '../../../platform/useBackKey';
import type { AppRoutes } from '../../../routing/appRoutes';
import { navigate } from '../../../routing/navigationRef';
import { replaceOwnRoute } from '../../../routing/ownRoute';
import { describeFailure } from '../../../services/api/errors';
import { currentSession, isCurrentSession } from '../../../services/session/storedSession';
import { payAtBooth } from '../../../services/wallet/payAtBooth';
import { exhibitorOf } from './payByPointsRules';
import type { NamedCard } from './usePayableCards';

/** How long "Payment Complete" shows before the receipt. */
const COMPLETE_MS = 1500;

/** Charges the card and opens the receipt, or shows an alert if the payment failed. */
export function useBoothPayment(params: AppRoutes['PayByPoints'], merchantName: string) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const { isBusy, run } = useOneAtATime();
  const [isComplete, setComplete] = useState(false);
  useBackKey(() => undefined, isComplete);

  async function charge(card: NamedCard, amount: number): Promise<void> {
    const session = currentSession();
    const intended = {
      exhibitorCode: params.exhibitorCode,
      exhibitor: exhibitorOf(params),
      card,
      amount,
    };
    const payment = await payAtBooth(intended).catch((error: unknown) => {
      if (!isCurrentSession(session)) return undefined;
      const words = describeFailure(error, t('payByPoints.payFailed'));
      showAppAlert(t('payByPoints.payFailedTitle'), words, [{ text: t('common.ok') }]);
      return undefined;
    });
    if (!payment) return;

    // If the user has left the screen, the receipt opens without this delay.
    if (navigation.isFocused()) {
      setComplete(true);
      await new Promise((resolve) => setTimeout(resolve, COMPLETE_MS));
      setComplete(false);
    }
    if (!isCurrentSession(session)) return;

    const receipt: AppRoutes['PayByPointsReceipt'] = {
      chargeId: payment.charge_id,
      amount: payment.amount ?? amount,
      currency: payment.currency ?? card.currency,
      merchantName,
      voucherLogoUrl: card.logoUrl,
      voucherId: card.voucher_id,
      voucherDisplay: card.name,
      remainingBalance: payment.new_balance ?? undefined,
      createdAt: payment.created_at ?? new Date().toISOString(),
    };
    // Also opens if the user left during the request, so that they don't pay again.
    if (!navigation.isFocused()) navigate('PayByPointsReceipt', receipt);
    else replaceOwnRoute(navigation, 'PayByPointsReceipt', receipt);
  }

  return {
    isPaying: isBusy && !isComplete,
    isComplete,
    /** `amount` is in minor units. */
    pay: (card: NamedCard, amount: number) => void run(() => charge(card, amount)),
  };
}
