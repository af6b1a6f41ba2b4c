import { useEffect, useState } from 'react';

import { useTranslation } from '../../i18n/i18n';
import {
  precheckCardRules,
  unansweredPrecheckRules,
  type PurchaseCondition,
} from '../../services/commerce/purchaseConditions';
import type { ConditionInputs } from '../../services/payments/cardPrefix';
import { guardCardPrefix } from './cardAlerts';
import { useCardPrefixGate } from './useCardPrefixGate';

export interface CardCheck {
  conditions: PurchaseCondition[] | null | undefined;
  /** What the buyer has typed so far. */
  answers?: ConditionInputs | null;
  /** Lets the back end judge the digits. */
  precheck: (answers: ConditionInputs) => Promise<unknown>;
  /** False once the buyer has taken back the tap that the check is for. */
  isWanted?: () => boolean;
  /** For the last step: digits that passed before aren't sent again, the order is judged anyway. */
  onlyIfUnanswered?: boolean;
}

function createAttempts() {
  let latest = 0;
  return {
    start: () => (latest += 1),
    isCurrent: (token: number) => token === latest,
    cancelPending: () => void (latest += 1),
  };
}

/** Of the prechecks of one screen only the latest counts, and none once the screen is gone. */
function usePrefixAttempt() {
  const [attempts] = useState(createAttempts);
  useEffect(() => attempts.cancelPending, [attempts]);
  return attempts;
}

/**
 * What stands before every purchase that may have a card rule. `clearAnswers` empties the digits
 * that the flow holds. The screen draws `modal` once.
 */
export function useCardCheck(clearAnswers?: () => void) {
  const { t } = useTranslation();
  const { gate, modal } = useCardPrefixGate();
  const { start, isCurrent, cancelPending } = usePrefixAttempt();

  const forget = () => {
    cancelPending();
    clearAnswers?.();
  };

  /** The answers to hold and go on with. Null means stop: the buyer has been told what is due. */
  const check = async ({
    conditions,
    answers: held,
    precheck,
    isWanted = () => true,
    onlyIfUnanswered = false,
  }: CardCheck): Promise<ConditionInputs | null> => {
    const toCheck = onlyIfUnanswered
      ? unansweredPrecheckRules(conditions, held ?? {})
      : precheckCardRules(conditions);
    const answers = await gate(conditions, held);
    if (answers === null || !isWanted()) return null;
    if (toCheck.length === 0) return answers;

    const token = start();
    const counts = () => isCurrent(token) && isWanted();
    const hasPassed = await guardCardPrefix(() => precheck(answers), t, forget, counts);
    return hasPassed && counts() ? answers : null;
  };

  return { check, forget, cancelPending, modal };
}
