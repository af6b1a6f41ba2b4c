/*
 * Checks a named price, sends it and leads the user to the outcome. An objection or a failure
 * becomes a problem that the screen shows in a dialog, while success and a session that isn't open
 * lead to another screen. The session details come from the caller and may change between calls,
 * which dismiss relies on to notice a price that has arrived meanwhile.
 */
import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';

import { useOneAtATime } from '../../../components/useOneAtATime';
import { useTranslation } from '../../../i18n/i18n';
import type { Translate } from '../../../i18n/textKeys';
import { replaceOwnRoute } from '../../../routing/ownRoute';
import {
  describeFailure,
  getApiErrorMessage,
  getApiErrorStatus,
  isRefusal,
} from '../../../services/api/errors';
import { markSessionStale, rereadSession } from '../../../services/pricing/pricingQueries';
import type {
  PricingSession,
  PricingSessionDetails,
} from '../../../services/pricing/pricingRecords';
import { pricingService } from '../../../services/pricing/pricingService';
import { usePricingUserId } from '../../../stores/useEligiblePricingSessions';
import { formatMoneyParts } from '../../../utils/money';
import type { PricingProblem } from '../PricingErrorModal';
import { showOutcome } from '../pricingRouting';
import { isVoucherNoLongerHeldMessage } from '../pricingTexts';
import { statusRoute } from './understandingRules';

function checkPrice(
  price: number,
  { face_value = 0, currency }: PricingSession,
  t: Translate,
): PricingProblem | undefined {
  // Written as a negation because NaN fails every comparison: "price <= 0" would let it through.
  if (!(price > 0)) {
    return {
      title: t('pricing.enterPrice.errorInvalidPrice'),
      message: t('pricing.enterPrice.errorInvalidPriceMsg'),
    };
  }
  // With a face value of 500, a price of 500 passes and 499.5 doesn't. Without a face value the
  // limit is 0, so any price above 0 passes.
  if (price >= face_value) return undefined;
  const { label, amount } = formatMoneyParts(currency, face_value);
  return {
    title: t('pricing.enterPrice.errorPriceTooLow'),
    message: t('pricing.enterPrice.errorPriceTooLowMsg', { currency: label, amount }),
  };
}

/**
 * The status alone isn't enough, since other invalid requests may also get 400; the message must
 * match too.
 */
const isNotOpen = (error: unknown) =>
  getApiErrorStatus(error) === 400 &&
  /cannot be accepting submissions/i.test(getApiErrorMessage(error, ''));

function problemOf(error: unknown, t: Translate): PricingProblem {
  const status = getApiErrorStatus(error);
  // Worked out before the status checks because the voucher check reads this message and the last
  // return shows it.
  const message = describeFailure(error, t('pricing.enterPrice.errorSubmissionFailedDefault'));
  if (status === 409) {
    return {
      title: t('pricing.enterPrice.errorAlreadySubmittedTitle'),
      message: t('pricing.enterPrice.errorAlreadySubmittedMsg'),
    };
  }
  if (status === 403 && isVoucherNoLongerHeldMessage(message)) {
    return {
      title: t('pricing.voucher.noLongerHeld'),
      message: t('pricing.voucher.noLongerHeldMsg'),
    };
  }
  return { title: t('pricing.enterPrice.errorSubmissionFailed'), message };
}

export function useSubmitPrice(sessionId: string, details: PricingSessionDetails | undefined) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const userId = usePricingUserId();
  const { isBusy, run } = useOneAtATime();
  const [problem, setProblem] = useState<PricingProblem>();
  const { session = {}, hasSubmitted = false } = details ?? {};

  async function submit(submittedPrice: number) {
    const objection = checkPrice(submittedPrice, session, t);
    if (objection) return setProblem(objection);
    try {
      await pricingService.submitPrice(sessionId, submittedPrice);
    } catch (error) {
      // The reread starts after each failure, but only a refusal waits for it. Its answer gives
      // statusRoute the current status; without one, the route falls back to "draft".
      const latest = rereadSession(sessionId, userId);
      // If the back end didn't answer, the user isn't kept waiting for a second answer.
      const known = isRefusal(error) ? await latest : undefined;
      if (!isNotOpen(error)) return setProblem(problemOf(error, t));
      const { name, params } = statusRoute(sessionId, known?.session);
      return replaceOwnRoute(navigation, name, params);
    }
    // This stands outside the try block, so only a failed submitPrice is treated as a failed
    // submission.
    markSessionStale(sessionId);
    const { currency = 'HKD' } = session;
    const params = { sessionId, submittedPrice, currency };
    showOutcome(navigation, { name: 'PricingSubmitted', params });
  }

  // The route gets no submittedPrice here, because the price typed last may differ from the one
  // that arrived.
  function dismiss() {
    setProblem(undefined);
    // An earlier price has arrived, possibly one whose answer was lost.
    if (hasSubmitted) showOutcome(navigation, { name: 'PricingSubmitted', params: { sessionId } });
  }

  // The whole of submit is one task, including the wait for a reread, so isBusy covers that wait
  // as well.
  return { isBusy, problem, dismiss, submit: (price: number) => void run(() => submit(price)) };
}
