/*
 * Pins down how a translation is laid over English content, in documents, tags, single texts and
 * locations. The cases differ mainly in what an empty value does: an empty title replaces the
 * English one, while a blank location name gives way to it.
 */
import { preferFilledText } from '../../../utils/text';
import { overlayLocationCopy, type LocationCopy } from '../../../utils/textOverlay';
import type { CmsDocument } from './cmsTypes';
import { localizeTagRows, mergeEnStructureWithTranslation } from './translation';

interface Section extends CmsDocument {
  title?: string | null;
  sortOrder?: number;
}

// Each row holds the English fields, the copy's fields and the expected result. Only `title` is
// listed for translation, so the copy's `sortOrder` of 9 is ignored and the English 2 stays. An
// empty title counts as translated, null doesn't.
test.each<[Partial<Section>, Partial<Section>, Partial<Section>]>([
  [
    { title: 'Food', sortOrder: 2 },
    { title: '美食', sortOrder: 9 },
    { title: '美食', sortOrder: 2 },
  ],
  [{ title: 'Food' }, { title: '' }, { title: '' }],
  [{ title: 'Food' }, { title: null }, { title: 'Food' }],
])('%j with the copy %j is %j', (base, copy, merged) => {
  const english: Section = { _id: 'a', language: 'en', sortOrder: 1, ...base };
  expect(
    mergeEnStructureWithTranslation(english, { _id: 'b', language: 'zh-Hant', ...copy }, ['title']),
  ).toEqual({ sortOrder: 1, ...merged, _id: 'b', language: 'zh-Hant' });
});

test('a document that exists in one language only is shown as it is', () => {
  const document: Section = { _id: 'a', title: 'Food' };
  // `toBe` checks that the very same object comes back, not a merged duplicate.
  expect(mergeEnStructureWithTranslation(document, null, ['title'])).toBe(document);
  expect(mergeEnStructureWithTranslation<Section>(null, document, ['title'])).toBe(document);
  expect(mergeEnStructureWithTranslation(null, undefined, [])).toBeNull();
});

test('tags show the text of the language, English where it is missing', () => {
  // The null row is dropped without failing the list, so three rows give two texts.
  const tags = [
    { _id: 'new', text: 'New', translatedText: '新' },
    null,
    { _id: 'hot', text: 'Hot', translatedText: null },
  ];
  const texts = (language: string) => localizeTagRows(tags, language).map((tag) => tag.text);
  expect(texts('zh-Hant')).toEqual(['新', 'Hot']);
  expect(texts('en')).toEqual(['New', 'Hot']);
  expect(localizeTagRows(null, 'en')).toEqual([]);
});

test('the first filled text counts, without its blanks', () => {
  // The number 7 is passed over too: only texts can be chosen.
  expect(preferFilledText(' ', null, 7, ' Hall 3 ', 'Hall 4')).toBe('Hall 3');
  expect(preferFilledText('', undefined)).toBeUndefined();
});

// A null `location` leaves an English text in place but replaces an English object. In the last
// row neither side has a place, and none may appear in the result.
test.each<[LocationCopy, LocationCopy, LocationCopy]>([
  [{ locationName: 'Pier' }, { locationName: ' ' }, { locationName: 'Pier' }],
  [{ locationName: 'Pier' }, { locationName: '碼頭' }, { locationName: '碼頭' }],
  [{ location: 'Pier' }, { location: null }, { location: 'Pier' }],
  [{ location: { area: 'Pier' } }, { location: null }, { location: null }],
  [{}, {}, {}],
])('the place of %j under the copy %j', (base, copy, place) => {
  const english = { title: 'Opening', note: 'English only', ...base };
  expect(overlayLocationCopy(english, { title: '開幕', note: '', ...copy })).toEqual({
    title: '開幕',
    note: '',
    ...place,
  });
});
