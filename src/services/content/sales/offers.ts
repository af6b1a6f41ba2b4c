/*
 * Describes the CMS fields that several kinds of offer have in common, once as types and once as
 * the query text that fills them. Both must change together, since a field that is only in the
 * type isn't fetched by this list.
 */
import type { RichTextValue } from '../cms/cmsText';
import type {
  CmsColor,
  CmsDocument,
  CmsImage,
  FloorMapImage,
  MapPoint,
  Maybe,
} from '../cms/cmsTypes';
import { FLOOR_MAP_IMAGE, FLOOR_PIN, NAMED_FLOOR_MAP, TAGS } from '../cms/groq';

export interface CmsTag {
  _id?: string;
  text?: Maybe<string>;
  fontColor?: Maybe<CmsColor>;
  backgroundColor?: Maybe<CmsColor>;
}

/** The fields that ticket types and top-ups share: texts, look, place and validity. */
export interface CmsOffer extends CmsDocument {
  name?: Maybe<string>;
  brandMarkUrl?: Maybe<string>;
  /** Only `false` hides it, as with the other `show…` fields. */
  showBrandMark?: Maybe<boolean>;
  showOfferBadge?: Maybe<boolean>;
  offerBadge?: Maybe<string>;
  showStrikethrough?: Maybe<boolean>;
  compareAtPrice?: Maybe<number>;
  description?: Maybe<RichTextValue>;
  startDate?: Maybe<string>;
  /** A time of day, or a whole date-time. */
  startTime?: Maybe<string>;
  primaryColor?: Maybe<CmsColor>;
  secondaryColor?: Maybe<CmsColor>;
  termsConditions?: Maybe<RichTextValue>;
  tags: CmsTag[];
  locationName?: Maybe<string>;
  mapCoords?: Maybe<MapPoint>;
  mapInfo?: Maybe<FloorMapImage>;
  parentEvent?: Maybe<{ heroImage?: Maybe<CmsImage> }>;
}

/**
 * A bare list of fields without braces or a final comma, so a projection that embeds it and goes
 * on must add the comma. The map is the floor the document names, or else the first floor of its
 * parent event.
 */
export const OFFER_FIELDS = `
  _id, _type, language, name, description,
  "brandMarkUrl": brandMark.asset->url,
  showBrandMark, showOfferBadge, offerBadge, showStrikethrough, compareAtPrice,
  startDate, startTime, primaryColor, secondaryColor, termsConditions,
  "tags": ${TAGS},
  "locationName": location.area,
  "mapCoords": ${FLOOR_PIN},
  "mapInfo": coalesce(${NAMED_FLOOR_MAP}, parentEvent->floorMaps[0])${FLOOR_MAP_IMAGE},
  "parentEvent": parentEvent->{heroImage}`;
