/**
 * Shapes that many CMS documents share. A query answers null for every field that a document lacks,
 * so all but the ids are optional in the records.
 */
export type Maybe<T> = T | null | undefined;

export interface CmsReference {
  _ref?: string;
}

export interface CmsImage {
  _type?: string;
  asset?: Maybe<CmsReference & { _id?: string; url?: string }>;
  crop?: Maybe<{ top: number; bottom: number; left: number; right: number }>;
  hotspot?: Maybe<{ x: number; y: number; width: number; height: number }>;
}

export interface CmsColor {
  hex?: Maybe<string>;
}

export interface CmsSlug {
  current?: Maybe<string>;
}

export interface MapPoint {
  x: number;
  y: number;
}

/** A floor map's picture with its size in pixels. */
export interface FloorMapImage {
  imageUrl?: Maybe<string>;
  width?: Maybe<number>;
  height?: Maybe<number>;
}

/** One photo of a gallery. */
export interface GalleryPhoto {
  url: string;
  description?: string;
}

/** What every translatable document carries. */
export interface CmsDocument {
  _id: string;
  _type?: Maybe<string>;
  language?: Maybe<string>;
}

/** An English document with its sibling in the requested language. */
export interface Translatable<Base, Copy = Base> {
  baseDoc: Base;
  translatedDoc?: Maybe<Copy>;
}
