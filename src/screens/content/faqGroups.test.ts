/*
 * Checks `groupFaqs` with input out of order: an order of 0 counts as a real one, so `gate` comes
 * first, `other` with null comes last, and `stray`, having no category, is dropped.
 */
import { groupFaqs } from './faqGroups';

test('categories and questions are sorted by display order, and those without one come last', () => {
  const [food, gate, other] = [
    { _id: 'food', sortOrder: 3 },
    { _id: 'gate', sortOrder: 0 },
    { _id: 'other', sortOrder: null },
  ];
  const groups = groupFaqs([
    { _id: 'lost', category: other },
    { _id: 'nuts', category: food },
    { _id: 'stray', category: null },
    { _id: 'water', category: food, displayOrder: 2 },
    { _id: 'bags', category: gate },
  ]);
  expect(groups.map(({ id, entries }) => [id, ...entries.map(({ _id }) => _id)])).toEqual([
    ['gate', 'bags'],
    ['food', 'water', 'nuts'],
    ['other', 'lost'],
  ]);
});
