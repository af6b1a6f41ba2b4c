import AsyncStorage from '@react-native-async-storage/async-storage';
import { QueryObserver } from '@tanstack/react-query';

import { queryClient } from '../../../config/queryClient';
import { fakeCms, startAfresh } from '../../../testing/fakeCms';
import { CACHE_CONFIG, SANITY_CONFIG } from './contentConfig';
import { ContentCore } from './contentCore';

const { MEDIUM_LIVED } = CACHE_CONFIG;
const TITLE = '*[_id == $id][0].title';

let now = 0;
startAfresh();
beforeEach(() => {
  now = 1_000_000;
  jest.spyOn(Date, 'now').mockImplementation(() => now);
});

const read = (core: ContentCore, id = 'a') =>
  core.fetchWithCache<string>(`event:${id}`, TITLE, { id }, MEDIUM_LIVED);

test('a fresh answer, even null, is taken from the cache; a stale one is fetched again', async () => {
  const cms = fakeCms([{ _id: 'a', title: 'Spring' }]);
  const core = new ContentCore();
  expect(await read(core)).toBe('Spring');
  expect(await read(core, 'none')).toBeNull();

  now += MEDIUM_LIVED - 1;
  expect(await read(core)).toBe('Spring');
  expect(await read(core, 'none')).toBeNull();
  expect(cms.queries).toHaveLength(2);

  now += 1;
  await read(core);
  expect(cms.queries).toHaveLength(3);

  // The phone's clock was a year ahead, and is corrected.
  now -= 365 * MEDIUM_LIVED;
  await read(core);
  expect(cms.queries).toHaveLength(4);
});

test('a start asks the CMS even with a stored copy, and uses the copy offline', async () => {
  const cms = fakeCms([{ _id: 'a', title: 'Spring' }]);
  await read(new ContentCore());
  cms.documents = [{ _id: 'a', title: 'Summer' }];
  expect(await read(new ContentCore())).toBe('Summer');

  cms.offline = true;
  now += 30 * MEDIUM_LIVED;
  expect(await read(new ContentCore())).toBe('Summer');
});

test('without a copy, the error names the key', async () => {
  fakeCms([]).offline = true;
  await expect(read(new ContentCore())).rejects.toThrow(
    'Failed to fetch event:a: Network request failed and no cached data available',
  );
});

describe('if the CMS refuses a query that bypasses its CDN', () => {
  const settings = { ...SANITY_CONFIG, apiUrl: 'https://live', cdnUrl: 'https://cdn' };
  const SPRING = { result: 'Spring' };

  test.each([
    [429, 200, 'GET', ['live', 'cdn'], 'Spring'],
    [503, 200, 'POST', ['live', 'cdn'], 'Spring'],
    [429, 429, 'GET', ['live', 'cdn'], 'failed'],
    [400, 200, 'GET', ['live'], 'failed'],
  ])('with %i, and the CDN answers %i to a %s, it asks %j', async (live, cdn, method, ...ends) => {
    const asked: string[] = [];
    globalThis.fetch = (async (address: string, { method: sentBy = 'GET' }: RequestInit) => {
      const { host } = new URL(address);
      asked.push(host);
      const status = host === 'live' ? live : cdn;
      return { ok: status === 200 && sentBy === method, status, json: async () => SPRING };
    }) as typeof fetch;

    // The URL of a long query would be too long, so it is sent by POST.
    const id = 'a'.repeat(method === 'POST' ? 20_000 : 1);
    const answer = new ContentCore(settings)
      .fetchWithCache('title', TITLE, { id }, MEDIUM_LIVED, { useCdn: false })
      .catch(() => 'failed');
    expect([asked, await answer]).toEqual(ends);
  });
});

test.each(['{"data":', 'null', '{"data":"old"}', '{"timestamp":1}'])(
  'the invalid stored copy %s is ignored',
  async (copy) => {
    const cms = fakeCms([{ _id: 'b', title: 'Autumn' }]);
    await read(new ContentCore(), 'b');
    await AsyncStorage.setItem('sanity_cache_event:a', copy);
    cms.offline = true;
    const core = new ContentCore();
    await expect(read(core)).rejects.toThrow('Failed to fetch event:a');
    expect(await read(core, 'b')).toBe('Autumn');
  },
);

test('a slow CMS is replaced by the stored copy, and its late answer is cached', async () => {
  fakeCms([{ _id: 'a', title: 'Spring' }]);
  const core = new ContentCore();
  await read(core);
  now += MEDIUM_LIVED;

  jest.useFakeTimers({ doNotFake: ['Date'] });
  let answer = (_: unknown) => {};
  globalThis.fetch = () => new Promise((resolve) => (answer = resolve as typeof answer));
  const waiting = read(core);
  await jest.advanceTimersByTimeAsync(5000);
  expect(await waiting).toBe('Spring');
  // The next read uses the copy at once, since the CMS is known to be slow.
  const next = read(core);
  await jest.advanceTimersByTimeAsync(1);
  expect(await next).toBe('Spring');

  answer({ ok: true, json: () => Promise.resolve({ result: 'Summer' }) });
  await jest.advanceTimersByTimeAsync(0);
  jest.useRealTimers();
  expect(await read(core)).toBe('Summer');
});

describe('with a slow CMS', () => {
  let core: ContentCore;
  beforeEach(async () => {
    fakeCms([
      { _id: 'a', title: 'Spring' },
      { _id: 'b', title: 'Spring' },
    ]);
    core = new ContentCore();
    await Promise.all([read(core), read(core, 'b')]);
    now += MEDIUM_LIVED;
    jest.useFakeTimers({ doNotFake: ['Date'] });
  });
  afterEach(() => jest.useRealTimers());

  const answerAfter = (seconds: number) => {
    const answer = { ok: true, json: () => Promise.resolve({ result: 'Summer' }) } as Response;
    globalThis.fetch = () => new Promise((resolve) => setTimeout(resolve, seconds * 1000, answer));
  };

  test('the query that got the copy is refetched after the late answer', async () => {
    answerAfter(6);
    const query = new QueryObserver(queryClient, {
      queryKey: ['title'],
      queryFn: () => read(core),
      gcTime: Infinity,
    });
    const stop = query.subscribe(() => {});
    await jest.advanceTimersByTimeAsync(5000);
    expect(query.getCurrentResult().data).toBe('Spring');
    await jest.advanceTimersByTimeAsync(2000);
    expect(query.getCurrentResult().data).toBe('Summer');
    stop();
  });

  test.each([
    ['a pull', () => (core.expireCaches(), read(core, 'b'))],
    ['a fresh read', () => core.fetchWithCache('event:b', TITLE, { id: 'b' }, 0, { fresh: true })],
  ])('%s still waits for its answer', async (_case, readAnew) => {
    answerAfter(60);
    void read(core);
    await jest.advanceTimersByTimeAsync(5000);
    answerAfter(2);
    const title = readAnew();
    await jest.advanceTimersByTimeAsync(2000);
    expect(await title).toBe('Summer');
  });
});

test('reads at the same time share one request, which goes to the host that they ask for', async () => {
  const cms = fakeCms([]);
  const core = new ContentCore({
    ...SANITY_CONFIG,
    cdnUrl: 'https://cdn.test',
    apiUrl: 'https://api.test',
  });
  await Promise.all([
    read(core),
    read(core),
    core.fetchWithCache('live', TITLE, { id: 'a' }, 0, { useCdn: false }),
  ]);
  expect(cms.queries.map(({ url }) => new URL(url).host)).toEqual(['cdn.test', 'api.test']);
});

test.each([
  ['a 500', { ok: false, status: 500, json: async () => ({ result: null }) }],
  ['an answer without a result', { ok: true, json: async () => ({}) }],
])('%s leaves the stored copy as it is', async (_case, answer) => {
  const cms = fakeCms([{ _id: 'a', title: 'Spring' }]);
  const working = globalThis.fetch;
  await read(new ContentCore());
  globalThis.fetch = async () => answer as Response;
  expect(await read(new ContentCore())).toBe('Spring');
  globalThis.fetch = working;
  cms.offline = true;
  expect(await read(new ContentCore())).toBe('Spring');
});

test('memory keeps the newest sixty, and one more until the next save', async () => {
  const core = new ContentCore();
  const held = async () => {
    const keys = Array.from({ length: 70 }, (_, index) => `event:${index}`);
    const hits = await Promise.all(keys.map((key) => core.getFromCache(key)));
    return keys.filter((_, index) => hits[index] !== null);
  };
  for (let index = 0; index < 61; index += 1) {
    now += 1;
    await core.saveToCache(`event:${index}`, index, MEDIUM_LIVED);
  }
  expect(await held()).toHaveLength(61);
  await core.saveToCache('event:61', 61, MEDIUM_LIVED);
  expect((await held())[0]).toBe('event:1');
  expect(await held()).toHaveLength(61);
});

test('clearing takes one kind or all content, and nothing of other features', async () => {
  const core = new ContentCore();
  const stored = async () => [...(await AsyncStorage.getAllKeys())].sort();
  await AsyncStorage.setItem('user_favorites', '[]');
  await core.saveToCache('topup:all:v9:any:en', [], MEDIUM_LIVED);
  await core.saveToCache('topup:hidden:v1:any', [], MEDIUM_LIVED);
  await core.saveToCache('event:a', 'Spring', MEDIUM_LIVED);

  await core.clearCacheForType('topup');
  expect(await core.getFromCache('topup:hidden:v1:any', true)).toBeNull();
  expect(await core.getFromCache('event:a')).not.toBeNull();
  expect(await stored()).toEqual(['sanity_cache_event:a', 'user_favorites']);

  await core.clearAllCaches();
  expect(await core.getFromCache('event:a', true)).toBeNull();
  expect(await stored()).toEqual(['user_favorites']);
});

test('expired entries are fetched again, but still used offline', async () => {
  const cms = fakeCms([{ _id: 'a', title: 'Spring' }]);
  const core = new ContentCore();
  await read(core);
  core.expireCaches();
  await read(core);
  expect(cms.queries).toHaveLength(2);
  core.expireCaches();
  cms.offline = true;
  expect(await read(core)).toBe('Spring');
});

test('a long query is posted, with the same answer', async () => {
  const cms = fakeCms([{ _id: 'a', title: 'Spring' }]);
  const ids = Array.from({ length: 2000 }, (_, index) => `booth-${index}`);
  const answer = await new ContentCore().client.fetch('*[!(_id in $ids)].title', { ids });
  expect(answer).toEqual(['Spring']);
  expect(cms.queries[0]?.url).not.toContain('?');
});

describe('pictures', () => {
  const core = new ContentCore();
  const asset = { _ref: 'image-poster-800x600-png' };
  const pathOf = (url: string | null) => url?.replace(/^.*\/images\//, '');

  test.each([
    [{ asset }, {}, 'sandbox/production/poster-800x600.png'],
    [{ asset }, { width: 0 }, 'sandbox/production/poster-800x600.png'],
    [{ asset }, { width: 160, fit: 'max' }, 'sandbox/production/poster-800x600.png?w=160&fit=max'],
    [
      { asset, hotspot: { x: 0.5, y: 0.5, width: 1, height: 1 } },
      { width: 90 },
      'sandbox/production/poster-800x600.png?w=90',
    ],
    [
      { asset, hotspot: { x: 1, y: 0.5, width: 0.1, height: 0.1 } },
      { width: 90, height: 90 },
      'sandbox/production/poster-800x600.png?rect=200,0,600,600&w=90&h=90',
    ],
    [{}, {}, undefined],
    [{ asset: { _ref: 'poster.png' } }, {}, undefined],
    [null, {}, undefined],
  ] as const)('%j with %j', (image, options, path) => {
    expect(pathOf(core.getImageUrl(image, options))).toBe(path);
  });

  test('a gallery holds the photos that have a picture', () => {
    expect(
      core.galleryPhotos([
        { image: { asset }, description: '  ' },
        { image: {}, description: 'lost' },
        null,
        { image: { asset }, description: ' Stage ' },
      ]),
    ).toEqual([
      { url: core.getImageUrl({ asset }) },
      { url: core.getImageUrl({ asset }), description: 'Stage' },
    ]);
    expect(core.galleryPhotos([{ image: {} }])).toBeUndefined();
    expect(core.galleryPhotos('photos')).toBeUndefined();
  });
});
