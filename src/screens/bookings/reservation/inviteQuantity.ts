type Count = number | null | undefined;

/** Rounds down to a whole number, at least 1. */
export function atLeastOne(count: Count): number {
  const whole = Math.floor(Number(count));
  return whole >= 1 ? whole : 1;
}

/** Limits the wanted number of tickets to the invitation's maximum. */
export const quantityWithin = (wanted: Count, maxTicketsPerGuest: Count): number =>
  Math.min(atLeastOne(wanted), atLeastOne(maxTicketsPerGuest));

export const startingQuantity = (preselected: Count, maxTicketsPerGuest: Count): number =>
  Number.isInteger(preselected) ? quantityWithin(preselected, maxTicketsPerGuest) : 1;
