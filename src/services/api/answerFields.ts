import type { UnknownRecord } from '../../utils/record';

/**
 * Helpers to read the answers of the ticket back end, which aren't uniform: a field comes in camel
 * case or snake case, and an id as a number or a string.
 */

/** The value of the first of these keys that isn't empty. */
export function firstOf(record: UnknownRecord, ...keys: string[]): unknown {
  const key = keys.find((name) => !['', null, undefined].includes(record[name] as string));
  return key === undefined ? undefined : record[key];
}

/** A non-negative integer, also from a string; the fallback for anything else. */
export function countOf(value: unknown, fallback: number): number {
  const count = value === null || value === undefined || value === '' ? NaN : Number(value);
  return Number.isFinite(count) ? Math.max(0, Math.trunc(count)) : fallback;
}

/** A number, also from a string; null for anything else. */
export function numberOf(value: unknown): number | null {
  const number = typeof value === 'string' && value.trim() !== '' ? Number(value) : value;
  return typeof number === 'number' && Number.isFinite(number) ? number : null;
}
