import type { LanguageCode } from '../../../i18n/i18n';
import { logError } from '../../../utils/logError';
import type { RichTextValue } from '../cms/cmsText';
import type { CmsDocument, Maybe, Translatable } from '../cms/cmsTypes';
import { CONTENT_CACHE_STRATEGY } from '../cms/contentConfig';
import type { ContentCore } from '../cms/contentCore';
import { NOT_A_DRAFT, translatedCopy, withTranslation } from '../cms/groq';
import { readOverlayList } from '../cms/overlayList';
import { readRows } from '../cms/reading';
import { getMainEventId } from '../edition/activeEvent';
import { strictEventScopeClause } from '../edition/eventScope';

export interface FaqCategory extends CmsDocument {
  title?: Maybe<string>;
  value?: unknown;
  description?: unknown;
  sortOrder?: Maybe<number>;
  isActive?: Maybe<boolean>;
}

export interface FaqItem extends CmsDocument {
  question?: Maybe<string>;
  answer?: Maybe<RichTextValue>;
  category?: Maybe<FaqCategory & { titleZhHans?: Maybe<string>; titleZhHant?: Maybe<string> }>;
  displayOrder?: Maybe<number>;
  isActive?: Maybe<boolean>;
}

const CATEGORY = '_id, _type, language, title, description, sortOrder, isActive';

const ENTRY = '_id, _type, language, question, answer, "displayOrder": sortOrder, isActive';

/**
 * The category is translated even if the entry isn't, so that the entry is listed under the
 * translated heading.
 */
const ENTRY_WITH_CATEGORY = `${ENTRY},
  "category": category->{
    _id, _type, sortOrder,
    "language": coalesce(${translatedCopy('language')}.language, language),
    "title": coalesce(${translatedCopy('title')}.title, title)
  }`;

const readEntry = ({ baseDoc, translatedDoc }: Translatable<FaqItem>): FaqItem => ({
  ...baseDoc,
  ...translatedDoc,
});

/** Selects the entries of the active event only, since those of other editions would be wrong. */
const shownIn = (type: 'faq' | 'faqCategory', activeEventId: string | null) =>
  `*[_type == "${type}" && language == "en" && isActive == true${NOT_A_DRAFT}${strictEventScopeClause(activeEventId)}]`;

export async function getAllFAQCategories(
  core: ContentCore,
  language: LanguageCode = 'en',
): Promise<FaqCategory[]> {
  const activeEventId = await getMainEventId(core);
  return readOverlayList(core, language, {
    key: (code) => `faqCategory:all:v3:${activeEventId ?? 'any'}:${code}`,
    select: `${shownIn('faqCategory', activeEventId)} | order(sortOrder asc, title asc)`,
    fields: CATEGORY,
    copyFields: CATEGORY,
    params: { activeEventId },
    ttl: CONTENT_CACHE_STRATEGY.faq,
    options: { useCdn: false },
    merge: (base: FaqCategory, translated: Maybe<FaqCategory>) => translated ?? base,
    failure: '[Sanity] Error fetching FAQ categories:',
  });
}

export async function getFAQCategoryById(
  core: ContentCore,
  id: string,
  language: LanguageCode = 'en',
): Promise<FaqCategory | null> {
  const read = (code: LanguageCode) =>
    core.fetchWithCache<FaqCategory>(
      `faqCategory:${id}:${code}`,
      `*[_type == "faqCategory" && _id == $id][0]{${CATEGORY}, value}`,
      { id },
      CONTENT_CACHE_STRATEGY.faq,
    );
  try {
    const category = await read(language);
    if (category || language === 'en') return category;
  } catch (error) {
    logError('[Sanity] Error fetching FAQ category:', error);
    if (language === 'en') return null;
  }
  return read('en');
}

export async function getAllFAQs(
  core: ContentCore,
  language: LanguageCode = 'en',
): Promise<FaqItem[]> {
  const activeEventId = await getMainEventId(core);
  const rows = await core.fetchWithCache<Translatable<FaqItem>[]>(
    `faq:all:v3:${activeEventId ?? 'any'}:${language}`,
    `${shownIn('faq', activeEventId)}
      | order(sortOrder asc, question asc)${withTranslation(language, ENTRY_WITH_CATEGORY, ENTRY)}`,
    { language, activeEventId },
    CONTENT_CACHE_STRATEGY.faq,
    { useCdn: false },
  );
  return readRows(rows, readEntry);
}

export async function getFAQById(
  core: ContentCore,
  id: string,
  language: LanguageCode = 'en',
): Promise<FaqItem | null> {
  const found = await core.fetchWithCache<Translatable<FaqItem>>(
    `faq:${id}:${language}`,
    `*[_type == "faq" && _id == $id][0]${withTranslation(language, ENTRY_WITH_CATEGORY, ENTRY)}`,
    { id, language },
    CONTENT_CACHE_STRATEGY.faq,
  );
  return found && readEntry(found);
}

/** Only returns entries in the requested language, without falling back to English. */
export async function getFAQsByCategoryId(
  core: ContentCore,
  categoryId: string,
  language: LanguageCode = 'en',
): Promise<FaqItem[]> {
  const items = await core.fetchWithCache<FaqItem[]>(
    `faq:category:${categoryId}:${language}`,
    `*[_type == "faq" && language == $language && references($categoryId) && isActive == true]
      | order(sortOrder asc){
        _id, _type, language, question, answer, "displayOrder": sortOrder,
        "category": category->{_id, _type, title, titleZhHans, titleZhHant, sortOrder}
      }`,
    { categoryId, language },
    CONTENT_CACHE_STRATEGY.faq,
  );
  return items ?? [];
}
