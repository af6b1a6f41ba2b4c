/*
 * Turns the list of food booths into the lettered sections of a list. The cuisine filter comes
 * first and is shared by both exports, so the letters offered and the sections shown agree on it.
 * Names, letters and order all come from `sortName`.
 */
import type { FoodBooth } from '../../../services/content/programme/foodBooths';
import {
  foodBoothFavoriteKey,
  foodBoothId,
  foodBoothSectionKey,
  OTHERS_SECTION,
} from '../../../utils/foodBooths';
import { groupBy } from '../../../utils/groupBy';
import { firstText } from '../../../utils/text';

/** An empty list means no filter. */
export interface FoodBoothFilter {
  cuisines: string[];
  showFavourites: boolean;
  selectedLetters: string[];
}

export interface BoothSection {
  /** A letter, or `OTHERS_SECTION`. */
  key: string;
  data: FoodBooth[];
}

/** Booths are sorted by their English names in every language. */
const sortName = (booth: FoodBooth) => firstText(booth.baseName, booth.name).trim();
const letterOf = (booth: FoodBooth) => foodBoothSectionKey(sortName(booth));

const ofCuisines = (booths: readonly FoodBooth[], cuisines: readonly string[]) =>
  booths.filter(
    (booth) => cuisines.length === 0 || cuisines.some((id) => booth.cuisines.includes(id)),
  );

/**
 * Ignores the favourites and the chosen letters, so choosing one letter doesn't remove the others
 * from the choice.
 */
export const availableLetters = (booths: readonly FoodBooth[], cuisines: readonly string[]) => [
  ...new Set(ofCuisines(booths, cuisines).map(letterOf)),
];

export function buildBoothSections(
  booths: readonly FoodBooth[],
  { cuisines, showFavourites, selectedLetters }: FoodBoothFilter,
  favourites: readonly string[],
): BoothSection[] {
  const collator = new Intl.Collator('en', { sensitivity: 'base' });
  // `filter` has made a new array, so sorting in place leaves the caller's booths as they were.
  const shown = ofCuisines(booths, cuisines)
    .filter(
      (booth) =>
        (!showFavourites || favourites.includes(foodBoothFavoriteKey(foodBoothId(booth)))) &&
        (selectedLetters.length === 0 || selectedLetters.includes(letterOf(booth))),
    )
    .sort((a, b) => collator.compare(sortName(a), sortName(b)));
  // `OTHERS_SECTION` goes last whatever its text is: B, others, A becomes A, B, others.
  return [...groupBy(shown, letterOf)]
    .sort(([a], [b]) => (a === OTHERS_SECTION || (b !== OTHERS_SECTION && a > b) ? 1 : -1))
    .map(([key, data]) => ({ key, data }));
}
