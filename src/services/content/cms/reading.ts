import { logError } from '../../../utils/logError';
import type { Maybe } from './cmsTypes';

/** Reads the documents of a list one by one: a broken one costs itself, not the list. */
export function readRows<Row extends object, Result>(
  rows: Maybe<Maybe<Row>[]>,
  read: (row: Row) => Maybe<Result>,
): Result[] {
  if (!Array.isArray(rows)) return [];
  return rows.flatMap((row) => {
    try {
      return (row && read(row)) ?? [];
    } catch (error) {
      logError('[Sanity]', 'A document could not be read', error);
      return [];
    }
  });
}

/** In the order of the texts as people see them. */
export const sortByText = <Field extends string, T extends { [Key in Field]?: Maybe<string> }>(
  rows: T[],
  field: Field,
): T[] => [...rows].sort((a, b) => (a[field] ?? '').localeCompare(b[field] ?? ''));

const startOf = ({ startTime }: { startTime?: Maybe<string> }) => {
  const instant = Date.parse(startTime ?? '');
  return Number.isNaN(instant) ? Number.MAX_SAFE_INTEGER : instant;
};

/** By start time; what has none that can be read comes last. */
export const sortByStart = <T extends { startTime?: Maybe<string> }>(rows: T[]): T[] =>
  [...rows].sort((a, b) => startOf(a) - startOf(b));
