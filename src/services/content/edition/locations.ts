/*
 * Reads locations from the CMS, as a whole list or one by id. The list takes its structure from
 * the English documents and lays the translated texts over them, while the single read is one
 * cached query.
 */
import type { LanguageCode } from '../../../i18n/i18n';
import type { Maybe } from '../cms/cmsTypes';
import { CONTENT_CACHE_STRATEGY } from '../cms/contentConfig';
import type { ContentCore } from '../cms/contentCore';
import { LOCATION_RECORD } from '../cms/groq';
import { readOverlayList } from '../cms/overlayList';
import { mergeEnStructureWithTranslation } from '../cms/translation';
import type { CmsLocation } from './eventRecord';

/** All locations, sorted by their English names. */
export const getAllLocations = (
  core: ContentCore,
  language: LanguageCode = 'en',
): Promise<CmsLocation[]> =>
  readOverlayList(core, language, {
    key: (code) => `location:all:${code}`,
    select: '*[_type == "location" && language == "en"] | order(name asc)',
    fields: `
      _id, _type, language, name, address, directions, accessibility, timezone, isActive,
      "coordinates": geoLocation.coordinates,
      "venueType": venueDetails.venueType, "capacity": venueDetails.capacity`,
    copyFields: '_id, language, name, address, directions, accessibility',
    ttl: CONTENT_CACHE_STRATEGY.location,
    // Just these four texts can come from a translation. Time zone, coordinates, venue type and
    // capacity stay English, as copyFields doesn't fetch them.
    merge: (base: CmsLocation, translated: Maybe<CmsLocation>) =>
      mergeEnStructureWithTranslation(base, translated, [
        'name',
        'address',
        'directions',
        'accessibility',
      ]),
    failure: '[Sanity] Error fetching locations:',
  });

/**
 * The id alone selects the document. The language is passed as a parameter and keeps the cache
 * entries apart, but doesn't filter.
 */
export const getLocationById = (
  core: ContentCore,
  id: string,
  language: LanguageCode = 'en',
): Promise<CmsLocation | null> =>
  core.fetchWithCache(
    `location:v2:${id}:${language}`,
    `*[_type == "location" && _id == $id][0]{${LOCATION_RECORD}}`,
    { id, language },
    CONTENT_CACHE_STRATEGY.location,
  );
