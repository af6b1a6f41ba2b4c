import { answerWith, type FakeAnswer } from '../../testing/fakeBackEnd';
import { startAfresh } from '../../testing/fakeCms';
import { apiClient } from '../api/apiClient';
import type { WishlistItem } from './shopRecords';
import { wishlistService } from './wishlistService';

startAfresh();

const answering = (answer: FakeAnswer) => answerWith(apiClient, () => answer);

const TEE: WishlistItem = {
  variantId: 'tee-m',
  productId: 'tee',
  productTitle: 'T-shirt',
  variantTitle: 'M',
  quantity: 2,
  price: 220,
  image: '',
  bundleOnly: false,
  handle: 'tee',
  maxPerOrder: null,
};

test('reads products with or without edges, and drops invalid ones', async () => {
  const products = [{ node: { id: 'cap' } }, null, { title: 'No id' }, { id: 'tee' }];
  answering({ body: { data: { products } } });
  const none = { edges: [] };
  expect((await wishlistService.getProducts('shore')).products).toMatchObject([
    { id: 'cap', images: none, variants: none },
    { id: 'tee', images: none, variants: none },
  ]);
});

test.each([
  [4, 4],
  [0, null],
  [2.5, null],
  ['4', null],
])('a collection limit of %p counts as %p', async (maxPerOrder, limit) => {
  answering({ body: { products: [], collection: { maxPerOrder } } });
  expect((await wishlistService.getProducts()).collectionLimit).toBe(limit);
});

test('the active wishlist of a collection names it in either place', async () => {
  const wishlists = [
    { wishlist_id: 'a', metadata: { collection_handle: 'galley' } },
    { wishlist_id: 'b', metadata: null, collection_handle: 'shore' },
  ];
  answering({ body: { wishlists } });
  const found = ['galley', 'shore', 'paper'].map(
    async (handle) => (await wishlistService.getActiveWishlistForCollection(handle))?.wishlist_id,
  );
  expect(await Promise.all(found)).toEqual(['a', 'b', undefined]);
});

test('sends a wishlist with the field names of the till', async () => {
  const sent = answering({ body: { data: { wishlist: { wishlist_id: 'w' } } } });
  expect(await wishlistService.createWishlist([TEE])).toEqual({ wishlist: { wishlist_id: 'w' } });
  expect(sent[0]?.body).toEqual({
    items: [
      {
        variantId: 'tee-m',
        barcode: 'tee-m',
        productId: 'tee',
        product_title: 'T-shirt',
        variant_title: 'M',
        quantity: 2,
        price: 220,
        imageUrl: '',
      },
    ],
  });
});

test.each<[FakeAnswer, string]>([
  [{ status: 500, body: '<html></html>' }, 'Failed to create wishlist'],
  [{ status: 400, body: { error: 'Sold out' } }, 'Sold out'],
  [{ body: { success: false, error: 'Closed' } }, 'Closed'],
  [{ body: {} }, 'Network Error'],
])('a submission that is answered %j fails', async (answer, message) => {
  answering(answer);
  await expect(wishlistService.createWishlist([TEE])).rejects.toThrow(message);
});

test('an id is one path segment, and a refused cancellation fails', async () => {
  const sent = answering({ body: { success: false } });
  expect(await wishlistService.cancelWishlist('../me?x')).toBe(false);
  expect(sent[0]?.url).toBe('/api/shop/wishlist/..%2Fme%3Fx');
});
