/** Type guards for data from outside, such as answers of the back end. They never throw. */

export type UnknownRecord = Record<string, unknown>;

export const isRecord = (value: unknown): value is UnknownRecord =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** The value if it is an object, else an empty one. */
export const asRecord = (value: unknown): UnknownRecord => (isRecord(value) ? value : {});

/** The objects of a list, without its other values. Empty if the value isn't a list. */
export const recordsOf = (value: unknown): UnknownRecord[] =>
  Array.isArray(value) ? value.filter(isRecord) : [];
