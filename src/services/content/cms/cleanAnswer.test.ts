/*
 * Runs `cleanAnswer` on small CMS answers and compares the whole result, so each row shows both
 * what is repaired and what passes through unchanged.
 */
import { cleanAnswer } from './cleanAnswer';

// Each row has a name, the stored answer and the cleaned one. The kind depends on the field's
// name: `slug` must be a record, so a plain text becomes null there. An invalid `_id` removes its
// record, while a record without that field stays.
test.each<[string, unknown, unknown]>([
  [
    'a value of another kind costs its field',
    { title: { odd: 1 }, name: 7, sortOrder: {}, isEnabled: [], items: 'one', slug: 'a' },
    { title: null, name: '7', sortOrder: null, isEnabled: null, items: null, slug: null },
  ],
  [
    'an empty entry costs itself',
    { infoSections: [null, { items: ['Bring a cup', null] }], cuisines: [{}, 'Soup'] },
    { infoSections: [{ items: ['Bring a cup'] }], cuisines: ['Soup'] },
  ],
  [
    'a record without a valid id costs its row',
    [{ _id: null, title: 'Lost' }, { _id: 'a', event: { _id: {} } }, { title: 'No id asked for' }],
    [{ _id: 'a', event: null }, { title: 'No id asked for' }],
  ],
  [
    'a text can be plain or in blocks, an id of the back end a number',
    { description: [{ _type: 'block' }], answer: 'Yes', bookingId: 24, eventId: '24' },
    { description: [{ _type: 'block' }], answer: 'Yes', bookingId: 24, eventId: '24' },
  ],
  [
    'a colour can be a text, a name a text by language, a pin or a position a number as text',
    { primaryColor: '#0af', name: { en: 'Day pass' }, mapCoords: { x: '12' }, sortOrder: '7' },
    { primaryColor: '#0af', name: 'Day pass', mapCoords: { x: '12' }, sortOrder: '7' },
  ],
  [
    'what no screen reads stays as it was stored',
    { imageSet: { cover: {} }, content: 'Text', socialMedia: { x: 'https://x.example' } },
    { imageSet: { cover: {} }, content: 'Text', socialMedia: { x: 'https://x.example' } },
  ],
])('%s', (_, answer, cleaned) => {
  // `toEqual` tells null from a missing field, so every field that is emptied has to be listed as
  // null.
  expect(cleanAnswer(answer)).toEqual(cleaned);
});
