/*
 * Tests how the service's getters choose, match and order documents, above all when a language
 * other than English is asked for. Each test fills a fake CMS with documents, calls a
 * SanityCMSService of its own and compares the ids or names in their exact order. A document added
 * to a fixture can therefore change several expected lists.
 */
import { fakeCms, startAfresh, to, translated } from '../../testing/fakeCms';
import { SanityCMSService } from './sanityService';

startAfresh();

const idsOf = (rows: { _id: string }[]) => rows.map(({ _id }) => _id);

describe('English fills the gaps of another language', () => {
  const document =
    (type: string) =>
    (_id: string, language: string, more = {}) => ({
      _id,
      _type: type,
      language,
      ...more,
    });

  test('activities match by booking id, else by title', async () => {
    const subEvent = document('subevent');
    const at = (startTime: string, more = {}) => ({
      parentEvent: to('festival'),
      startTime,
      ...more,
    });
    // Walk and 散步 belong together by booking id 7 although their titles differ. The DJ pair has no
    // booking id in common, 0 and none, so the equal title joins it. Yoga has no translation and
    // stays English, 'someday-zh' has no start time and comes last, and 'off' is inactive and left
    // out.
    fakeCms([
      subEvent('walk', 'en', at('2026-05-03', { bookingId: 7, title: 'Walk' })),
      subEvent('walk-zh', 'zh-Hant', at('2026-05-03', { bookingId: 7, title: '散步' })),
      subEvent('dj', 'en', at('2026-05-02', { bookingId: 0, title: 'DJ' })),
      subEvent('dj-zh', 'zh-Hant', at('2026-05-02', { title: 'DJ' })),
      subEvent('someday-zh', 'zh-Hant', { parentEvent: to('festival'), title: '改日' }),
      subEvent('yoga', 'en', at('2026-05-01', { title: 'Yoga' })),
      subEvent('off', 'en', at('2026-05-01', { isActive: false })),
    ]);
    const ids = async () =>
      idsOf(await new SanityCMSService().getSubEventsByEvent('festival', 'zh-Hant'));
    expect(await ids()).toEqual(['yoga', 'dj-zh', 'walk-zh', 'someday-zh']);
    // Both ends of the range count: dj starts on the first day and walk on the last, while yoga, a
    // day earlier, is outside.
    const range = ['festival', '2026-05-02', '2026-05-03'] as const;
    expect(idsOf(await new SanityCMSService().getSubEventsByTimeRange(...range))).toEqual([
      'dj',
      'walk',
    ]);
  });

  test('articles match by slug, newest first', async () => {
    const article = document('article');
    const slug = (current: string, publishedAt?: string) => ({
      slug: { current },
      publishedAt,
      isFeatured: true,
    });
    // The slug summer-zh-Hant matches summer, with the language as a suffix. 'undated' has no date
    // and comes last in the full list.
    const cms = fakeCms([
      article('summer', 'en', slug('summer', '2026-05-01')),
      article('summer-zh', 'zh-Hant', slug('summer-zh-Hant', '2026-05-02')),
      article('winter', 'en', slug('winter', '2026-05-03')),
      article('undated', 'en', slug('undated')),
      article('unnamed', 'en', { isFeatured: true, publishedAt: '2026-04-01' }),
      article('unnamed-zh', 'zh-Hant', { isFeatured: true, publishedAt: '2026-04-02' }),
    ]);
    const service = new SanityCMSService();
    expect(idsOf(await service.getAllArticles('zh-Hant'))).toEqual([
      'winter',
      'summer-zh',
      'unnamed-zh',
      'undated',
    ]);
    // The English 'unnamed', which the full list above leaves out, takes the fourth and last place
    // here.
    expect(idsOf(await service.getFeaturedArticles('zh-Hant', 4))).toEqual([
      'winter',
      'summer-zh',
      'unnamed-zh',
      'unnamed',
    ]);
    // Without the CMS another language gives an empty list, while English, the default, rejects.
    cms.offline = true;
    expect(await service.getAllArticles('zh-Hant')).toEqual([]);
    await expect(service.getAllArticles()).rejects.toThrow();
  });
});

test('locations keep the order of their English names', async () => {
  fakeCms([
    ...translated({ _id: 'b', _type: 'location', name: 'Pier' }, { 'zh-Hant': { name: '一' } }),
    ...translated({ _id: 'a', _type: 'location', name: 'Hall' }, { 'zh-Hant': { name: '二' } }),
  ]);
  const service = new SanityCMSService();
  // Hall comes before Pier, so 二 comes before 一.
  expect((await service.getAllLocations('zh-Hant')).map(({ name }) => name)).toEqual(['二', '一']);
  expect(await service.getLocationById('a-zh-Hant')).toMatchObject({ name: 'Hall' });
});

test('media of an event, the switched off left out', async () => {
  const media = (_id: string, more = {}) => ({
    _id,
    _type: 'media',
    event: to('festival'),
    ...more,
  });
  // 'off' belongs to the festival by default, so only isActive keeps it out of the lists. The
  // lookup by id still finds it.
  fakeCms([
    media('old', { uploadDate: '2025' }),
    media('new', { uploadDate: '2026', event: to('other') }),
    media('off', { isActive: false }),
  ]);
  const service = new SanityCMSService();
  expect(idsOf(await service.getAllMedia())).toEqual(['new', 'old']);
  expect(idsOf(await service.getMediaByEvent('festival'))).toEqual(['old']);
  expect(await service.getMediaById('off')).toMatchObject({ _id: 'off' });
});
