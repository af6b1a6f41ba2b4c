/**
 * Types that many CMS documents share. A query returns null for each field that a document lacks,
 * so all fields but the ids are optional.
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

export interface GalleryPhoto {
  url: string;
  description?: string;
}

/** The fields of every translatable document. */
export interface CmsDocument {
  _id: string;
  _type?: Maybe<string>;
  language?: Maybe<string>;
}

/** An English document with its translation into the requested language. */
export interface Translatable<Base, Copy = Base> {
  baseDoc: Base;
  translatedDoc?: Maybe<Copy>;
}
