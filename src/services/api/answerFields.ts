import type { UnknownRecord } from '../../utils/record';

/**
 * Readers for the answers of the ticket back end. It has grown: one field comes in camel case or in
 * snake case, and an id as a number or as text.
 */

/** The value of the first of these keys that holds something. */
export function firstOf(record: UnknownRecord, ...keys: string[]): unknown {
  const key = keys.find((name) => !['', null, undefined].includes(record[name] as string));
  return key === undefined ? undefined : record[key];
}

/** A whole number from 0 on, also from text; the fallback for what is no number. */
export function countOf(value: unknown, fallback: number): number {
  const count = value === null || value === undefined || value === '' ? NaN : Number(value);
  return Number.isFinite(count) ? Math.max(0, Math.trunc(count)) : fallback;
}

/** A number, also from text; null for what is none. */
export function numberOf(value: unknown): number | null {
  const number = typeof value === 'string' && value.trim() !== '' ? Number(value) : value;
  return typeof number === 'number' && Number.isFinite(number) ? number : null;
}
