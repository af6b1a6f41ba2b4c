/*
 * Defines what is read of an event and how its English and translated versions become one. The
 * projections build on each other: the summary serves lists, the full one adds floor maps and the
 * home sections, and the copy holds what a translation may contribute. The merge takes the results
 * of the full and the copy projection, overlays the texts, then treats venue, location and home
 * sections separately.
 */
import { preferFilledText } from '../../../utils/text';
import type { CmsDocument, CmsImage, CmsSlug, Maybe } from '../cms/cmsTypes';
import { localizedLocationName, LOCATION_RECORD } from '../cms/groq';
import { mergeEnStructureWithTranslation } from '../cms/translation';
import {
  HOME_SECTIONS,
  HOME_SECTIONS_COPY,
  mergeHomeSections,
  type HomeSections,
} from '../home/homeSections';

export interface CmsLocation extends CmsDocument {
  name?: Maybe<string>;
  address?: Maybe<string>;
  directions?: Maybe<string>;
  accessibility?: Maybe<string>;
  timezone?: Maybe<string>;
  isActive?: Maybe<boolean>;
  coordinates?: unknown;
  venueType?: Maybe<string>;
  capacity?: Maybe<number>;
}

export interface CmsEvent extends CmsDocument, HomeSections {
  title?: Maybe<string>;
  slug?: Maybe<CmsSlug>;
  description?: Maybe<string>;
  startDate?: Maybe<string>;
  endDate?: Maybe<string>;
  venue?: Maybe<string>;
  heroImage?: Maybe<CmsImage>;
  floorMaps?: unknown;
  tags?: unknown;
  /** The back end's id of the event. */
  bookingId?: Maybe<string | number>;
  eventCode?: Maybe<string>;
  status?: Maybe<string>;
  capabilities?: Maybe<Record<string, unknown>>;
  isMainEvent?: Maybe<boolean>;
  location?: Maybe<CmsLocation>;
  /** CMS id of the location, in lists only. */
  eventLocationRef?: Maybe<string>;
}

const PLACE = `
  "venue": ${localizedLocationName('eventLocation')},
  "location": eventLocation->{${LOCATION_RECORD}}`;

export const EVENT_SUMMARY = `
  _id, _type, language, title, slug, description, "startDate": date, endDate, heroImage, tags,
  bookingId, status, capabilities, ${PLACE}`;

export const EVENT = `${EVENT_SUMMARY}, floorMaps, eventCode, isMainEvent, ${HOME_SECTIONS}`;

/**
 * Has no dates, booking id, status or capabilities, so a translation can't supply them and the
 * merged event keeps the English ones.
 */
export const EVENT_COPY = `
  _id, language, title, slug, description, heroImage, ${PLACE}, ${HOME_SECTIONS_COPY}`;

/** The English event with the texts of its translation. */
export function mergeEventWithHomeSections(
  english: Maybe<CmsEvent>,
  translated: Maybe<CmsEvent>,
): CmsEvent | null {
  const event = mergeEnStructureWithTranslation(english, translated, [
    'title',
    'slug',
    'description',
    'heroImage',
  ]);
  // Without a translation there is nothing to overlay, so the result of the first merge is final.
  if (!event || !translated) return event;
  // Address, directions and accessibility fall back to English only on null or undefined, so an
  // empty text in the translated location wins. The names go through preferFilledText instead.
  const place = translated.location;
  return {
    ...event,
    venue: preferFilledText(translated.venue, english?.venue),
    location: event.location
      ? {
          ...event.location,
          name: preferFilledText(place?.name, event.location.name) ?? event.location.name,
          address: place?.address ?? event.location.address,
          directions: place?.directions ?? event.location.directions,
          accessibility: place?.accessibility ?? event.location.accessibility,
        }
      : place,
    ...mergeHomeSections(english, translated),
  };
}
