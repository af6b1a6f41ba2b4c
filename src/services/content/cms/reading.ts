import { logError } from '../../../utils/logError';
import { isFilled, textOf } from '../../../utils/text';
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

/** The order of the phone's language. Anything but a text or number counts as an empty text. */
export const compareTexts = (a: unknown, b: unknown): number => textOf(a).localeCompare(textOf(b));

/** Sorts by a text field. */
export const sortByText = <Field extends string, T extends { [Key in Field]?: Maybe<string> }>(
  rows: T[],
  field: Field,
): T[] => [...rows].sort((a, b) => compareTexts(a[field], b[field]));

const startOf = ({ startTime }: { startTime?: Maybe<string> }) => {
  const instant = Date.parse(startTime ?? '');
  return Number.isNaN(instant) ? Number.MAX_SAFE_INTEGER : instant;
};

/** Sorts by start time. Rows without a valid one come last. */
export const sortByStart = <T extends { startTime?: Maybe<string> }>(rows: T[]): T[] =>
  [...rows].sort((a, b) => startOf(a) - startOf(b));

/** Finds the entry of a translated list that belongs to an English one. */
export const entryWithKey = <T extends { _key?: Maybe<string> }>(
  entries: Maybe<Maybe<T>[]>,
  key: Maybe<string>,
): Maybe<T> => (isFilled(key) ? entries?.find((entry) => entry?._key === key) : null);
