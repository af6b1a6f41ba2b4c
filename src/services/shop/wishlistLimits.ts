/** A limit is a whole number above 0; anything else means that there is none. */
export const asLimit = (value: unknown): number | null =>
  typeof value === 'number' && Number.isInteger(value) && value > 0 ? value : null;
