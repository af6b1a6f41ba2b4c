/**
 * Helpers for writing the festival's content. An entry has its texts in all languages, and
 * `translated` turns it into the documents that the CMS would contain.
 */

export interface CmsDocument {
  _id: string;
  _type: string;
  [field: string]: unknown;
}

/** A value in up to three languages. A missing one hasn't been translated. */
export interface Told<T = string> {
  en: T;
  hans?: T;
  hant?: T;
}

type Tongue = keyof Told;

export const LANGUAGES = { en: 'en', hans: 'zh-Hans', hant: 'zh-Hant' } as const;
const TRANSLATIONS = ['hans', 'hant'] as const;

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

const isTold = (value: unknown): value is Told<unknown> => isRecord(value) && 'en' in value;

/** Picks one language. Values without translations stay as they are. */
export function inTongue(value: unknown, tongue: Tongue): unknown {
  if (isTold(value)) return value[tongue];
  if (Array.isArray(value)) return value.map((item) => inTongue(item, tongue));
  if (!isRecord(value)) return value;
  return Object.fromEntries(
    Object.entries(value)
      .map(([field, item]) => [field, inTongue(item, tongue)] as const)
      .filter(([, item]) => item !== undefined),
  );
}

function isToldIn(value: unknown, tongue: Tongue): boolean {
  if (isTold(value)) return value[tongue] !== undefined;
  if (Array.isArray(value)) return value.some((item) => isToldIn(item, tongue));
  return isRecord(value) && Object.values(value).some((item) => isToldIn(item, tongue));
}

/** A document without translations, such as a setting, a picture or a tag. */
export function plain(type: string, id: string, fields: Record<string, unknown>): CmsDocument {
  return { _id: id, _type: type, ...fields };
}

/**
 * Returns the English document, one for each language with a translated text, and the record that
 * links them. References always point to the English one.
 */
export function translated(
  type: string,
  id: string,
  fields: Record<string, unknown>,
): CmsDocument[] {
  const sibling = (tongue: Tongue, siblingId: string): CmsDocument => ({
    _id: siblingId,
    _type: type,
    language: LANGUAGES[tongue],
    ...(inTongue(fields, tongue) as Record<string, unknown>),
  });
  const siblings = TRANSLATIONS.filter((tongue) => isToldIn(fields, tongue)).map((tongue) =>
    sibling(tongue, `${id}-${tongue}`),
  );
  const english = sibling('en', id);
  if (siblings.length === 0) return [english];
  const all = [english, ...siblings];
  return [
    ...all,
    plain('translation.metadata', `translations-${id}`, {
      translations: all.map((document) => ({ _key: document.language, value: to(document._id) })),
    }),
  ];
}

/** An unpublished draft. It has no translations. */
export function draft(type: string, id: string, fields: Record<string, unknown>): CmsDocument {
  return {
    _id: `drafts.${id}`,
    _type: type,
    language: 'en',
    ...(inTongue(fields, 'en') as Record<string, unknown>),
  };
}

export const to = (id: string) => ({ _type: 'reference', _ref: id });

export const toAll = (...ids: string[]) => ids.map((id) => ({ ...to(id), _key: id }));

export const slug = (current: string) => ({ _type: 'slug', current });

export const colour = (hex: string) => ({ _type: 'color', hex });

/** Adds the `_key` that the CMS requires for each item of a list. */
export const keyed = <T extends object>(prefix: string, items: readonly T[]) =>
  items.map((item, index) => ({ _key: `${prefix}-${index + 1}`, ...item }));

/** The size of each kind of picture in pixels. A picture's id starts with its kind. */
export const PICTURE_SIZES = {
  banner: [1200, 402],
  brand: [600, 200],
  dish: [800, 600],
  emblem: [400, 400],
  face: [800, 800],
  footer: [436, 124],
  goods: [800, 800],
  header: [1040, 184],
  hero: [1340, 644],
  icon: [240, 240],
  lineup: [1080, 1440],
  map: [1500, 1015],
  menu: [900, 1200],
  partner: [600, 600],
  powered: [460, 200],
  sign: [800, 800],
  story: [1200, 800],
  ticket: [1200, 800],
} as const;

export type PictureKind = keyof typeof PICTURE_SIZES;
export type PictureId = `${PictureKind}_${string}`;

const pictureSize = (id: PictureId) => PICTURE_SIZES[id.slice(0, id.indexOf('_')) as PictureKind];

export function picture(id: PictureId) {
  const [width, height] = pictureSize(id);
  return { _type: 'image', asset: to(`image-${id}-${width}x${height}-svg`) };
}

/** A picture's path, for answers of the back end. */
export const picturePath = (id: PictureId) =>
  `/images/sandbox/production/${id}-${pictureSize(id).join('x')}.svg`;

const ASSET = /^image-(.+)-(\d+)x(\d+)-svg$/;

/** The asset documents of all pictures in the given documents. */
export function assetsOf(documents: readonly CmsDocument[]): CmsDocument[] {
  const refs = new Set<string>();
  const collect = (value: unknown): void => {
    if (Array.isArray(value)) value.forEach(collect);
    else if (isRecord(value)) {
      if (typeof value._ref === 'string' && ASSET.test(value._ref)) refs.add(value._ref);
      Object.values(value).forEach(collect);
    }
  };
  documents.forEach(collect);
  return [...refs].map((ref) => {
    const [, id = '', width = '', height = ''] = ASSET.exec(ref) ?? [];
    return plain('sanity.imageAsset', ref, {
      // The server adds its own origin.
      url: `/images/sandbox/production/${id}-${width}x${height}.svg`,
      metadata: { dimensions: { width: Number(width), height: Number(height) } },
    });
  });
}
