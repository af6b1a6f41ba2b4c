/*
 * Reads the charities with the given keys and reduces the rows to one per charity, in the
 * requested language if there is such a row. Missing texts become empty strings, and a failed read
 * gives an empty list.
 */
import type { LanguageCode } from '../../../i18n/i18n';
import { logError } from '../../../utils/logError';
import type { Maybe } from '../cms/cmsTypes';
import { CACHE_CONFIG } from '../cms/contentConfig';
import type { ContentCore } from '../cms/contentCore';

export interface CmsCharity {
  /** The charity's key at the voting back end. */
  _id: string;
  name: string;
  description: string;
  logoUrl: string | null;
}

interface StoredCharity {
  charityKey: string;
  language?: Maybe<string>;
  name?: Maybe<string>;
  description?: Maybe<string>;
  logoUrl?: Maybe<string>;
}

const CHARITIES = `*[_type == "charity" && charityKey in $refs && language in [$language, "en"]]{
  charityKey, language, name, description, "logoUrl": logo.asset->url
}`;

/** Returns each charity in the requested language, else in English. */
export async function getCharities(
  core: ContentCore,
  keys: readonly string[],
  language: LanguageCode = 'en',
): Promise<CmsCharity[]> {
  if (keys.length === 0) return [];
  try {
    // The keys are sorted in a copy, so the same set in another order hits the same cache entry
    // and the caller's array stays as it was.
    const rows = await core.fetchWithCache<StoredCharity[]>(
      `charities:${language}:${[...keys].sort().join(',')}`,
      CHARITIES,
      { refs: keys, language },
      CACHE_CONFIG.SHORT_LIVED,
    );
    const shown = new Map<string, StoredCharity>();
    for (const row of rows ?? []) {
      // A row in the requested language replaces an English one, but not the reverse, so the order
      // of the rows doesn't matter. The result follows the rows, not `keys`.
      if (!shown.has(row.charityKey) || row.language === language) shown.set(row.charityKey, row);
    }
    return [...shown.values()].map((row) => ({
      _id: row.charityKey,
      name: row.name ?? '',
      description: row.description ?? '',
      logoUrl: row.logoUrl ?? null,
    }));
  } catch (error) {
    logError('[Sanity] Error fetching charities:', error);
    return [];
  }
}
