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
  /** The card digits that the buyer has entered so far, by rule. */
  answers?: ConditionInputs | null;
  /** Asks the back end whether the digits satisfy the rules. */
  precheck: (answers: ConditionInputs) => Promise<unknown>;
  /** False once the buyer has undone what the check is for: its result is then dropped. */
  isWanted?: () => boolean;
  /** For the checkout, which validates the card itself: skips digits that have passed already. */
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

/** Lets only the latest precheck of a screen count, and none after unmounting. */
function usePrefixAttempt() {
  const [attempts] = useState(createAttempts);
  useEffect(() => attempts.cancelPending, [attempts]);
  return attempts;
}

/**
 * Checks the card rules before a purchase: asks for missing digits, then has the back end check
 * them. `clearAnswers` clears the digits that the purchase flow stores. The screen must render
 * `modal`.
 */
export function useCardCheck(clearAnswers?: () => void) {
  const { t } = useTranslation();
  const { gate, modal } = useCardPrefixGate();
  const { start, isCurrent, cancelPending } = usePrefixAttempt();

  const forget = () => {
    cancelPending();
    clearAnswers?.();
  };

  /** Returns the digits to continue with, or null if the buyer cancelled or the check failed. */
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
