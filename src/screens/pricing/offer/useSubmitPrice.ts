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
} from '../../../services/api/errors';
import { markSessionStale } from '../../../services/pricing/pricingQueries';
import type { PricingSession } from '../../../services/pricing/pricingRecords';
import { pricingService } from '../../../services/pricing/pricingService';
import { formatMoneyParts } from '../../../utils/money';
import type { PricingProblem } from '../PricingErrorModal';
import { showOutcome } from '../pricingRouting';
import { isVoucherNoLongerHeldMessage } from '../pricingTexts';

function checkPrice(
  price: number,
  { face_value = 0, currency }: PricingSession,
  t: Translate,
): PricingProblem | undefined {
  if (!(price > 0)) {
    return {
      title: t('pricing.enterPrice.errorInvalidPrice'),
      message: t('pricing.enterPrice.errorInvalidPriceMsg'),
    };
  }
  if (price >= face_value) return undefined;
  const { label, amount } = formatMoneyParts(currency, face_value);
  return {
    title: t('pricing.enterPrice.errorPriceTooLow'),
    message: t('pricing.enterPrice.errorPriceTooLowMsg', { currency: label, amount }),
  };
}

const isNotOpen = (error: unknown) =>
  getApiErrorStatus(error) === 400 &&
  /cannot be accepting submissions/i.test(getApiErrorMessage(error, ''));

function problemOf(error: unknown, t: Translate): PricingProblem {
  const status = getApiErrorStatus(error);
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

export function useSubmitPrice(sessionId: string, session: PricingSession) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const { isBusy, run } = useOneAtATime();
  const [problem, setProblem] = useState<PricingProblem>();

  async function submit(submittedPrice: number) {
    const objection = checkPrice(submittedPrice, session, t);
    if (objection) return setProblem(objection);
    try {
      await pricingService.submitPrice(sessionId, submittedPrice);
    } catch (error) {
      if (!isNotOpen(error)) return setProblem(problemOf(error, t));
      return replaceOwnRoute(navigation, 'PricingSessionStatus', { sessionId, status: 'draft' });
    }
    markSessionStale(sessionId);
    const { currency = 'HKD' } = session;
    const params = { sessionId, submittedPrice, currency };
    showOutcome(navigation, { name: 'PricingSubmitted', params });
  }

  return {
    isBusy,
    problem,
    dismiss: () => setProblem(undefined),
    submit: (price: number) => void run(() => submit(price)),
  };
}
