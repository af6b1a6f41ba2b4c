import { useRef, useState } from 'react';

import {
  unansweredPrecheckRules,
  type PurchaseCondition,
} from '../../services/commerce/purchaseConditions';
import type { ConditionInputs } from '../../services/payments/cardPrefix';
import { CardPrefixModal } from './CardPrefixModal';

interface Request {
  answers: ConditionInputs;
  /** The digits just entered, kept from the confirmation until the dialog has closed. */
  typed?: ConditionInputs;
  end: (answers: ConditionInputs | null) => void;
}

/** Asks for the card digits that the purchase's rules still need. The screen renders `modal`. */
export function useCardPrefixGate() {
  const [rules, setRules] = useState<PurchaseCondition[]>([]);
  const request = useRef<Request | null>(null);

  const end = (answers: ConditionInputs | null) => {
    request.current?.end(answers);
    request.current = null;
  };

  /**
   * Resolves with all digits once the dialog has closed, or at once if none is missing. Resolves
   * with null if the buyer cancels or a newer request replaces this one.
   */
  const gate = (
    conditions: PurchaseCondition[] | null | undefined,
    held: ConditionInputs | null | undefined,
  ): Promise<ConditionInputs | null> => {
    const answers = held ?? {};
    const unanswered = unansweredPrecheckRules(conditions, answers);
    if (unanswered.length === 0) return Promise.resolve(answers);
    end(null);
    setRules(unanswered);
    return new Promise((resolve) => {
      request.current = { answers, end: resolve };
    });
  };

  const modal = (
    <CardPrefixModal
      visible={rules.length > 0}
      rules={rules}
      onCancel={() => {
        setRules([]);
        end(null);
      }}
      onConfirm={(typed) => {
        if (request.current) request.current.typed = typed;
        setRules([]);
      }}
      onClosed={() => {
        const { answers, typed } = request.current ?? {};
        if (typed) end({ ...answers, ...typed });
      }}
    />
  );
  return { gate, modal };
}
