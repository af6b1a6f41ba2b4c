import { inboxImageUrl, inboxWebLink } from './noticeLinks';
import { noticePieces } from './noticePieces';

jest.mock('../../config/env', () => {
  const { ENV } = jest.requireActual('../../config/env');
  return { ENV: { ...ENV, IS_SANDBOX: false, CMS_IMAGE_URL: 'https://pictures.example' } };
});

const longest = 'https://a.example/'.padEnd(2048, 'x');

it.each([
  [{ url: ' Fair.example/visit/ ' }, 'fair.example/visit'],
  [{ url: 'http://fair.example:8080/?q=1#top' }, 'fair.example:8080?q=1#top'],
  [{ url: '', params: '{"url":"fair.example"}' }, 'fair.example'],
  [{ url: longest }, longest.slice(8)],
])('accepts the link in %j', (metadata, label) => {
  expect(inboxWebLink(metadata)).toEqual({ href: `https://${label}`, label });
});

it.each([
  'mailto:a@fair.example',
  'javascript:alert(1)',
  'https://www.saltgrove.example@evil.example',
  'https://fair.example\\@evil.example',
  'https://fair.example/a b',
  'https://localhost',
  'https://router.LAN.',
  'https://intranet',
  'https://fair..example',
  'https://10.0.0.1',
  'https://0x7f.0x1',
  'https://[::1]',
  `${longest}x`,
])('rejects a link to %s, and does not fall back to the parameters', (url) => {
  expect(inboxWebLink({ url, params: { url: 'fair.example' } })).toBeUndefined();
});

it.each([
  [' HTTPS://Pictures.example:443/a.png', true],
  ['http://pictures.example/a.png', false],
  ['https://pictures.example.evil.example/a.png', false],
  ['https://pictures.example@evil.example/a.png', false],
])('shows the picture %s: %s', (address, isShown) => {
  expect(inboxImageUrl({ inboxImageUrl: address })).toBe(isShown ? address.trim() : undefined);
});

const piecesOf = (blocks: unknown, contentSource?: string) =>
  noticePieces({ bodyBlocks: { en: blocks }, contentSource }, 'en');

it('reads a formatted body and skips invalid parts', () => {
  const children = [null, { text: '' }, { text: ' a', marks: ['em', 7] }];
  const spans = [{ text: ' a', strong: false, italic: true }];
  expect(
    piecesOf([
      null,
      { text: ' Mind the gap ', intent: 'danger' },
      { _type: 'pushCallout', text: '  ' },
      { children, style: 'h2', listItem: 'bullet' },
      { children, style: 'h2', markDefs: 'none' },
      { children: 'none' },
    ]),
  ).toEqual([
    { kind: 'callout', intent: 'info', text: 'Mind the gap' },
    { kind: 'bullet', spans },
    { kind: 'heading', spans },
  ]);
  expect(piecesOf([{}])).toBeUndefined();
  expect(noticePieces({ bodyBlocks: { en: [{ text: 'a' }] } }, 'zh-Hant')).toBeUndefined();
});

it.each([
  ['https://www.saltgrove.example/a/', undefined, 'https://www.saltgrove.example/a/'],
  ['https://ferries.example/a/', undefined, undefined],
  ['http://ferries.example/a/', 'campaign', 'https://ferries.example/a'],
  ['https://ferries.local', 'campaign', undefined],
])('a word that links to %s (%s) opens %s', (href, source, opened) => {
  const markDefs = [{ _key: 'k', _type: 'link', href }];
  const [piece] = piecesOf([{ children: [{ text: 'a', marks: ['k'] }], markDefs }], source) ?? [];
  expect(piece).toMatchObject({ spans: [{ href: opened }] });
});
