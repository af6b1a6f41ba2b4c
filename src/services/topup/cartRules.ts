import {
  computeTopUpServiceFee,
  isPointsTopUp,
  resolveServiceFeeRate,
} from '../../utils/topUpFees';
import type { TopUp } from './topUpRecord';

const DEFAULT_MAX_QUANTITY = 50;

export interface TopUpCartLine {
  topUp: TopUp;
  quantity: number;
}

export type TopUpCartRefusal =
  'quantity_exceeded' | 'currency_mismatch' | 'mode_mismatch' | 'type_mismatch';

export type TopUpCartAddResult = { ok: true } | { ok: false; reason: TopUpCartRefusal };

/** The totals of the cart, in major units. */
export interface TopUpCartTotals {
  subTotal: number;
  serviceFee: number;
  total: number;
  currency: string;
  /** The rate of the first line. */
  serviceFeeRate: number;
}

const sum = (values: number[]) => values.reduce((total, value) => total + value, 0);

/** Excludes the service fee. */
export const lineAmount = ({ topUp, quantity }: TopUpCartLine): number =>
  (topUp.pricing.amount ?? 0) * quantity;

export const findLine = (lines: TopUpCartLine[], { id }: TopUp): TopUpCartLine | undefined =>
  lines.find(({ topUp }) => topUp.id === id);

export const getTopUpCartCurrency = (lines: TopUpCartLine[]): string =>
  lines[0]?.topUp.pricing.currency ?? 'HKD';

export const getTopUpCartItemCount = (lines: TopUpCartLine[]): number =>
  sum(lines.map(({ quantity }) => quantity));

export const isPointsCart = (lines: TopUpCartLine[]): boolean =>
  lines.length > 0 && lines.every(({ topUp }) => isPointsTopUp(topUp));

/**
 * The highest quantity of one order. Never below 1, since the status tells whether a top-up is sold
 * out.
 */
export function computeMaxTopUpQuantity(topUp: TopUp, originTicketGuid?: string | null): number {
  const perOrder = topUp.max_checkout_quantity ?? 0;
  const remaining = topUp.availability_details
    .flatMap(({ remaining_user, remaining_global }) => [remaining_user, remaining_global])
    .filter((count): count is number => count !== undefined && count >= 0);
  const forTicket = topUp.per_origin_ticket[originTicketGuid ?? '']?.remaining ?? Infinity;
  const limit = Math.min(perOrder >= 1 ? perOrder : DEFAULT_MAX_QUANTITY, forTicket, ...remaining);
  return Math.max(1, Math.floor(limit));
}

/** An order can only hold one top-up, in a quantity up to its limit. */
export function validateTopUpCartAddition(
  lines: TopUpCartLine[],
  topUp: TopUp,
  quantity: number,
  originTicketGuid?: string | null,
): TopUpCartAddResult {
  const refuse = (reason: TopUpCartRefusal) => ({ ok: false, reason }) as const;
  if (!(quantity >= 1 && quantity <= computeMaxTopUpQuantity(topUp, originTicketGuid))) {
    return refuse('quantity_exceeded');
  }
  const [first] = lines;
  if (!first) return { ok: true };
  if (getTopUpCartCurrency(lines) !== topUp.pricing.currency) return refuse('currency_mismatch');
  if (isPointsTopUp(first.topUp) !== isPointsTopUp(topUp)) return refuse('mode_mismatch');
  return findLine(lines, topUp) ? { ok: true } : refuse('type_mismatch');
}

/** The fee is rounded per line, as at the back end. */
export function computeTopUpCartTotals(lines: TopUpCartLine[]): TopUpCartTotals {
  // Removes the binary rounding error: 1.1 * 50 is slightly above 55, and would be shown as
  // "55.00".
  const toCents = (amount: number) => Math.round(amount * 100) / 100;
  const subTotal = toCents(sum(lines.map(lineAmount)));
  const serviceFee = sum(
    lines.map((line) =>
      computeTopUpServiceFee(lineAmount(line), line.topUp.pricing.service_fee_rate),
    ),
  );
  return {
    subTotal,
    serviceFee,
    total: toCents(subTotal + serviceFee),
    currency: getTopUpCartCurrency(lines),
    serviceFeeRate: resolveServiceFeeRate(lines[0]?.topUp.pricing.service_fee_rate),
  };
}

/** Removes top-ups that the operator has taken off sale in the CMS. */
export const excludeHiddenTopUps = (topUps: TopUp[], hiddenIds: ReadonlySet<string>): TopUp[] =>
  hiddenIds.size === 0 ? topUps : topUps.filter(({ id }) => !hiddenIds.has(String(id)));
