import {
  hasRichText,
  markedRichLines,
  normalizePortableTextValue,
  richTextPlain,
  type PortableTextBlock,
} from './cmsText';

const block = (text: string, fields: Partial<PortableTextBlock> = {}): PortableTextBlock => ({
  _type: 'block',
  children: [{ _type: 'span', text }],
  ...fields,
});
const picture = { _type: 'image' };
const NOTHING_TO_SEE = block('\u00A0\u200B\u2060 ');

test.each([
  ['a plain text', '  Hello ', 'Hello'],
  [
    'blocks, a picture among them',
    [block(' Hello '), picture, null, block('World')],
    'Hello\nWorld',
  ],
  ['blocks that show nothing', [NOTHING_TO_SEE, block('')], ''],
  ['no text at all', 12, ''],
])('the words of %s', (_, value, words) => {
  expect(richTextPlain(value)).toBe(words);
  expect(hasRichText(value)).toBe(words !== '');
});

test('empty lines go, also where the text is in pieces', () => {
  const spans = ['', '\n\nHello', '\n\n\n', 'World\n'].map((text) => ({ _type: 'span', text }));
  const value = [NOTHING_TO_SEE, picture, null, { _type: 'block', children: spans }] as never;
  const [first, text, ...others] = normalizePortableTextValue<PortableTextBlock[]>(value);
  expect(first).toBe(picture);
  expect(text?.children?.map((span) => span?.text)).toEqual(['', 'Hello', '\n', 'World']);
  expect(others).toEqual([]);
  expect(spans[1]?.text).toBe('\n\nHello');
});

test.each([
  ['a text of blanks', '  ', []],
  ['a plain text', ' one ', [' one ']],
  ['paragraphs', [block('one'), NOTHING_TO_SEE, block('two')], [block('one'), block('two')]],
  ['a list', [block('one'), block('two', { listItem: 'bullet' })], null],
  ['nothing', null, []],
])('the lines to mark in %s', (_, value, lines) => {
  expect(markedRichLines(value)).toEqual(lines);
});
