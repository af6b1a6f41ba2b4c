import { useNavigation } from '@react-navigation/native';
import { useIsMutating, useMutation } from '@tanstack/react-query';
import { useEffect, useEffectEvent, useState } from 'react';

import { useOneAtATime } from '../../../components/useOneAtATime';
import { useTranslation } from '../../../i18n/i18n';
import type { TextKey } from '../../../i18n/textKeys';
import { systemDialog } from '../../../platform/systemDialog';
import { describeFailure, getApiErrorStatus, getRefusalCode } from '../../../services/api/errors';
import {
  declinePurchaseRight,
  findRightPayment,
  payForPurchaseRight,
  readRightPayment,
} from '../../../services/pricing/payForPurchaseRight';
import { markSessionStale } from '../../../services/pricing/pricingQueries';
import type { PricingProblem } from '../PricingErrorModal';
import { showOutcome } from '../pricingRouting';

const LIMIT_CODES = ['MAX_PER_USER_EXCEEDED', 'EVENT_LIMIT_EXCEEDED', 'HOLDER_LIMIT_REACHED'];

const FAILED = 'pricing.purchaseOrder.errorPurchaseFailedTitle';
const PROCESSING = 'pricing.purchaseOrder.errorPaymentProcessingTitle';

interface Turn {
  sessionId: string;
  purchaseRightId: string;
  /** By the clock, or by what the back end says of the turn or its session. */
  isOver: boolean;
}

/** Paying for a turn and giving it up: one at a time, and each to its end after the screen is left. */
export function useTurnActions({ sessionId, purchaseRightId, isOver }: Turn) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const { isBusy, run } = useOneAtATime();
  const [ending, setEnding] = useState<'paid' | 'unclear'>();
  /** The back end has turned an order down because the turn is over. */
  const [isTooLate, setTooLate] = useState(false);
  const [hasAskedAtEnd, setAskedAtEnd] = useState(false);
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
    mutationFn: () => declinePurchaseRight(purchaseRightId),
    retry: false,
  });

  const tell = (title: TextKey, fallback: TextKey, error?: unknown) =>
    setTold({ title, message: describeFailure(error, t(fallback)) });

  const tellProcessing = () => tell(PROCESSING, 'pricing.purchaseOrder.errorPaymentProcessingMsg');

  async function pay(quantity: number) {
    try {
      const end = await startPayment({ sessionId, purchaseRightId, quantity });
      if (end === 'paid') setEnding('paid');
      if (end === 'failed') tell(FAILED, 'pricing.purchaseOrder.errorPaymentNotCompleted');
      if (end === 'processing') tellProcessing();
    } catch (error) {
      // The turn may have ended, or been paid for on another phone.
      markSessionStale(sessionId);
      if (getApiErrorStatus(error) === 410) return setTooLate(true);
      const isAtLimit = LIMIT_CODES.includes(getRefusalCode(error) ?? '');
      const title = isAtLimit ? 'pricing.purchaseOrder.errorAlreadyAtLimitTitle' : FAILED;
      tell(title, 'pricing.purchaseOrder.errorPurchaseFailedDefault', error);
    }
  }

  async function giveUp() {
    try {
      const isDeclined = await declining.mutateAsync();
      if (!isDeclined) return setEnding('paid');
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
  const hasEnded = isOver || isTooLate;
  const mustAsk = hasEnded && !hasAskedAtEnd && findRightPayment(purchaseRightId) !== undefined;
  const isUndecided = isBusy || isPaying || isProcessing;

  /** Looks at an open payment before anybody reads that their turn has passed. */
  const askAtEnd = (whileProcessing: () => void) =>
    void run(async () => {
      const verdict = await readRightPayment(purchaseRightId);
      const isOpen = verdict === undefined && findRightPayment(purchaseRightId)?.isProcessing;
      if (verdict === 'paid') setEnding('paid');
      else if (isOpen) whileProcessing();
      setAskedAtEnd(true);
    });
  const ask = useEffectEvent(() => askAtEnd(tellProcessing));
  useEffect(() => {
    if (mustAsk && !isUndecided) ask();
  }, [mustAsk, isUndecided]);

  const problem: PricingProblem | undefined = told && {
    title: t(told.title),
    message: told.message,
    buttonLabel: t(
      `pricing.purchaseOrder.${told.title === FAILED ? 'buttonTryAgain' : 'buttonOk'}`,
    ),
  };

  return {
    /** "unclear": the turn is over, and the payment may still come in. */
    ending,
    isTooLate,
    problem,
    isPaying,
    isDeclining: declining.isPending,
    /** What the visitor has done isn't known yet, or they are still reading that it isn't. */
    isUndecided: isUndecided || mustAsk,
    pay: (quantity: number) => void run(() => pay(quantity)),
    decline: () => void run(decline),
    dismiss() {
      setTold(undefined);
      if (!isProcessing) return;
      // The money may have come in while the dialog stood.
      markSessionStale(sessionId);
      if (hasEnded) askAtEnd(() => setEnding('unclear'));
    },
  };
}
