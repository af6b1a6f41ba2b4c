/** In the order of their chips. */
export const FOOD_CUISINES = [
  'east_asian',
  'south_east_asian',
  'western',
  'drinks',
  'dessert',
] as const;

/** The section of the names that don't begin with a Latin letter. */
export const OTHERS_SECTION = '#';

const FAVOURITE_PREFIX = 'brand:';

/** The same in every language. */
export const foodBoothId = (booth: { _id: string; baseId?: string }) => booth.baseId ?? booth._id;

export const foodBoothFavoriteKey = (boothId: string) => FAVOURITE_PREFIX + boothId;

/** The booths among the keys of the favourites. */
export const favouriteBoothIds = (favourites: readonly string[]) =>
  favourites
    .filter((key) => key.startsWith(FAVOURITE_PREFIX))
    .map((key) => key.slice(FAVOURITE_PREFIX.length));

export function foodBoothSectionKey(name: string): string {
  const initial = name.trim().charAt(0).toUpperCase();
  return /^[A-Z]$/.test(initial) ? initial : OTHERS_SECTION;
}

/** A blank line parts paragraphs; a single line break stays inside its own. */
export const foodBoothParagraphs = (text: string | null | undefined): string[] =>
  (text ?? '')
    .split(/\n\s*\n/)
    .map((paragraph) => paragraph.trim())
    .filter((paragraph) => paragraph !== '');
