import type { LanguageCode } from '../../../i18n/i18n';
import { logError } from '../../../utils/logError';
import type { QueryOptions, QueryParams } from './cmsClient';
import type { Maybe, Translatable } from './cmsTypes';
import type { ContentCore } from './contentCore';
import { withTranslation } from './groq';
import { readRows } from './reading';

export interface OverlayList<Base, Copy, Result> {
  key: (language: LanguageCode) => string;
  /** Selects and orders the English documents. */
  select: string;
  fields: string;
  copyFields: string;
  params?: QueryParams;
  ttl: number;
  options?: QueryOptions;
  merge: (base: Base, translated: Maybe<Copy>) => Maybe<Result>;
  /** The log message for when the translated list can't be read. */
  failure: string;
}

/** Reads a list with its translations, or only the English list if those can't be read. */
export async function readOverlayList<Base, Copy, Result>(
  core: ContentCore,
  language: LanguageCode,
  list: OverlayList<Base, Copy, Result>,
): Promise<Result[]> {
  const read = async (code: LanguageCode) => {
    const rows = await core.fetchWithCache<Translatable<Base, Copy>[]>(
      list.key(code),
      list.select + withTranslation(code, list.fields, list.copyFields),
      { language: code, ...list.params },
      list.ttl,
      list.options,
    );
    return readRows(rows, ({ baseDoc, translatedDoc }) => list.merge(baseDoc, translatedDoc));
  };
  if (language === 'en') return read('en');
  try {
    return await read(language);
  } catch (error) {
    logError(list.failure, error);
    return read('en');
  }
}
