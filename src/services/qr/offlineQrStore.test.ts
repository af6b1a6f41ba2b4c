import { storage } from '../../platform/storage';
import { OfflineQrStore } from './offlineQrStore';

const names = { payload: 'payload_', shown: 'shown_', index: 'index' };
const isText = (value: unknown): value is string => typeof value === 'string';
const stored = async (name: string) =>
  JSON.parse((await storage.getItemAsync(name)) ?? 'null') as unknown;
const payloads = (...ids: string[]) => new Map(ids.map((id) => [id, id]));

let store: OfflineQrStore<string, string>;

beforeEach(async () => {
  jest.restoreAllMocks();
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
  store = new OfflineQrStore({
    ...names,
    tag: '[Test]',
    holdsPayload: isText,
    isDeviceBound: isText,
  });
  await store.clear();
  await storage.deleteItemAsync(names.index);
});

/** Makes every write or deletion of one entry fail. */
function spoil(operation: 'setItemAsync' | 'deleteItemAsync', entry: string) {
  const original = storage[operation] as (name: string, value?: string) => Promise<void>;
  return jest
    .spyOn(storage, operation)
    .mockImplementation((name: string, value?: string) =>
      name === entry ? Promise.reject(new Error('full')) : original(name, value),
    );
}

test('the index lists every id with an entry, even after parallel writes', async () => {
  const { generation } = store;
  await Promise.all([
    store.saveV3Cache(payloads('a', 'b'), generation),
    store.saveActiveQRCache('c', 'shown', generation),
    store.saveV3Cache(payloads('b', 'd'), generation),
    store.keepOnly(['a', 'b', 'c', 'd']),
    store.saveActiveQRCache('a', 'shown', generation),
  ]);
  expect(await stored(names.index)).toEqual(['a', 'b', 'c', 'd']);
  expect(await store.getActiveQRCache('a')).toBe('shown');
});

test('a failed write affects no other entry, and can still be cleared', async () => {
  spoil('setItemAsync', 'payload_a');
  await expect(store.saveV3Cache(payloads('a', 'b'), store.generation)).rejects.toThrow('full');
  expect([await stored(names.index), await stored('payload_b')]).toEqual([['a', 'b'], 'b']);
});

test('a payload that was requested before clearing is not stored afterwards', async () => {
  const { generation } = store;
  const before = store.saveV3Cache(payloads('a'), generation);
  const clearing = store.clear();
  await Promise.all([before, clearing, store.saveActiveQRCache('a', 'shown', generation)]);
  expect([await stored('payload_a'), await stored('shown_a'), await stored(names.index)]).toEqual([
    null,
    null,
    null,
  ]);
});

test('clearing tries every entry, and keeps the index while one is left', async () => {
  await store.saveV3Cache(payloads('a', 'b'), store.generation);
  const spoilt = spoil('deleteItemAsync', 'payload_a');
  await expect(store.clear()).rejects.toThrow();
  expect([await stored('payload_b'), await stored(names.index)]).toEqual([null, ['a', 'b']]);

  spoilt.mockRestore();
  await store.clear();
  expect([await stored('payload_a'), await stored(names.index)]).toEqual([null, null]);
});

test('both entries of a ticket that is gone are deleted', async () => {
  const { generation } = store;
  await store.saveV3Cache(payloads('a', 'b'), generation);
  await store.saveActiveQRCache('b', 'shown', generation);
  await store.keepOnly(['a', 'never seen']);
  expect([await stored('payload_b'), await stored('shown_b'), await stored(names.index)]).toEqual([
    null,
    null,
    ['a'],
  ]);
});

test('an unreadable index is kept; an invalid one is replaced', async () => {
  await store.saveV3Cache(payloads('a'), store.generation);
  jest.spyOn(storage, 'getItemAsync').mockRejectedValueOnce(new Error('locked'));
  await expect(store.saveV3Cache(payloads('b'), store.generation)).rejects.toThrow('locked');
  expect(await stored(names.index)).toEqual(['a']);

  await storage.setItemAsync(names.index, '["a"');
  await store.saveV3Cache(payloads('c'), store.generation);
  expect(await stored(names.index)).toEqual(['c']);
});

test('a payload that is read during a clearing is no longer good', async () => {
  await store.saveV3Cache(payloads('a'), store.generation);
  const read = storage.getItemAsync;
  jest.spyOn(storage, 'getItemAsync').mockImplementation(async (name) => {
    const text = await read(name);
    if (name === 'payload_a') void store.clear();
    return text;
  });
  const { payload, generation } = (await store.getV3Cache('a')) ?? {};
  expect(payload).toBe('a');
  expect(generation).not.toBe(store.generation);
});

test('a damaged payload counts as none', async () => {
  await storage.setItemAsync('payload_a', '{"damaged":true}');
  expect(await store.getV3Cache('a')).toBeNull();
});
