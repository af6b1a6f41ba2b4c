import type { Maybe } from './cmsTypes';

/** Sorts by date, newest first. Rows without a date come last. */
export const byNewest = <T extends { publishedAt?: Maybe<string> }>(rows: T[]): T[] =>
  [...rows].sort(
    (a, b) => Date.parse(b.publishedAt ?? '1970') - Date.parse(a.publishedAt ?? '1970'),
  );

/** Adds the English documents that have no translation to the translated ones. */
export function fillWithEnglish<T>(
  translated: readonly T[],
  english: readonly T[],
  keyOf: (row: T) => unknown,
  isKey: (key: unknown) => boolean = () => true,
): T[] {
  const translatedKeys = new Set(translated.map(keyOf).filter(isKey));
  return [...translated, ...english.filter((row) => !translatedKeys.has(keyOf(row)))];
}
