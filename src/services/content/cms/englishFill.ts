import type { Maybe } from './cmsTypes';

/** Newest first; what has no date comes last. */
export const byNewest = <T extends { publishedAt?: Maybe<string> }>(rows: T[]): T[] =>
  [...rows].sort(
    (a, b) => Date.parse(b.publishedAt ?? '1970') - Date.parse(a.publishedAt ?? '1970'),
  );

/** All documents of the language, and the English ones that have no counterpart among them. */
export function fillWithEnglish<T>(
  translated: readonly T[],
  english: readonly T[],
  keyOf: (row: T) => unknown,
  isKey: (key: unknown) => boolean = () => true,
): T[] {
  const told = new Set(translated.map(keyOf).filter(isKey));
  return [...translated, ...english.filter((row) => !told.has(keyOf(row)))];
}
