/*
 * Finds content pillars in the CMS and gives them the shape that callers use. The queries for
 * whole pillars attach the translation to the document they find; the two are merged, with
 * settings from English and texts and pictures from the translation, and only then do picture
 * references become URLs. Reads tied to the active event resolve it first, because their filter
 * and cache key depend on it. Lookups by id and by slug build a filter and a key and share
 * `findPillar`.
 */
import type { LanguageCode } from '../../../i18n/i18n';
import { isFilled } from '../../../utils/text';
import type { QueryParams } from '../cms/cmsClient';
import type { CmsDocument, CmsImage, CmsSlug, Maybe, Translatable } from '../cms/cmsTypes';
import { NEVER_FRESH, CACHE_CONFIG } from '../cms/contentConfig';
import type { ContentCore } from '../cms/contentCore';
import { NOT_A_DRAFT, withTranslation } from '../cms/groq';
import { readRows } from '../cms/reading';
import { getMainEventId } from '../edition/activeEvent';
import {
  activeEventScopeClause,
  bookingIdCondition,
  normalizeBookingIdParams,
} from '../edition/eventScope';
import { withoutDraft } from './orderBrands';

/** The settings that aren't translated: they always come from the English document. */
interface PillarSettings {
  slug?: Maybe<CmsSlug>;
  /** "partners" for the partners page. */
  appRole?: Maybe<string>;
  showInSidebar?: Maybe<boolean>;
  showOnHome?: Maybe<boolean>;
  sortOrder?: Maybe<number>;
  /** The kind of items: "schedule", "food", "brand" or "article". */
  type?: Maybe<string>;
  layoutStyle?: Maybe<string>;
  popupStyle?: Maybe<string>;
  showCategoryFilter?: Maybe<boolean>;
  displayYear?: unknown;
  enableSections?: Maybe<boolean>;
  sections?: Maybe<{ title?: Maybe<string>; sortOrder?: Maybe<number> }[]>;
}

/** A strand of the festival's programme, such as music or food, with its own page. */
export interface ContentPillar extends PillarSettings {
  _id: string;
  title?: Maybe<string>;
  description?: Maybe<string>;
  /**
   * Null for a pillar without an event, which is listed with those of the active one.
   */
  parentEventId: string | null;
  logoUrl: string | null;
  defaultMissingPictureUrl: string | null;
  /**
   * Ids as stored, so drafts keep their prefix until `orderBrands` strips it. Empty in the list of
   * all pillars, whose query leaves the order out.
   */
  brandOrderIds: string[];
}

/**
 * The shape that the queries return, with pictures still as references.
 */
export interface StoredPillar extends CmsDocument, PillarSettings {
  title?: Maybe<string>;
  description?: Maybe<string>;
  parentEventId?: Maybe<string>;
  logo?: Maybe<CmsImage>;
  defaultMissingPicture?: Maybe<CmsImage>;
  brandOrderIds?: Maybe<Maybe<string>[]>;
}

const LISTED_PILLAR = `
  _id, title, slug, appRole, "parentEventId": parentEvent._ref, showInSidebar, showOnHome,
  sortOrder, logo, description, type, layoutStyle, popupStyle, defaultMissingPicture,
  showCategoryFilter, displayYear, enableSections, sections, language`;

const PILLAR = `${LISTED_PILLAR}, "brandOrderIds": brandOrder[]._ref`;

/**
 * Takes the texts and pictures of the translation, even if they are empty, and the settings of the
 * English document.
 */
export function mergeContentPillarTranslation(
  english: StoredPillar,
  translated: Maybe<StoredPillar>,
): StoredPillar {
  if (!translated) return english;
  const { title, description, logo, defaultMissingPicture, language } = translated;
  // The English `_id` has to stay, because a pillar's items are queried by it. The role and the
  // event come from the translation only if English has none. The texts stand after the spread so
  // that even an empty one replaces the English.
  return {
    ...english,
    appRole: english.appRole ?? translated.appRole,
    parentEventId: english.parentEventId ?? translated.parentEventId,
    title,
    description,
    logo,
    defaultMissingPicture,
    language,
  };
}

/**
 * A missing event becomes null and a missing brand order an empty list; `isFilled` also drops null
 * entries from the order.
 */
export function mapContentPillarResolved(core: ContentCore, pillar: StoredPillar): ContentPillar {
  // The raw pictures and the language are taken out so that the spread doesn't carry them into the
  // result.
  const { logo, defaultMissingPicture, brandOrderIds, language: _, ...fields } = pillar;
  return {
    ...fields,
    parentEventId: pillar.parentEventId ?? null,
    logoUrl: core.getImageUrl(logo),
    defaultMissingPictureUrl: core.getImageUrl(defaultMissingPicture),
    brandOrderIds: Array.isArray(brandOrderIds) ? brandOrderIds.filter(isFilled) : [],
  };
}

const readPillar = (core: ContentCore, { baseDoc, translatedDoc }: Translatable<StoredPillar>) =>
  mapContentPillarResolved(core, mergeContentPillarTranslation(baseDoc, translatedDoc));

/** The pillars of the active event; with `type` only those of one type. */
export async function getAllContentPillarsComplete(
  core: ContentCore,
  language: LanguageCode = 'en',
  type?: string,
): Promise<ContentPillar[]> {
  const activeEventId = await getMainEventId(core);
  // The type goes into both the filter and the key. Without it in the key, the list of one type
  // could be served for another.
  const ofType = isFilled(type) ? ' && type == $type' : '';
  const rows = await core.fetchWithCache<Translatable<StoredPillar>[]>(
    `content_pillars_complete:v3:${activeEventId ?? 'any'}:${language}${isFilled(type) ? `:${type}` : ''}`,
    `*[_type == "contentPillar" && language == "en"${NOT_A_DRAFT}${ofType}${activeEventScopeClause(activeEventId)}]
      | order(sortOrder asc, title asc)${withTranslation(language, LISTED_PILLAR)}`,
    { language, activeEventId, type },
    CACHE_CONFIG.SHORT_LIVED,
    { useCdn: false },
  );
  return readRows(rows, (row) => readPillar(core, row));
}

/**
 * The food pillar of the event with this booking id, or of the active event if there is no booking
 * id.
 */
export async function getFoodPillarId(
  core: ContentCore,
  bookingId?: Maybe<string | number>,
): Promise<string | null> {
  // Events store the id as a number or a text, so 17 and `'17'` have to find the same pillar.
  const event = normalizeBookingIdParams(bookingId);
  const isAsked = isFilled(event.bookingIdStr);
  const activeEventId = isAsked ? null : await getMainEventId(core);
  // There is no event to search by, so no query is sent.
  if (!isAsked && activeEventId === null) return null;
  const ofEvent = isAsked
    ? bookingIdCondition('parentEvent->bookingId')
    : 'parentEvent._ref == $activeEventId';
  // The key names no language, as the query asks for English documents whatever the app shows.
  return core.fetchWithCache<string>(
    `content_pillar_food_${isAsked ? `booking_${event.bookingIdStr}` : activeEventId}`,
    `*[_type == "contentPillar" && language == "en" && type == "food"${NOT_A_DRAFT} && ${ofEvent}][0]._id`,
    { activeEventId, ...event },
    NEVER_FRESH,
  );
}

/**
 * Finds a pillar of the active edition. A missing one isn't cached, so it is searched again each
 * time.
 */
async function findPillar(
  core: ContentCore,
  language: LanguageCode,
  lookup: { key: string; filter: string; params: QueryParams; fresh?: boolean },
  activeEventId: string | null,
): Promise<ContentPillar | null> {
  // The callers' filter becomes part of the query text, while the value searched for goes in as a
  // parameter. The event clause makes a pillar of another edition come out as missing.
  const found = await core.fetchWithCache<Translatable<StoredPillar>>(
    `${lookup.key}_${activeEventId ?? 'any'}_${language}`,
    `*[_type == "contentPillar" && ${lookup.filter}${activeEventScopeClause(activeEventId)}][0]${withTranslation(language, PILLAR)}`,
    { language, activeEventId, ...lookup.params },
    CACHE_CONFIG.SHORT_LIVED,
    { fresh: lookup.fresh, useCdn: !lookup.fresh, cacheNull: false },
  );
  // An answer without `baseDoc` counts as missing too.
  return found?.baseDoc ? readPillar(core, found) : null;
}

export async function getContentPillarById(
  core: ContentCore,
  pillarId: string,
  language: LanguageCode = 'en',
  fresh = false,
): Promise<ContentPillar | null> {
  // Stripped before the key is built, so `drafts.food` and `food` share one cache entry and the
  // published document is read.
  const id = withoutDraft(pillarId);
  const lookup = { key: `content_pillar_id_v2_${id}`, filter: '_id == $id', params: { id }, fresh };
  return findPillar(core, language, lookup, await getMainEventId(core));
}

export async function getContentPillarBySlug(
  core: ContentCore,
  slug: string,
  language: LanguageCode = 'en',
): Promise<ContentPillar | null> {
  const activeEventId = await getMainEventId(core);
  // The language condition keeps a translation with the same slug from being taken as the base,
  // whose settings count.
  const lookup = {
    key: `content_pillar_v2_${slug}`,
    filter: 'slug.current == $slug && language == "en"',
    params: { slug },
  };
  return findPillar(core, language, lookup, activeEventId);
}
