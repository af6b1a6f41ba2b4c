/** In the order of the filter chips. */
export const FOOD_CUISINES = [
  'east_asian',
  'south_east_asian',
  'western',
  'drinks',
  'dessert',
] as const;

/** The list section for names that don't begin with a Latin letter. */
export const OTHERS_SECTION = '#';

const FAVOURITE_PREFIX = 'brand:';

/** The id that a booth has in every language; each translation has an `_id` of its own. */
export const foodBoothId = (booth: { _id: string; baseId?: string }) => booth.baseId ?? booth._id;

export const foodBoothFavoriteKey = (boothId: string) => FAVOURITE_PREFIX + boothId;

/** The ids of the booths in the list of favourites, which holds other kinds of favourites too. */
export const favouriteBoothIds = (favourites: readonly string[]) =>
  favourites
    .filter((key) => key.startsWith(FAVOURITE_PREFIX))
    .map((key) => key.slice(FAVOURITE_PREFIX.length));

export function foodBoothSectionKey(name: string): string {
  const initial = name.trim().charAt(0).toUpperCase();
  return /^[A-Z]$/.test(initial) ? initial : OTHERS_SECTION;
}

/** Splits a text at its blank lines. A single line break stays inside its paragraph. */
export const foodBoothParagraphs = (text: string | null | undefined): string[] =>
  (text ?? '')
    .split(/\n\s*\n/)
    .map((paragraph) => paragraph.trim())
    .filter((paragraph) => paragraph !== '');
