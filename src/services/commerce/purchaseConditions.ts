import { isRecord } from '../../utils/record';

/** What the back end asks of the buyer of something. The app acts on card rules only. */
export interface PurchaseCondition {
  conditionId: string;
  /** "card_bin": the card must begin with 8 digits that the back end accepts. */
  type: string;
  label: string | null;
  /** Before the purchase starts, at the payment, or both. */
  checkpoints: ('precheck' | 'payment')[];
}

/** What the buyer has typed, by condition. */
export type ConditionAnswers = Record<string, unknown>;

const isCheckpoint = (value: unknown) => value === 'precheck' || value === 'payment';

export function asPurchaseConditions(rows: unknown): PurchaseCondition[] {
  if (!Array.isArray(rows)) return [];
  return rows.filter(isRecord).flatMap(({ conditionId, type, label, checkpoints }) => {
    if (typeof conditionId !== 'string' || conditionId === '') return [];
    return {
      conditionId,
      type: typeof type === 'string' ? type : '',
      label: typeof label === 'string' ? label : null,
      checkpoints: Array.isArray(checkpoints) ? checkpoints.filter(isCheckpoint) : [],
    };
  });
}

const isCardRule = ({ type }: PurchaseCondition) => type === 'card_bin';

/** Whether the digits of an answer are the whole beginning of a card number. */
const isPrefix = (answer: unknown) => String(answer ?? '').replace(/\D/g, '').length === 8;

/** The card rules that are checked before the purchase starts, each once. */
export function precheckCardRules(
  conditions: PurchaseCondition[] | null | undefined,
): PurchaseCondition[] {
  const rules = (conditions ?? []).filter(
    (condition) => isCardRule(condition) && condition.checkpoints.includes('precheck'),
  );
  return rules.filter(
    ({ conditionId }, index) =>
      rules.findIndex((rule) => rule.conditionId === conditionId) === index,
  );
}

export const unansweredPrecheckRules = (
  conditions: PurchaseCondition[] | null | undefined,
  answers: ConditionAnswers,
): PurchaseCondition[] =>
  precheckCardRules(conditions).filter(({ conditionId }) => !isPrefix(answers[conditionId]));

export const hasCardRule = (conditions: PurchaseCondition[] | null | undefined): boolean =>
  (conditions ?? []).some(isCardRule);

export const hasTypedPrefix = (answers: ConditionAnswers | null | undefined): boolean =>
  Object.values(answers ?? {}).some(isPrefix);
