/*
 * Lists press articles of the active event in the wanted language and tells whether there are any.
 * The event is resolved first, because both the cache key and the query depend on it. The query
 * finds English documents and attaches their translations, and a translation then replaces its
 * English document as a whole.
 */
import type { LanguageCode } from '../../../i18n/i18n';
import type { CmsDocument, CmsImage, Maybe, Translatable } from '../cms/cmsTypes';
import { NEVER_FRESH } from '../cms/contentConfig';
import type { ContentCore } from '../cms/contentCore';
import { NOT_A_DRAFT, withTranslation } from '../cms/groq';
import { readRows } from '../cms/reading';
import { getMainEventId } from '../edition/activeEvent';
import { activeEventScopeClause, isActiveVisibilityClause } from '../edition/eventScope';

export interface MediaNewsItem extends CmsDocument {
  title?: Maybe<string>;
  image: string | null;
  url?: Maybe<string>;
  date?: Maybe<string>;
}

type MediaNewsRow = Omit<MediaNewsItem, 'image'> & { image?: Maybe<CmsImage> };

/** Press articles about the festival, newest first. */
export async function getMediaNews(
  core: ContentCore,
  language: LanguageCode = 'en',
): Promise<MediaNewsItem[]> {
  const activeEventId = await getMainEventId(core);
  const scope = isActiveVisibilityClause() + activeEventScopeClause(activeEventId);
  const rows = await core.fetchWithCache<Translatable<MediaNewsRow>[]>(
    `mediaNews:${activeEventId ?? 'any'}:${language}`,
    `*[_type == "mediaNews" && language == "en"${NOT_A_DRAFT}${scope}]
      | order(date desc)${withTranslation(language, '_id, title, image, url, date, language')}`,
    { language, activeEventId },
    NEVER_FRESH,
    { useCdn: false },
  );
  return readRows(rows, ({ baseDoc, translatedDoc }) => {
    // No field falls back on its own: a translation without a title is shown without one, even if
    // the English has one.
    const shown = translatedDoc ?? baseDoc;
    return { ...shown, image: core.getImageUrl(shown.image) };
  });
}

/**
 * Asks with the same key as the list, so both share one cache entry.
 */
export const hasMediaNews = async (core: ContentCore, language: LanguageCode = 'en') =>
  (await getMediaNews(core, language)).length > 0;
