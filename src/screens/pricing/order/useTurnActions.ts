import { useNavigation } from '@react-navigation/native';
import { useIsMutating, useMutation, useMutationState } from '@tanstack/react-query';
import { useEffect, useEffectEvent, useState } from 'react';

import { useOneAtATime } from '../../../components/useOneAtATime';
import { useTranslation } from '../../../i18n/i18n';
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
  readRightPayment,
  type RightPurchase,
} from '../../../services/pricing/payForPurchaseRight';
import { markSessionStale } from '../../../services/pricing/pricingQueries';
import type { PricingProblem } from '../PricingErrorModal';
import { showOutcome } from '../pricingRouting';

const LIMIT_CODES = ['MAX_PER_USER_EXCEEDED', 'EVENT_LIMIT_EXCEEDED', 'HOLDER_LIMIT_REACHED'];

/** The keys of each dialog's title, message and button, under `pricing.purchaseOrder`. */
const DIALOGS = {
  notOrdered: ['errorPurchaseFailedTitle', 'errorPurchaseFailedDefault', 'buttonTryAgain'],
  atLimit: ['errorAlreadyAtLimitTitle', 'errorPurchaseFailedDefault', 'buttonOk'],
  notPaid: ['errorPurchaseFailedTitle', 'errorPaymentNotCompleted', 'buttonTryAgain'],
  processing: ['errorPaymentProcessingTitle', 'errorPaymentProcessingMsg', 'buttonOk'],
  notDeclined: ['declineFailedTitle', 'declineFailedBody', 'buttonOk'],
} as const;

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
  const [told, setTold] = useState<{ kind: keyof typeof DIALOGS; error?: unknown }>();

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
    select: ({ state }) => (state.variables as RightPurchase).quantity,
  });
  const declining = useMutation({
    mutationFn: () => declinePurchaseRight(purchaseRightId),
    retry: false,
  });

  async function pay(quantity: number) {
    try {
      const end = await startPayment({ sessionId, purchaseRightId, quantity });
      if (end === 'paid') setEnding('paid');
      if (end === 'failed') setTold({ kind: 'notPaid' });
      if (end === 'processing') setTold({ kind: 'processing' });
    } catch (error) {
      // The turn may have ended, or may have been paid for on another phone.
      markSessionStale(sessionId);
      if (getApiErrorStatus(error) === 410) return setTooLate(true);
      const isAtLimit = LIMIT_CODES.includes(getRefusalCode(error) ?? '');
      setTold({ kind: isAtLimit ? 'atLimit' : 'notOrdered', error });
    }
  }

  async function declineTurn() {
    try {
      const isDeclined = await declining.mutateAsync();
      if (!isDeclined) return setEnding('paid');
    } catch (error) {
      // The turn may have been given up with the answer lost.
      markSessionStale(sessionId);
      return setTold({ kind: 'notDeclined', error });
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

  const isProcessing = told?.kind === 'processing';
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
  const ask = useEffectEvent(() => askAtEnd(() => setTold({ kind: 'processing' })));
  useEffect(() => {
    if (mustAsk && !isUndecided) ask();
  }, [mustAsk, isUndecided]);

  function problemOf({ kind, error }: NonNullable<typeof told>): PricingProblem {
    const [title, message, button] = DIALOGS[kind];
    return {
      title: t(`pricing.purchaseOrder.${title}`),
      message: describeFailure(error, t(`pricing.purchaseOrder.${message}`)),
      buttonLabel: t(`pricing.purchaseOrder.${button}`),
    };
  }

  return {
    /** "unclear" means that the turn is over, but the payment may still succeed. */
    ending,
    isTooLate,
    problem: told && problemOf(told),
    isPaying,
    /** The quantity of the latest order, even if its payment has failed. */
    orderedQuantity: orderedQuantities.at(-1) ?? findRightPayment(purchaseRightId)?.terms?.quantity,
    isDeclining: declining.isPending,
    /** The decline was sent, but nobody has confirmed it. */
    isDeclineUnclear: declining.isError,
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
