/*
 * Checks how booths are filtered, sorted and grouped by letter, which letters are offered, and how
 * an introduction is split into paragraphs. Sections are flattened to short strings, so one
 * comparison covers their keys, their booths and the order of both.
 */
import type { FoodBooth } from '../../../services/content/programme/foodBooths';
import { foodBoothParagraphs } from '../../../utils/foodBooths';
import { availableLetters, buildBoothSections, type FoodBoothFilter } from './boothSections';

/**
 * The same name for each booth shows that sorting and grouping go by baseName. The id is the
 * trimmed baseName, which makes the expected strings readable.
 */
const booth = (baseName: string, ...cuisines: string[]) =>
  ({ _id: baseName.trim(), baseName, name: '檔', cuisines }) as FoodBooth;

/**
 * Deliberately unsorted, with a digit, an accent, and leading spaces before a small letter: apple
 * still belongs under A and before Avocado, while 7 Sparks and Éclair go under #.
 */
const BOOTHS = [
  booth('7 Sparks', 'western'),
  booth('Zest', 'drinks'),
  booth('Avocado'),
  booth('Éclair', 'dessert'),
  booth('  apple', 'dessert', 'drinks'),
];

// One matching cuisine is enough, but different criteria must all hold: Avocado is a favourite yet
// has no cuisine, so favourites with drinks gives nothing.
test.each<[Partial<FoodBoothFilter>, string[]]>([
  [{}, ['A: apple, Avocado', 'Z: Zest', '#: 7 Sparks, Éclair']],
  [{ cuisines: ['drinks', 'dessert'] }, ['A: apple', 'Z: Zest', '#: Éclair']],
  [{ selectedLetters: ['Z'] }, ['Z: Zest']],
  [{ showFavourites: true }, ['A: Avocado']],
  [{ showFavourites: true, cuisines: ['drinks'] }, []],
])('the booths that match %j', (chosen, expected) => {
  // The row's values come last and override the empty defaults. Of the two keys passed below, the
  // bare 'Zest' matches no booth, as a favourite needs the 'brand:' prefix.
  const filter = { cuisines: [], showFavourites: false, selectedLetters: [], ...chosen };
  expect(
    buildBoothSections(BOOTHS, filter, ['brand:Avocado', 'Zest']).map(
      ({ key, data }) => `${key}: ${data.map(({ _id }) => _id).join(', ')}`,
    ),
  ).toEqual(expected);
});

test('the available letters depend on the chosen cuisines', () => {
  // The letters come in the order of the booths, Zest before apple, and not sorted.
  expect(availableLetters(BOOTHS, ['drinks'])).toEqual(['Z', 'A']);
});

test('only a blank line separates paragraphs', () => {
  // A line holding just a space counts as blank, also with Windows line ends, while a single line
  // break stays inside its paragraph. Blank lines at the end add no empty paragraph.
  expect(foodBoothParagraphs(' One\nline \r\n \r\nTwo\n\n\n')).toEqual(['One\nline', 'Two']);
});
