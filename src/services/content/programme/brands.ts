import { isFilled } from '../../../utils/text';
import type { MapPoint, Maybe } from '../cms/cmsTypes';
import { FLOOR_PIN, NAMED_FLOOR_MAP } from '../cms/groq';

/** A position on an event's floor map. */
export interface PillarFloorMap {
  mapImageUrl: string;
  coordinates?: Maybe<MapPoint>;
  floorName?: Maybe<string>;
}

export interface BrandSocials {
  instagram?: Maybe<string>;
  website?: Maybe<string>;
  redNote?: Maybe<string>;
  facebook?: Maybe<string>;
}

export type StoredFloorMap = Maybe<Partial<Record<keyof PillarFloorMap, unknown>>>;

export const PILLAR_FLOOR_MAP = `"floorMap": {
  "floorName": location.floorMapSelection.floorName,
  "mapImageUrl": ${NAMED_FLOOR_MAP}.mapImage.asset->url,
  "coordinates": ${FLOOR_PIN}
}`;

/** A floor map without a picture is dropped. */
export const readFloorMap = (stored: StoredFloorMap): PillarFloorMap | undefined =>
  isFilled(stored?.mapImageUrl) ? (stored as PillarFloorMap) : undefined;

/** The fields that food booths and partner brands share. */
export const BRAND_FIELDS = `
  _id, name, introduction, language, logo,
  "boothNumber": location.boothNumber,
  ${PILLAR_FLOOR_MAP},
  "socials": {
    "instagram": instagramUrl,
    "website": websiteUrl,
    "redNote": redNoteUrl,
    "facebook": facebookUrl
  }`;
