import { useNavigation } from '@react-navigation/native';
import { useIsMutating, useMutation } from '@tanstack/react-query';
import { useState } from 'react';

import { useOneAtATime } from '../../../components/useOneAtATime';
import { useTranslation } from '../../../i18n/i18n';
import type { TextKey } from '../../../i18n/textKeys';
import { systemDialog } from '../../../platform/systemDialog';
import { describeFailure, getApiErrorStatus, getRefusalCode } from '../../../services/api/errors';
import { payForPurchaseRight } from '../../../services/pricing/payForPurchaseRight';
import { markSessionStale } from '../../../services/pricing/pricingQueries';
import { pricingService } from '../../../services/pricing/pricingService';
import type { PricingProblem } from '../PricingErrorModal';
import { showOutcome } from '../pricingRouting';

const LIMIT_CODES = ['MAX_PER_USER_EXCEEDED', 'EVENT_LIMIT_EXCEEDED', 'HOLDER_LIMIT_REACHED'];

const FAILED = 'pricing.purchaseOrder.errorPurchaseFailedTitle';
const PROCESSING = 'pricing.purchaseOrder.errorPaymentProcessingTitle';

/** Paying for a turn and giving it up: one at a time, and each to its end after the screen is left. */
export function useTurnActions(sessionId: string, purchaseRightId: string) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const { isBusy, run } = useOneAtATime();
  const [ending, setEnding] = useState<'PricingSuccess' | 'PricingExpired'>();
  const [told, setTold] = useState<{ title: TextKey; message: string }>();

  const mutationKey = ['pricing-payment', purchaseRightId];
  const { mutateAsync: startPayment } = useMutation({
    mutationKey,
    mutationFn: payForPurchaseRight,
    retry: false,
  });
  // Also a payment that was begun before the screen was left and opened again.
  const isPaying = useIsMutating({ mutationKey }) > 0;
  const declining = useMutation({
    mutationFn: () => pricingService.declinePurchaseRight(purchaseRightId),
    retry: false,
  });

  const tell = (title: TextKey, fallback: TextKey, error?: unknown) =>
    setTold({ title, message: describeFailure(error, t(fallback)) });

  async function pay(quantity: number) {
    try {
      const end = await startPayment({ sessionId, purchaseRightId, quantity });
      if (end === 'paid') setEnding('PricingSuccess');
      if (end === 'failed') tell(FAILED, 'pricing.purchaseOrder.errorPaymentNotCompleted');
      if (end === 'processing') tell(PROCESSING, 'pricing.purchaseOrder.errorPaymentProcessingMsg');
    } catch (error) {
      if (getApiErrorStatus(error) === 410) return setEnding('PricingExpired');
      const isAtLimit = LIMIT_CODES.includes(getRefusalCode(error) ?? '');
      const title = isAtLimit ? 'pricing.purchaseOrder.errorAlreadyAtLimitTitle' : FAILED;
      tell(title, 'pricing.purchaseOrder.errorPurchaseFailedDefault', error);
    }
  }

  async function giveUp() {
    try {
      await declining.mutateAsync();
    } catch (error) {
      const title = 'pricing.purchaseOrder.declineFailedTitle';
      return tell(title, 'pricing.purchaseOrder.declineFailedBody', error);
    }
    markSessionStale(sessionId);
    showOutcome(navigation, { name: 'PricingExpired', params: { declined: true } });
  }

  async function decline() {
    const isSure = await systemDialog.ask({
      title: t('pricing.purchaseOrder.declineConfirmTitle'),
      message: t('pricing.purchaseOrder.declineConfirmBody'),
      confirmText: t('pricing.purchaseOrder.declineConfirm'),
      cancelText: t('pricing.purchaseOrder.declineCancel'),
    });
    if (isSure) await giveUp();
  }

  const isProcessing = told?.title === PROCESSING;
  const problem: PricingProblem | undefined = told && {
    title: t(told.title),
    message: told.message,
    buttonLabel: t(
      `pricing.purchaseOrder.${told.title === FAILED ? 'buttonTryAgain' : 'buttonOk'}`,
    ),
  };

  return {
    /** The screen on which the back end's answer to a payment ends the order. */
    ending,
    problem,
    isPaying,
    isDeclining: declining.isPending,
    /** What the visitor has done isn't known yet, or they are still reading that it isn't. */
    isUndecided: isBusy || isPaying || isProcessing,
    pay: (quantity: number) => void run(() => pay(quantity)),
    decline: () => void run(decline),
    dismiss() {
      // The money may have come in while the dialog stood.
      if (isProcessing) markSessionStale(sessionId);
      setTold(undefined);
    },
  };
}
