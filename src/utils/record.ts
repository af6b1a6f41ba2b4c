/** Readers for what comes from outside: nothing is taken for granted, nothing throws. */

export type UnknownRecord = Record<string, unknown>;

export const isRecord = (value: unknown): value is UnknownRecord =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** The members of an object, and none of anything else. */
export const asRecord = (value: unknown): UnknownRecord => (isRecord(value) ? value : {});

/** The rows of a list that are objects, and none of anything else. */
export const recordsOf = (value: unknown): UnknownRecord[] =>
  Array.isArray(value) ? value.filter(isRecord) : [];
