/**
 * The small language that the festival's content is written in. An entry says each thing once, with
 * its texts side by side; `translated` makes the documents of it that the CMS would hold.
 */

export interface CmsDocument {
  _id: string;
  _type: string;
  [field: string]: unknown;
}

/** One value in up to three languages. What is left out is not translated yet. */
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

/** The value as one language has it; whatever is the same in all languages stays. */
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

/** A document that has no languages: settings, pictures, tags of the house. */
export function plain(type: string, id: string, fields: Record<string, unknown>): CmsDocument {
  return { _id: id, _type: type, ...fields };
}

/**
 * The English document, a sibling for each language that at least one of its texts is told in, and
 * the record that ties them together. References always name the English document.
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

/** What an editor is still working on: it never has siblings. */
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

/** Gives every entry of a list the key by which the CMS tells it from the others. */
export const keyed = <T extends object>(prefix: string, items: readonly T[]) =>
  items.map((item, index) => ({ _key: `${prefix}-${index + 1}`, ...item }));

/** The pixels of each kind of picture; a picture's id begins with its kind. */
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

/** For the back end's own answers, which know nothing of assets. */
export const picturePath = (id: PictureId) =>
  `/images/sandbox/production/${id}-${pictureSize(id).join('x')}.svg`;

const ASSET = /^image-(.+)-(\d+)x(\d+)-svg$/;

/** The asset documents of all pictures that the documents show. */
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
      // The server puts its own origin in front.
      url: `/images/sandbox/production/${id}-${width}x${height}.svg`,
      metadata: { dimensions: { width: Number(width), height: Number(height) } },
    });
  });
}
