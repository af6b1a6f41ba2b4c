/*
 * Reads the active discover items with one cached query that joins in the event, its location and
 * the ticket types. Each row is an English document with an optional translation; readItem merges
 * the two, works out the venue line and tidies ids and categories. Order, mode, event and tickets
 * come from the English document, while a translation supplies texts, the hero image and an
 * address. A failed fetch is logged and gives an empty list.
 */
import type { LanguageCode } from '../../../i18n/i18n';
import { logError } from '../../../utils/logError';
import { preferFilledText } from '../../../utils/text';
import { discoverVenueLine } from '../../../utils/textOverlay';
import type { CmsDocument, CmsImage, Maybe, Translatable } from '../cms/cmsTypes';
import { CONTENT_CACHE_STRATEGY } from '../cms/contentConfig';
import type { ContentCore } from '../cms/contentCore';
import { localizedLocationName, withTranslation } from '../cms/groq';
import { readRows } from '../cms/reading';
import { mergeEnStructureWithTranslation } from '../cms/translation';
import {
  cleanTicketCategories,
  distinctIds,
  withTranslatedCategoryTitles,
  type StoredCategory,
  type TicketCategory,
} from './ticketCategories';

interface StoredItem extends CmsDocument {
  title?: Maybe<string>;
  subtitle?: Maybe<string>;
  overview?: Maybe<string>;
  ctaLabel?: Maybe<string>;
  heroImage?: Maybe<CmsImage>;
  badge?: Maybe<string>;
  order?: Maybe<number>;
  mode?: Maybe<string>;
  externalUrl?: Maybe<string>;
  /** CMS id of the event. */
  eventRef?: Maybe<string>;
  /** The back end's id of the event. */
  eventId?: Maybe<string | number>;
  eventDate?: Maybe<string>;
  eventEndDate?: Maybe<string>;
  venueAddress?: Maybe<string>;
  locationName?: Maybe<string>;
  translatedLocationName?: Maybe<string>;
  eventStatus?: Maybe<string>;
  discoverVisibility?: Maybe<string>;
  ticketTypeIds?: Maybe<Maybe<string>[]>;
  ticketCategories?: Maybe<StoredCategory[]>;
}

/**
 * Narrows what the CMS may leave out: the mode is one of two values, and both lists exist, though
 * they may be empty.
 */
export interface DiscoverItem extends StoredItem {
  mode: 'displayOnly' | 'sellable';
  venue?: Maybe<string>;
  ticketTypeIds: string[];
  ticketCategories: TicketCategory[];
}

const ITEM = `
  _id, _type, language, title, subtitle, overview, ctaLabel, heroImage, badge, order, mode,
  externalUrl, venueAddress,
  "eventRef": event._ref,
  "eventId": event->bookingId,
  "eventDate": event->date,
  "eventEndDate": event->endDate,
  "eventStatus": event->status,
  "discoverVisibility": event->capabilities.discoverVisibility,
  "locationName": event->eventLocation->name,
  "translatedLocationName": ${localizedLocationName('event->eventLocation')},
  "ticketTypeIds": ticketTypes[]->ticketTypeId,
  "ticketCategories": ticketCategories[]{
    _key, title, "ticketTypeIds": ticketTypes[]->ticketTypeId
  }`;

/**
 * The translated address and category titles are not in the merge list of readItem, which handles
 * them separately. Ids of ticket types are left out because they come from the English item.
 */
const ITEM_COPY = `
  _id, language, title, subtitle, overview, heroImage, ctaLabel, venueAddress,
  ticketCategories[]{_key, title}`;

function readItem(
  { baseDoc, translatedDoc }: Translatable<StoredItem>,
  language: LanguageCode,
): DiscoverItem | null {
  const item = mergeEnStructureWithTranslation(baseDoc, translatedDoc, [
    'title',
    'subtitle',
    'overview',
    'ctaLabel',
    'heroImage',
  ]);
  if (!item) return null;
  // An English item shows its address, or the name of its location if the address is null or
  // undefined. In other languages all four candidates go to discoverVenueLine, since a translation
  // may have only one of the two.
  const place =
    language === 'en'
      ? { venue: item.venueAddress ?? item.locationName }
      : {
          venueAddress: preferFilledText(translatedDoc?.venueAddress, item.venueAddress),
          locationName: preferFilledText(item.translatedLocationName, item.locationName),
          venue: discoverVenueLine({
            translatedVenueAddress: translatedDoc?.venueAddress,
            translatedLocationName: item.translatedLocationName,
            englishVenueAddress: item.venueAddress,
            englishLocationName: item.locationName,
          }),
        };
  // The spreads come first so that the cleaned values replace the stored ones. Category titles are
  // translated before the clean-up, so a category with a blank English title is kept if its
  // translation has one.
  return {
    ...item,
    ...place,
    mode: item.mode === 'displayOnly' ? 'displayOnly' : 'sellable',
    ticketTypeIds: distinctIds(item.ticketTypeIds),
    ticketCategories: cleanTicketCategories(
      withTranslatedCategoryTitles(item.ticketCategories, translatedDoc?.ticketCategories),
    ),
  };
}

/** The items of the discover screens, of all editions. */
export async function getDiscoverItems(
  core: ContentCore,
  language: LanguageCode = 'en',
): Promise<DiscoverItem[]> {
  try {
    // Only English documents are selected and translations are attached to them, so an item that
    // exists only in another language isn't listed. The language is part of the key because the
    // rows differ with it.
    const items = await core.fetchWithCache<Translatable<StoredItem>[]>(
      language === 'en' ? 'discover:items:v4:en' : `discover:items:v5:${language}`,
      `*[_type == "discoverItem" && language == "en" && isActive == true]
        | order(coalesce(order, 9999) asc)${withTranslation(language, ITEM, ITEM_COPY)}`,
      { language },
      CONTENT_CACHE_STRATEGY.event,
      { useCdn: false },
    );
    return readRows(items, (item) => readItem(item, language));
  } catch (error) {
    logError('[Sanity] Error fetching discover items:', error);
    return [];
  }
}
