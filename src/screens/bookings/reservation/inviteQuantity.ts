type Count = number | null | undefined;

/** A whole number from 1 on. */
export function atLeastOne(count: Count): number {
  const whole = Math.floor(Number(count));
  return whole >= 1 ? whole : 1;
}

/** How many tickets one payment buys when `wanted` are asked for. */
export const quantityWithin = (wanted: Count, maxTicketsPerGuest: Count): number =>
  Math.min(atLeastOne(wanted), atLeastOne(maxTicketsPerGuest));

export const startingQuantity = (preselected: Count, maxTicketsPerGuest: Count): number =>
  Number.isInteger(preselected) ? quantityWithin(preselected, maxTicketsPerGuest) : 1;
