/*
 * Checks how CMS text is drawn, from link targets and text marks to list numbering and malformed
 * input. The helpers build blocks in the shape the renderer reads: a mark that is an object
 * becomes a definition with its own key, and the span refers to it by that key. Each test renders
 * blocks or a plain string, then looks up the result by its words or role and compares flattened
 * styles, pressed targets or list markers.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Linking, StyleSheet } from 'react-native';

import { navigate } from '../../routing/navigationRef';
import type { MarkDefinition, PortableTextBlock } from '../../services/content/cms/cmsText';
import { CmsPortableText } from './CmsPortableText';
import { CmsRichText } from './CmsRichText';

// Jest hoists this call above the imports, so the component under test receives the mocked
// function as well.
jest.mock('../../routing/navigationRef', () => ({ navigate: jest.fn() }));

/** A text with its marks: `['words', 'strong', { _type: 'link', href: '…' }]`. */
type Span = [text: string, ...marks: (string | Omit<MarkDefinition, '_key'>)[]];

/**
 * Turns spans into a block whose marks are either plain names, kept as they are, or objects moved
 * to the block's definitions. Two object marks in one block get the keys m0 and m1.
 */
function block(style: string | null, ...spans: Span[]): PortableTextBlock {
  const markDefs: MarkDefinition[] = [];
  const children = spans.map(([text, ...marks]) => ({
    _type: 'span',
    text,
    marks: marks.map((mark) => {
      if (typeof mark === 'string') return mark;
      // The length is read before the push, so the first key is m0 and keys stay unique within the
      // block.
      const _key = `m${markDefs.length}`;
      markDefs.push({ ...mark, _key } as MarkDefinition);
      return _key;
    }),
  }));
  return { _type: 'block', style, listItem: null, level: null, markDefs, children };
}
/**
 * The list fields must follow the spread, because a block sets both to null.
 */
const entry = (listItem: string, level: number, text: string): PortableTextBlock => ({
  ...block('normal', [text]),
  listItem,
  level,
});

const styleOf = (text: string) => StyleSheet.flatten(screen.getByText(text).props.style);
const size = (name: string) => ({ _type: 'textSize', size: name });
const color = (name: string) => ({ _type: 'textColor', color: name });

// The href and the address go through Linking, while the legal text goes through the app's own
// navigation. Comparing the whole list of calls also proves that pressing the third link opens no
// URL.
test('links, e-mail addresses and names of legal texts open their targets', async () => {
  const open = jest.spyOn(Linking, 'openURL').mockResolvedValue();
  jest.spyOn(Linking, 'canOpenURL').mockResolvedValue(true);
  const text = block(
    null,
    ['our '],
    ['page', { _type: 'link', href: 'https://pier.example' }],
    ['captain', { _type: 'email', address: 'captain@pier.example' }],
    ['terms', { _type: 'appScreen', screen: 'termsMerch' }],
  );
  await render(<CmsRichText value={[text]} />);

  await fireEvent.press(screen.getByRole('link', { name: 'page' }));
  await fireEvent.press(screen.getByRole('link', { name: 'captain' }));
  await fireEvent.press(screen.getByRole('link', { name: 'terms' }));

  expect(open.mock.calls).toEqual([['https://pier.example'], ['mailto:captain@pier.example']]);
  expect(navigate).toHaveBeenCalledWith('TermsConditions', { documentType: 'merch' });
});

test('marks change the style of their text', async () => {
  await render(
    <CmsPortableText
      color="#FFFFFF"
      value={[
        block('normal', ['large', size('large')], ['body', size('body')], ['odd', size('vast')]),
        block('h3', ['title'], ['in title', size('larger')]),
        block('normal', ['accent', color('accent')], ['unknown', color('plaid')], ['new', 'blink']),
        block('normal', ['gone', 'strike-through'], ['both', 'strong', 'underline']),
      ]}
    />,
  );
  // A size counts only if it exceeds that of the block: 16 beats the 14 of a normal paragraph, but
  // 14 does not, nor does 18 inside a heading of 26. The name "vast" has no size at all.
  expect(styleOf('large')).toMatchObject({ fontSize: 16, lineHeight: 24 });
  for (const text of ['body', 'odd', 'in title']) expect(styleOf(text)?.fontSize).toBeUndefined();
  expect(styleOf('accent')?.color).toBe('#2196F3');
  // A colour name outside the palette sets nothing on the span itself.
  expect(styleOf('unknown')?.color).toBeUndefined();
  expect(styleOf('gone')).toMatchObject({ textDecorationLine: 'line-through', color: '#808080' });
  expect(screen.getByText('new')).toBeTruthy();
  expect(screen.getByRole('heading')).toHaveStyle({ color: '#FFFFFF', fontSize: 26 });
});

// The nested bullet does not interrupt the outer count, so "eat" is 2. The image ends the list, so
// "leave" starts again at 1.
test('the numbering of a list continues after a nested list', async () => {
  await render(
    <CmsPortableText
      value={[
        entry('number', 1, 'sit'),
        entry('bullet', 2, 'by the sea'),
        entry('number', 1, 'eat'),
        { _type: 'image' },
        entry('number', 1, 'leave'),
      ]}
    />,
  );
  // Markers have a plain string as their only child, which is how the filter separates them from
  // the words of the entries.
  const words = screen.getAllByText(/./).map((text) => text.props.children);
  expect(words.filter((word) => typeof word === 'string')).toEqual(['1.', '•', '2.', '1.']);
});

// Each row replaces one field of a valid block with data the types forbid: null entries, numbers,
// or an object or string in place of an array.
test.each([
  ['a mark definition', { markDefs: [null, 7, { _key: 'm', _type: 'link' }] }],
  ['all mark definitions', { markDefs: { m: null } }],
  ['a mark', { children: [{ _type: 'span', text: 'pier', marks: [null, 'strong'] }] }],
  ['all marks', { children: [null, { _type: 'span', text: 'pier', marks: 'strong' }] }],
])('the text is shown although %s is malformed', async (_case, broken) => {
  const text = { ...block('normal', ['pier', 'm']), ...broken } as unknown as PortableTextBlock;
  const picture = { _type: 'image', children: {} } as unknown as PortableTextBlock;
  await render(<CmsPortableText value={[text, picture]} />);
  expect(screen.getByText('pier')).toBeTruthy();
});

// The size 12 is raised to the minimum of 14, while the line height 16 is kept because it is not
// below 14. A zero-width space, which trim() would leave in place, must still count as no text.
test('a plain string is shown, and a text without visible characters is not', async () => {
  await render(<CmsRichText value=" plain " textStyle={{ fontSize: 12, lineHeight: 16 }} />);
  expect(screen.getByText('plain')).toHaveStyle({ fontSize: 14, lineHeight: 16 });
  await render(<CmsRichText value={[block('h1', ['\u200B'])]} />);
  expect(screen.toJSON()).toBeNull();
});
