/*
 * Reads the activities that belong to an event, as a full list, within a time range, or one by id.
 * The queries share one summary projection and add what their screens need. In the full list,
 * activities in another language are matched with the English ones by booking id or title and the
 * result is sorted again. The two lists leave out cancelled, completed and inactive activities.
 */
import type { LanguageCode } from '../../../i18n/i18n';
import { logError } from '../../../utils/logError';
import type { CmsDocument, CmsSlug, Maybe } from '../cms/cmsTypes';
import { CONTENT_CACHE_STRATEGY } from '../cms/contentConfig';
import type { ContentCore } from '../cms/contentCore';
import { fillWithEnglish } from '../cms/englishFill';
import { LOCATION_RECORD } from '../cms/groq';
import { sortByStart } from '../cms/reading';
import type { CmsLocation } from './eventRecord';
import { subeventListVisibilityClause } from './eventScope';

export interface CmsSubEvent extends CmsDocument {
  title?: Maybe<string>;
  description?: unknown;
  startTime?: Maybe<string>;
  endTime?: Maybe<string>;
  /**
   * Only getSubEventsByEvent fetches this, because matchKey needs it there. The other two queries
   * leave it out.
   */
  bookingId?: Maybe<string | number>;
  event?: Maybe<{
    _id: string;
    title?: Maybe<string>;
    slug?: Maybe<CmsSlug>;
    /**
     * The dates of the event are filled by getSubEventById alone.
     */
    startDate?: Maybe<string>;
    endDate?: Maybe<string>;
  }>;
  location?: Maybe<CmsLocation>;
  artists?: Maybe<(CmsDocument & { name?: Maybe<string>; subtitle?: Maybe<string> })[]>;
  exhibitors?: Maybe<(CmsDocument & { exhibitorName?: Maybe<string> })[]>;
}

const SUMMARY = `
  _id, _type, language, title, description, startTime, endTime,
  "location": eventLocation->{${LOCATION_RECORD}}`;

/** The key of an activity is its booking id, else its title. */
const matchKey = ({ bookingId, title }: CmsSubEvent) =>
  bookingId === 0 || (bookingId ?? '') === '' ? title : bookingId;

export async function getSubEventsByEvent(
  core: ContentCore,
  eventId: string,
  language: LanguageCode = 'en',
): Promise<CmsSubEvent[]> {
  // The language is part of the key, so the English list that completes a translation shares its
  // cache entry with the one that English callers read.
  const read = async (code: LanguageCode) =>
    (await core.fetchWithCache<CmsSubEvent[]>(
      `subevent:event:v2:${eventId}:${code}`,
      `*[_type == "subevent" && references($eventId) && language == $language${subeventListVisibilityClause()}]
        | order(startTime asc){
          ${SUMMARY}, bookingId,
          "event": parentEvent->{_id, title, slug},
          "artists": artists[]->{_id, name, subtitle, imageSet},
          "exhibitors": exhibitors[]->{_id, exhibitorName, logo}
        }`,
      { eventId, language: code },
      CONTENT_CACHE_STRATEGY.subevent,
    )) ?? [];
  if (language === 'en') return read('en');
  try {
    const [translated, english] = await Promise.all([read(language), read('en')]);
    // Each list arrives in order of start time, but combining them can break that order, so it is
    // restored here. An activity with booking id 7 in both lists is the same one, while those with
    // booking id 0 are compared by title.
    return sortByStart(fillWithEnglish(translated, english, matchKey));
  } catch (error) {
    logError(`[Sanity] Error fetching subevents for event ${eventId}:`, error);
    // One failed read rejects both, so the English list is asked for again by itself. If that
    // fails as well, the error reaches the caller.
    return read('en');
  }
}

/**
 * Has no visibility clause, unlike the lists, so a cancelled or inactive activity can still be
 * opened by its id. The language must fit the document, and there is no fallback to English.
 */
export const getSubEventById = (
  core: ContentCore,
  id: string,
  language: LanguageCode = 'en',
): Promise<CmsSubEvent | null> =>
  core.fetchWithCache(
    `subevent:v2:${id}:${language}`,
    `*[_type == "subevent" && _id == $id && language == $language][0]{
      ${SUMMARY},
      "event": parentEvent->{_id, title, slug, "startDate": date, endDate},
      "artists": artists[]->{_id, language, name, subtitle, imageSet, bio, socialMedia, website},
      "exhibitors": exhibitors[]->{_id, language, exhibitorName, logo, description, category}
    }`,
    { id, language },
    CONTENT_CACHE_STRATEGY.subevent,
  );

/**
 * Only the start counts, and both bounds are included. For a range from 18:00 to 20:00, an
 * activity that starts at 20:00 is found, but one that runs from 17:30 to 19:00 isn't.
 */
export async function getSubEventsByTimeRange(
  core: ContentCore,
  eventId: string,
  startTime: string,
  endTime: string,
  language: LanguageCode = 'en',
): Promise<CmsSubEvent[]> {
  const subEvents = await core.fetchWithCache<CmsSubEvent[]>(
    `subevent:range:v2:${eventId}:${startTime}:${endTime}:${language}`,
    `*[
      _type == "subevent" && references($eventId) && language == $language
      && startTime >= $startTime && startTime <= $endTime${subeventListVisibilityClause()}
    ] | order(startTime asc){${SUMMARY}}`,
    { eventId, startTime, endTime, language },
    CONTENT_CACHE_STRATEGY.subevent,
  );
  return subEvents ?? [];
}
