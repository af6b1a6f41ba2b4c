/*
 * Reads articles from the CMS as a full list, as featured ones, by date range or singly by id. The
 * list functions first ask for the main event's id, which shapes the clause in `select` and is
 * also passed as a parameter. For other languages the full and the featured list read the
 * translation and English in parallel and fill gaps with English, paired by `slugOf`, while the
 * date range returns the requested language alone. The full list queries the client directly, and
 * the other reads go through `fetchWithCache`.
 */
import type { LanguageCode } from '../../../i18n/i18n';
import { logError } from '../../../utils/logError';
import { isFilled } from '../../../utils/text';
import type { CmsDocument, CmsImage, CmsSlug, Maybe } from '../cms/cmsTypes';
import { CONTENT_CACHE_STRATEGY } from '../cms/contentConfig';
import type { ContentCore } from '../cms/contentCore';
import { byNewest, fillWithEnglish } from '../cms/englishFill';
import { getMainEventId } from '../edition/activeEvent';
import type { DateRange } from '../edition/events';
import { activeEventScopeClause } from '../edition/eventScope';

/**
 * Which fields are present depends on the query. `content`, for example, is selected only by
 * `getArticleById`.
 */
export interface CmsArticle extends CmsDocument {
  title?: Maybe<string>;
  subtitle?: Maybe<string>;
  slug?: Maybe<CmsSlug>;
  description?: unknown;
  publishedAt?: Maybe<string>;
  mainImage?: Maybe<CmsImage>;
  isFeatured?: Maybe<boolean>;
  author?: Maybe<CmsDocument & { name?: Maybe<string>; subtitle?: Maybe<string> }>;
  category?: Maybe<CmsDocument & { title?: Maybe<string>; slug?: Maybe<CmsSlug> }>;
  content?: unknown;
}

const SUMMARY = '_id, _type, language, title, subtitle, slug, description, publishedAt';

/** The slug of a translated article is the English one with its language at the end. */
const slugOf = ({ slug }: CmsArticle) => (slug?.current ?? '').replace(/-zh-Han[st]$/, '');

/** Selects the articles of the active edition in one language, newest first. */
const select = (activeEventId: string | null, more = '') =>
  `*[_type == "article" && language == $language${more}${activeEventScopeClause(activeEventId)}]
    | order(publishedAt desc)`;

export async function getAllArticles(
  core: ContentCore,
  language: LanguageCode = 'en',
): Promise<CmsArticle[]> {
  const activeEventId = await getMainEventId(core);
  const query = `${select(activeEventId)}{
    ${SUMMARY}, "mainImage": featuredImage, isFeatured,
    "author": author->{_id, name}, "category": category->{_id, title, slug}
  }`;
  const read = async (code: LanguageCode) =>
    (await core.client.fetch<CmsArticle[]>(query, { language: code, activeEventId })) ?? [];
  // This read is outside the `try`, so a failed English request reaches the caller. For other
  // languages a failed read is logged and ends in English articles or an empty list.
  if (language === 'en') return read('en');
  try {
    const [translated, english] = await Promise.all([read(language), read('en')]);
    // `slugOf` gives both versions one key: `salt-zh-Hans` and `salt` both become `salt`. The
    // combined list is then put in order again, since it comes from two sorted lists.
    return byNewest(fillWithEnglish(translated, english, slugOf));
  } catch (error) {
    logError('❌ [Sanity] Error fetching articles:', error);
  }
  try {
    // The `await` is needed: without it the promise would leave the function before it fails, and
    // the `catch` below would never run.
    return await read('en');
  } catch (error) {
    logError('❌ [Sanity] English fallback also failed:', error);
    return [];
  }
}

/**
 * The id already determines the document, so the cache key needs neither the language nor the
 * event.
 */
export const getArticleById = (core: ContentCore, id: string): Promise<CmsArticle | null> =>
  core.fetchWithCache(
    `article:${id}`,
    `*[_type == "article" && _id == $id][0]{
      ${SUMMARY}, mainImage, isFeatured, content,
      "author": author->{_id, name, subtitle, imageSet},
      "category": category->{_id, title, slug, description}
    }`,
    { id },
    CONTENT_CACHE_STRATEGY.article,
  );

export async function getFeaturedArticles(
  core: ContentCore,
  language: LanguageCode = 'en',
  limit = 5,
): Promise<CmsArticle[]> {
  const activeEventId = await getMainEventId(core);
  // The cache key holds everything that changes the answer. Without an active event, five English
  // articles are stored under `article:featured:v2:any:en:5`.
  const read = async (code: LanguageCode) =>
    (await core.fetchWithCache<CmsArticle[]>(
      `article:featured:v2:${activeEventId ?? 'any'}:${code}:${limit}`,
      `${select(activeEventId, ' && isFeatured == true')}[0...$limit]{${SUMMARY}, mainImage}`,
      { language: code, limit, activeEventId },
      CONTENT_CACHE_STRATEGY.article,
    )) ?? [];
  if (language === 'en') return read('en');
  try {
    const [translated, english] = await Promise.all([read(language), read('en')]);
    // Each read can return up to `limit` articles, so the filled list can be longer. It is sorted
    // before it is cut, so that the newest ones remain.
    return byNewest(fillWithEnglish(translated, english, slugOf, isFilled)).slice(0, limit);
  } catch (error) {
    logError('[Sanity] Error fetching featured articles:', error);
    // If English fails here too, the error reaches the caller, whereas `getAllArticles` ends with
    // an empty list.
    return read('en');
  }
}

export async function getArticlesByDateRange(
  core: ContentCore,
  { startDate, endDate }: DateRange,
  language: LanguageCode = 'en',
): Promise<CmsArticle[]> {
  const activeEventId = await getMainEventId(core);
  // Both ends of the range are included.
  const within = ' && publishedAt >= $startDate && publishedAt <= $endDate';
  const articles = await core.fetchWithCache<CmsArticle[]>(
    `article:range:v2:${activeEventId ?? 'any'}:${startDate}:${endDate}:${language}`,
    `${select(activeEventId, within)}{${SUMMARY}, mainImage, "category": category->{_id, title}}`,
    { startDate, endDate, language, activeEventId },
    CONTENT_CACHE_STRATEGY.article,
  );
  return articles ?? [];
}
