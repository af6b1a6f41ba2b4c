/*
 * Searches events and articles by text, and fetches whole documents by their ids. Both functions
 * ask `core.client` directly instead of going through `fetchWithCache`, and neither catches an
 * error, so a failed request rejects to the caller. An answer of null becomes an empty list.
 */
import type { LanguageCode } from '../../../i18n/i18n';
import type { CmsDocument, CmsImage, CmsSlug, Maybe } from './cmsTypes';
import type { ContentCore } from './contentCore';

interface FoundDocument extends CmsDocument {
  title?: Maybe<string>;
  slug?: Maybe<CmsSlug>;
}

export interface ContentSearchResult {
  events: (FoundDocument & {
    description?: Maybe<string>;
    startDate?: Maybe<string>;
    heroImage?: Maybe<CmsImage>;
  })[];
  articles: (FoundDocument & { mainImage?: Maybe<CmsImage> })[];
}

/**
 * Events match in any language, articles only in `$language`. Each list is sorted newest first
 * before it is cut, and `[0...10]` excludes its end, so at most ten remain.
 */
const SEARCH = `{
  "events": *[_type == "event" && [title, description, venue] match $searchTerm]
    | order(date desc)[0...10]{_id, _type, title, slug, description, "startDate": date, heroImage},
  "articles": *[
    _type == "article" && language == $language && [title, subtitle, description] match $searchTerm
  ] | order(publishedAt desc)[0...10]{_id, _type, title, slug, mainImage}
}`;

export async function searchContent(
  core: ContentCore,
  term: string,
  language: LanguageCode = 'en',
): Promise<ContentSearchResult> {
  // The asterisks are wildcards: "art" is sent as "*art*".
  const params = { searchTerm: `*${term}*`, language };
  const found = await core.client.fetch<ContentSearchResult>(SEARCH, params);
  return { events: found?.events ?? [], articles: found?.articles ?? [] };
}

/** Whole documents, in no particular order. */
export async function getDocumentsByIds(
  core: ContentCore,
  ids: readonly string[],
): Promise<(CmsDocument & Record<string, unknown>)[]> {
  const documents = await core.client.fetch<(CmsDocument & Record<string, unknown>)[]>(
    '*[_id in $ids]',
    { ids },
  );
  return documents ?? [];
}
