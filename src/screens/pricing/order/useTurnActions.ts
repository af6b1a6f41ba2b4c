import { useNavigation } from '@react-navigation/native';
import { useIsMutating, useMutation, useMutationState } from '@tanstack/react-query';
import { useEffect, useEffectEvent, useState } from 'react';

import { useOneAtATime } from '../../../components/useOneAtATime';
import { useTranslation } from '../../../i18n/i18n';
import type { TextKey } from '../../../i18n/textKeys';
import { systemDialog } from '../../../platform/systemDialog';
import {
  describeFailure,
  getApiErrorStatus,
  getRefusalCode,
  isRefusal,
} from '../../../services/api/errors';
import {
  declinePurchaseRight,
  findRightPayment,
  payForPurchaseRight,
  type Purchase,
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
  /** The turn or its session has ended, by the clock or according to the back end. */
  isOver: boolean;
}

/** Pays for or declines a turn, one action at a time. Both continue if the screen closes. */
export function useTurnActions({ sessionId, purchaseRightId, isOver }: Turn) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const { isBusy, run } = useOneAtATime();
  const [ending, setEnding] = useState<'paid' | 'unclear'>();
  /** The back end has rejected an order because the turn is over. */
  const [isTooLate, setTooLate] = useState(false);
  const [hasAskedAtEnd, setAskedAtEnd] = useState(false);
  const [told, setTold] = useState<{ title: TextKey; message: string }>();

  const mutationKey = ['pricing-payment', purchaseRightId];
  const { mutateAsync: startPayment } = useMutation({
    mutationKey,
    mutationFn: payForPurchaseRight,
    retry: false,
  });
  // Both include payments that were started before the screen was closed and opened again.
  const isPaying = useIsMutating({ mutationKey }) > 0;
  const orderedQuantities = useMutationState({
    // A refused order holds no tickets.
    filters: { mutationKey, predicate: ({ state }) => !isRefusal(state.error) },
    select: ({ state }) => (state.variables as Purchase).quantity,
  });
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
      // The turn may have ended, or may have been paid for on another phone.
      markSessionStale(sessionId);
      if (getApiErrorStatus(error) === 410) return setTooLate(true);
      const isAtLimit = LIMIT_CODES.includes(getRefusalCode(error) ?? '');
      const title = isAtLimit ? 'pricing.purchaseOrder.errorAlreadyAtLimitTitle' : FAILED;
      tell(title, 'pricing.purchaseOrder.errorPurchaseFailedDefault', error);
    }
  }

  async function declineTurn() {
    try {
      const isDeclined = await declining.mutateAsync();
      if (!isDeclined) return setEnding('paid');
    } catch (error) {
      // The turn may have been given up with the answer lost.
      markSessionStale(sessionId);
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
    if (isSure) await declineTurn();
  }

  const isProcessing = told?.title === PROCESSING;
  const hasEnded = isOver || isTooLate;
  const mustAsk = hasEnded && !hasAskedAtEnd && findRightPayment(purchaseRightId) !== undefined;
  const isUndecided = isBusy || isPaying || isProcessing;

  /** Checks an open payment before the turn is reported as expired. */
  const askAtEnd = (whileProcessing: () => void) =>
    void run(async () => {
      const status = await readRightPayment(purchaseRightId);
      if (status === 'paid') setEnding('paid');
      if (status === 'processing') whileProcessing();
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
    /** "unclear" means that the turn is over, but the payment may still succeed. */
    ending,
    isTooLate,
    problem,
    isPaying,
    /** The quantity of the latest order, even if its payment has failed. */
    orderedQuantity: orderedQuantities.at(-1) ?? findRightPayment(purchaseRightId)?.terms?.quantity,
    isDeclining: declining.isPending,
    /** The outcome of the user's action is unknown, or the dialog that says so is still open. */
    isUndecided: isUndecided || mustAsk,
    pay: (quantity: number) => void run(() => pay(quantity)),
    decline: () => void run(decline),
    dismiss() {
      setTold(undefined);
      if (!isProcessing) return;
      // The payment may have succeeded while the dialog was open.
      markSessionStale(sessionId);
      if (hasEnded) askAtEnd(() => setEnding('unclear'));
    },
  };
}
