/*
 * Finds the one CMS document that belongs to a booking id and returns it with its gaps filled from
 * its event. All the candidates go into a single GROQ query, whose `coalesce` picks the first that
 * exists, so precedence depends entirely on the order in which they are listed. A failure is
 * logged and gives null, just as an unknown id does.
 */
import type { LanguageCode } from '../../../i18n/i18n';
import { logError } from '../../../utils/logError';
import { isFilled } from '../../../utils/text';
import type { CmsDocument, FloorMapImage, MapPoint, Maybe } from '../cms/cmsTypes';
import { NEVER_FRESH } from '../cms/contentConfig';
import type { ContentCore } from '../cms/contentCore';
import {
  AREA,
  FLOOR_MAP_IMAGE,
  FLOOR_PIN,
  localizedLocationName,
  NAMED_FLOOR_MAP,
} from '../cms/groq';
import { getMainEventId } from '../edition/activeEvent';
import { bookingIdCondition, normalizeBookingIdParams } from '../edition/eventScope';

/** The CMS content of an event or activity with a booking id of the back end. */
export interface SubEventContent extends CmsDocument {
  /** An activity is a "subevent". */
  _type: 'event' | 'subevent';
  title?: Maybe<string>;
  startTime?: Maybe<string>;
  endTime?: Maybe<string>;
  description?: Maybe<string>;
  shortDescription?: Maybe<string>;
  requiresReservation?: Maybe<boolean>;
  subeventType?: Maybe<string>;
  /** Notes for visitors who book a slot. */
  important?: Maybe<string[]>;
  /** Notes for visitors who are invited. */
  notices?: Maybe<string[]>;
  bookingId?: Maybe<string | number>;
  parentEventId?: Maybe<string>;
  locationName?: Maybe<string>;
  imageUrl?: Maybe<string>;
  mapInfo?: Maybe<FloorMapImage>;
  mapCoords?: Maybe<MapPoint>;
}

/**
 * Serves events and activities alike. An event has no parent, so the paths through `parentEvent`
 * give null and its own `venue` comes last. An activity's own values precede those of its event.
 */
const FIELDS = `{
  _id, _type, language, title,
  "startTime": coalesce(startTime, date),
  "endTime": coalesce(endTime, endDate),
  description, shortDescription, requiresReservation, subeventType, important, notices, bookingId,
  "parentEventId": parentEvent._ref,
  "locationName": coalesce(
    ${AREA},
    ${localizedLocationName('eventLocation')},
    ${localizedLocationName('parentEvent->eventLocation')},
    parentEvent->venue,
    venue
  ),
  "imageUrl": coalesce(heroImage.asset->url, parentEvent->heroImage.asset->url),
  "mapInfo": coalesce(${NAMED_FLOOR_MAP}, floorMaps[0])${FLOOR_MAP_IMAGE},
  "mapCoords": coalesce(${FLOOR_PIN}, eventLocation->coordinates)
}`;

/**
 * The order sets the preference. For English both conditions are the same, which merely repeats a
 * candidate.
 */
const LANGUAGES = ['language == $language', 'language == "en"'];

/**
 * Finds the content of a booking id. Events take precedence over activities, then the active
 * edition over others, then the requested language over English.
 */
export async function getSubEventByBookingId(
  core: ContentCore,
  bookingId: string | number,
  language: LanguageCode = 'en',
): Promise<SubEventContent | null> {
  try {
    const activeEventId = await getMainEventId(core);
    // The third kind includes the second; listing the active edition's activities first is what
    // prefers them. Without an active event the second kind is dropped.
    const kinds = [
      '_type == "event"',
      isFilled(activeEventId) && '_type == "subevent" && parentEvent._ref == $activeEventId',
      '_type == "subevent"',
    ].filter(isFilled);
    // Languages vary within a kind, so three kinds give six candidates, and an English event still
    // comes before an activity in the requested language.
    const candidates = kinds.flatMap((kind) =>
      LANGUAGES.map((spoken) => `*[${kind} && ${bookingIdCondition('bookingId')} && ${spoken}][0]`),
    );
    // The cache key uses the normalized text, so 512 and ' 512 ' share one entry.
    const id = normalizeBookingIdParams(bookingId);
    return await core.fetchWithCache<SubEventContent>(
      `subevent:booking:${id.bookingIdStr}:${language}`,
      `coalesce(${candidates.join(',\n')})${FIELDS}`,
      { language, activeEventId, ...id },
      NEVER_FRESH,
    );
  } catch (error) {
    logError('❌ [Sanity] Error fetching Event/SubEvent:', error);
    return null;
  }
}
