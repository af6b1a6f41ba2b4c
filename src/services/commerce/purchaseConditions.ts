import { isRecord } from '../../utils/record';

/** A condition that the buyer must meet. The app only supports card rules. */
export interface PurchaseCondition {
  conditionId: string;
  /** "card_bin": the card must begin with 8 digits that the back end accepts. */
  type: string;
  label: string | null;
  /** When it is checked: before the purchase starts, at the payment, or both. */
  checkpoints: ('precheck' | 'payment')[];
}

/** The buyer's answers by condition id. */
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

/** Whether the answer has all 8 digits. */
const isPrefix = (answer: unknown) => String(answer ?? '').replace(/\D/g, '').length === 8;

/** The card rules that are checked before the purchase starts, without duplicates. */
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
