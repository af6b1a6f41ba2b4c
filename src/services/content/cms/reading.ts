import { logError } from '../../../utils/logError';
import type { Maybe } from './cmsTypes';

/** Reads the rows of a list. An invalid row is dropped and doesn't fail the list. */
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

/** Sorts by a text field, in the order of the phone's language. */
export const sortByText = <Field extends string, T extends { [Key in Field]?: Maybe<string> }>(
  rows: T[],
  field: Field,
): T[] => [...rows].sort((a, b) => (a[field] ?? '').localeCompare(b[field] ?? ''));

const startOf = ({ startTime }: { startTime?: Maybe<string> }) => {
  const instant = Date.parse(startTime ?? '');
  return Number.isNaN(instant) ? Number.MAX_SAFE_INTEGER : instant;
};

/** Sorts by start time. Rows without a valid one come last. */
export const sortByStart = <T extends { startTime?: Maybe<string> }>(rows: T[]): T[] =>
  [...rows].sort((a, b) => startOf(a) - startOf(b));
