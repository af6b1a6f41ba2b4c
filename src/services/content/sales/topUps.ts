/*
 * Reads the top-ups of the active event from the CMS and lays the texts of the wanted language
 * over the English documents. The full list comes from a cached query, passes row by row through
 * the merge and ends in a map keyed by the back end's id. A second, smaller query gives the ids
 * with isActive set to false, also as strings, so both results can be compared by id. Each query
 * is limited to the active event, whose id is part of the cache key.
 */
import type { LanguageCode } from '../../../i18n/i18n';
import { logError } from '../../../utils/logError';
import { preferFilledText } from '../../../utils/text';
import type { CmsImage, Maybe, Translatable } from '../cms/cmsTypes';
import { CACHE_CONFIG, CONTENT_CACHE_STRATEGY } from '../cms/contentConfig';
import type { ContentCore } from '../cms/contentCore';
import { NOT_A_DRAFT, withTranslation } from '../cms/groq';
import { readRows } from '../cms/reading';
import { localizeTagRows, mergeEnStructureWithTranslation } from '../cms/translation';
import { getMainEventId } from '../edition/activeEvent';
import { activeEventScopeClause, isActiveVisibilityClause } from '../edition/eventScope';
import { OFFER_FIELDS, type CmsOffer } from './offers';
import { distinctIds } from './ticketCategories';

export interface CmsTopUp extends CmsOffer {
  /** The back end's id of the top-up. */
  topupId: string;
  subtitle?: Maybe<string>;
  heroImage?: Maybe<CmsImage>;
}

const TOP_UP = `${OFFER_FIELDS}, topupId, subtitle, heroImage`;
const TOP_UP_COPY = `
  _id, language, name, subtitle, description, heroImage, termsConditions, offerBadge,
  "locationName": location.area`;

function readTopUp(
  { baseDoc, translatedDoc }: Translatable<CmsTopUp>,
  language: LanguageCode,
): CmsTopUp | null {
  const topUp = mergeEnStructureWithTranslation(baseDoc, translatedDoc, [
    'name',
    'subtitle',
    'description',
    'heroImage',
    'termsConditions',
    'offerBadge',
  ]);
  // The id can be a number or a string.
  const topupId = String(topUp?.topupId ?? '');
  // An id of 7 becomes '7' and an id of 0 becomes '0', as ?? replaces only null and undefined. A
  // row without an id has no key for the map, so it is dropped.
  if (!topUp || topupId === '') return null;
  return {
    ...topUp,
    topupId,
    locationName: preferFilledText(translatedDoc?.locationName, baseDoc.locationName),
    tags: localizeTagRows(baseDoc.tags, language),
  };
}

/** The top-ups of the active event by their id at the back end, as a string. */
export async function getAllTopUps(
  core: ContentCore,
  language: LanguageCode = 'en',
): Promise<Map<string, CmsTopUp>> {
  const activeEventId = await getMainEventId(core);
  const scope = isActiveVisibilityClause() + activeEventScopeClause(activeEventId);
  const version = language === 'en' ? 'v9' : 'v10';
  try {
    const rows = await core.fetchWithCache<Translatable<CmsTopUp>[]>(
      `topup:all:${version}:${activeEventId ?? 'any'}:${language}`,
      `*[_type == "topup" && language == "en"${scope}]${withTranslation(language, TOP_UP, TOP_UP_COPY)}`,
      { language, activeEventId },
      CONTENT_CACHE_STRATEGY.topup,
      { useCdn: false },
    );
    const topUps = readRows(rows, (row) => readTopUp(row, language));
    // If two rows have the same id, the later one replaces the earlier one.
    return new Map(topUps.map((topUp) => [topUp.topupId, topUp]));
  } catch (error) {
    // A failed query in English reaches the caller. In another language it is logged and gives an
    // empty map.
    if (language === 'en') throw error;
    logError('❌ [TopUp] Error fetching topups with language fallback:', error);
    return new Map();
  }
}

/** The ids of top-ups that the operator has taken off sale. Empty if they can't be read. */
export async function getHiddenTopUpIds(core: ContentCore): Promise<Set<string>> {
  try {
    const activeEventId = await getMainEventId(core);
    // The query asks for isActive == false itself, so its scope starts with the draft filter
    // instead of the visibility clause of the full list.
    const scope = NOT_A_DRAFT + activeEventScopeClause(activeEventId);
    const ids = await core.fetchWithCache<Maybe<string | number>[]>(
      `topup:hidden:v1:${activeEventId ?? 'any'}`,
      `*[_type == "topup" && language == "en" && isActive == false${scope}].topupId`,
      { activeEventId },
      CACHE_CONFIG.SHORT_LIVED,
      { useCdn: false },
    );
    return new Set(distinctIds(ids));
  } catch (error) {
    console.warn('[Sanity] Hidden top-up ids unavailable; catalogue stays visible', error);
    return new Set();
  }
}
