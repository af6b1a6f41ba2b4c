import { isFilled } from '../../../utils/text';
import type { CmsDocument, Maybe } from './cmsTypes';
import { readRows } from './reading';

/** A translation as a query projects it: any field can be null. */
export type Copy<T> = { [Field in keyof T]?: T[Field] | null };

/**
 * Replaces the listed fields of an English document with their translations. An empty text or list
 * counts as a translation; only a missing one leaves the English value. The result has the
 * translation's id.
 */
export function mergeEnStructureWithTranslation<T extends CmsDocument>(
  base: Maybe<T>,
  translated: Maybe<Copy<T>>,
  fields: readonly (keyof T)[],
): T | null {
  if (!base) return (translated as Maybe<T>) ?? null;
  if (!translated) return base;
  const merged = { ...base };
  for (const field of fields) merged[field] = translated[field] ?? base[field];
  merged._id = translated._id ?? base._id;
  if (isFilled(translated.language)) merged.language = translated.language;
  return merged;
}

export interface TranslatedTag {
  text?: Maybe<string>;
  translatedText?: Maybe<string>;
}

/** Tags with their text in the requested language. */
export function localizeTagRows<T extends TranslatedTag>(
  rows: Maybe<Maybe<T>[]>,
  language: string,
): Omit<T, 'translatedText'>[] {
  return readRows(rows, ({ translatedText, ...tag }) => ({
    ...tag,
    text: language === 'en' ? tag.text : (translatedText ?? tag.text),
  }));
}
