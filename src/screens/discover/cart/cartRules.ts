import type { Translate } from '../../../i18n/textKeys';
import type { DiscoverCartParams } from '../../../routing/routes/discover';
import { numberOf } from '../../../services/api/answerFields';
import { getApiErrorBody, getApiErrorStatus, getRefusalCode } from '../../../services/api/errors';
import type { CartLine, DiscoverOrder } from '../../../services/discover/discoverPurchase';
import { refusalText } from '../refusalText';

export const linesOf = ({ items }: DiscoverOrder): CartLine[] =>
  items.map(({ ticketTypeId, quantity }) => ({ ticketTypeId, quantity }));

/** Adds or removes one ticket of a type. A line with 0 tickets is removed. */
export const withStep = (order: DiscoverOrder, ticketTypeId: string, step: 1 | -1): CartLine[] =>
  linesOf(order)
    .map((line) =>
      line.ticketTypeId === ticketTypeId ? { ticketTypeId, quantity: line.quantity + step } : line,
    )
    .filter(({ quantity }) => quantity > 0);

export function canRaise(
  { purchase, lineCaps, eventCap }: DiscoverCartParams,
  { ticketTypeId, quantity }: CartLine,
): boolean {
  const count = purchase.order.items.reduce((sum, line) => sum + line.quantity, 0);
  return quantity < (lineCaps?.[ticketTypeId] ?? Infinity) && count < (eventCap ?? Infinity);
}

/** The back end sends its error code in either of two fields. */
const refusesWith = (failure: unknown, code: string) =>
  getRefusalCode(failure) === code || getApiErrorBody(failure).error === code;

/** Explains why a valid code doesn't apply to these tickets. Undefined for other failures. */
export function explainUnfitCode(failure: unknown, t: Translate): string | undefined {
  if (refusesWith(failure, 'DISCOUNT_MINIMUM_NOT_MET')) {
    const body = getApiErrorBody(failure);
    const count = numberOf(body.min_quantity) ?? 0;
    const have = numberOf(body.eligible_quantity);
    return have === null
      ? t('discover.codeMinimumNeed', { count })
      : t('discover.codeMinimum', { have, count });
  }
  const isForOthers = refusesWith(failure, 'DISCOUNT_NOT_APPLICABLE');
  return isForOthers ? t('discover.codeNotApplicable') : undefined;
}

export function explainRefusedQuote(failure: unknown, t: Translate): string {
  if (getApiErrorStatus(failure) === 429 || refusesWith(failure, 'DISCOUNT_CODE_RATE_LIMIT')) {
    return t('discover.codeRateLimit');
  }
  if (refusesWith(failure, 'INVALID_DISCOUNT_CODE')) return t('discover.codeInvalid');
  return explainUnfitCode(failure, t) ?? refusalText(failure) ?? t('discover.rereserveFailed');
}
