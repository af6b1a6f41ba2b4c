import { inDisplayOrder, type MerchDisplayCard } from './merchCards';
import { readProducts, readWishlists } from './shopRecords';
import { collectionDisplay, usedNoteKey, wishlistShortCode } from './wishlistDisplay';
import { limitFor, lineLimit, overLimit } from './wishlistLimits';

/** `{ 'A-S': 2 }` is two units of product A in size S. */
const lines = (units: Record<string, number>, maxPerOrder: number | null = null) =>
  Object.entries(units).map(([variantId, quantity]) => ({
    variantId,
    productId: variantId.charAt(0),
    quantity,
    maxPerOrder,
  }));

test.each<[Record<string, number>, number | null, unknown, [number, string, number]]>([
  [{ 'A-S': 1, 'A-M': 1 }, null, null, [3, 'item', 5]],
  [{ A: 2, B: 1 }, 0, 4, [1, 'collection', 4]],
  [{ A: 3 }, null, 5, [2, 'item', 5]],
  [{ A: 3 }, 2, null, [0, 'item', 2]],
  [{ B: 5 }, null, 4, [0, 'collection', 4]],
  [{}, null, '2', [5, 'item', 5]],
])('%j leaves A (limit %p, collection %p) the room %j', (units, maxPerOrder, limit, expected) => {
  const { room, reason, max } = limitFor(lines(units), { id: 'A', maxPerOrder }, limit);
  expect([room, reason, max]).toEqual(expected);
});

test('a line does not count against itself', () => {
  const held = lines({ A: 2, B: 1 }, 3);
  expect(lineLimit(held, 'A', 4)).toEqual({ room: 3, reason: 'item', max: 3 });
  expect(lineLimit(held, 'C', 4)).toBeNull();
});

test.each<[Record<string, number>, number | null, boolean]>([
  [{}, 1, false],
  [{ A: 3, B: 1 }, 4, false],
  [{ A: 3, B: 2 }, 4, true],
  [{ 'A-S': 3, 'A-M': 3 }, null, true],
])('%j with a collection limit of %p is over a limit: %p', (units, limit, isOver) => {
  expect(overLimit(lines(units), limit)).toBe(isOver);
});

test('cards of one order keep their places, and one without an order goes last', () => {
  const cards = Object.entries({ none: undefined, preview: 2, collection: 2, first: 0 }).map(
    ([id, displayOrder]) => ({ id, displayOrder }) as MerchDisplayCard,
  );
  expect(inDisplayOrder(cards).map(({ id }) => id)).toEqual([
    'first',
    'preview',
    'collection',
    'none',
  ]);
});

const wishlist = (fields: object) => readWishlists([{ wishlist_id: 'w', ...fields }])[0]!;

test('fields of the wrong kind count as missing', () => {
  const variants = { edges: [{ node: { title: 'No id' } }, { node: { id: 'v', price: '12.50' } }] };
  expect(readProducts([{ id: 'p', title: {}, productType: 7, variants }])).toMatchObject([
    { title: '', productType: undefined, variants: { edges: [{ node: { price: 12.5 } }] } },
  ]);
  const odd = wishlist({
    qr_code_token: 7,
    items: [{ quantity: 0, price: 'free', image_url: 'u' }],
  });
  expect(odd.items).toMatchObject([{ quantity: 1, price: 0, imageUrl: 'u' }]);
  expect(wishlistShortCode(odd.qr_code_token)).toBe('XXXX');
});

test.each([
  [{ metadata: { collection_handle: 'galley' }, collection_handle: 'x' }, 'The Galley', 'apron'],
  [{ collection_handle: 'gone', collection_title: 'The Galley' }, 'The Galley', 'apron'],
  [{ collection_title: 'Wool' }, 'Wool', undefined],
  [{}, 'Gift Shop', undefined],
])('a wishlist of %j shows as %p', (fields, title, imageUrl) => {
  const collections = [
    { collectionHandle: '', title: '', thumbnailUrl: 'blank' },
    { collectionHandle: 'galley', title: 'The Galley', thumbnailUrl: 'apron' },
  ];
  expect(collectionDisplay(wishlist(fields), collections, 'Gift Shop')).toEqual({
    title,
    imageUrl,
  });
});

test.each([
  ['ACTIVE', '2030-01-01T13:00:00Z', undefined],
  ['COMPLETED', '2030-01-01T13:00:00Z', 'wishlist.usedCanScanAgain'],
  ['COMPLETED', '2030-01-01T11:00:00Z', 'wishlist.used'],
  ['COMPLETED', 'soon', 'wishlist.used'],
])('at noon a wishlist that is %s until %s says %p', (status, expires_at, key) => {
  expect(usedNoteKey(wishlist({ status, expires_at }), Date.UTC(2030, 0, 1, 12))).toBe(key);
});
