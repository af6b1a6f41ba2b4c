/*
 * Runs the reads of pillars and their items in `SanityCMSService` against a fake CMS, from query
 * to result. One shared set of documents describes the active festival and an older event, and
 * tests add their own brands, sessions or articles. Some then change the documents or go offline
 * and ask again, which shows what the cache kept. `orderBrands` is also tested directly.
 */
import { fakeCms, startAfresh, to, translated } from '../../../testing/fakeCms';
import { SanityCMSService } from '../sanityService';
import { orderBrands } from './orderBrands';

startAfresh();

/**
 * The id carries size and format, and `showing` expects the URL made from it: `sign` must come out
 * as `/sign-800x800.png`.
 */
const picture = (id: string) => ({ asset: to(`image-${id}-800x800-png`) });
const showing = (id: string) => expect.stringContaining(`/${id}-800x800.png`) as string;
const ours = { parentEvent: to('festival') };
const inPillar = (id: string) => ({ contentPillars: [to(id)], ...ours });

const pillar = (_id: string, type: string, more = {}) => ({
  _id,
  _type: 'contentPillar',
  type,
  title: _id,
  slug: { current: `${_id}-page` },
  ...ours,
  ...more,
});

/**
 * One booking id is a number and the other a text, as both forms have to be matched. `shared` has
 * no event, `old` belongs to last year's, and the order of `makers` names a draft and a brand that
 * doesn't exist.
 */
const documents = [
  { _id: 'config', _type: 'appConfig', activeEvent: to('festival') },
  {
    _id: 'festival',
    _type: 'event',
    bookingId: 24,
    heroImage: picture('hero'),
    floorMaps: [{ name: 'Quay', mapImage: { asset: to('map') } }],
  },
  { _id: 'map', url: '/quay.png' },
  { _id: 'last-year', _type: 'event', bookingId: '17' },
  ...translated(
    pillar('food', 'food', { sortOrder: 1, showInSidebar: true, logo: picture('food') }),
    { 'zh-Hant': { title: '', showInSidebar: false, sortOrder: 7, type: 'brand' } },
  ),
  ...translated(
    pillar('makers', 'brand', {
      sortOrder: 2,
      defaultMissingPicture: picture('missing'),
      brandOrder: [to('drafts.b'), to('gone'), to('a')],
    }),
    {},
  ),
  { ...pillar('music', 'schedule', { popupStyle: 'simple' }), language: 'en' },
  { ...pillar('stories', 'article'), language: 'en' },
  { ...pillar('shared', 'text', { parentEvent: undefined }), language: 'en' },
  { ...pillar('old', 'food', { parentEvent: to('last-year') }), language: 'en' },
];

const read = (cms: unknown[], ...args: Parameters<SanityCMSService['getContentPillarData']>) => {
  fakeCms([...documents, ...(cms as Record<string, unknown>[])]);
  return new SanityCMSService().getContentPillarData(...args);
};

test('pillars of the edition in order; their texts are the translation’s, their switches English', async () => {
  const cms = fakeCms(documents);
  const service = new SanityCMSService();
  const pillars = await service.getAllContentPillarsComplete('zh-Hant');
  // `food` has order 1 and `makers` 2; the other three have none and follow by title, which is
  // their id. `old` is left out, while `shared`, without an event, stays.
  expect(pillars.map(({ _id }) => _id)).toEqual(['food', 'makers', 'music', 'shared', 'stories']);
  // The translation says `brand`, 7 and false, but those are settings, so the English values hold.
  // Its empty title is a text and stays empty.
  expect(pillars[0]).toMatchObject({ title: '', showInSidebar: true, sortOrder: 1, type: 'food' });
  // The translation has no logo, and the English one isn't borrowed. The list query doesn't ask
  // for the brand order, hence the empty list.
  expect(pillars[0]).toMatchObject({ logoUrl: null, brandOrderIds: [] });
  expect(await service.getAllContentPillarsComplete('en', 'schedule')).toHaveLength(1);
  cms.offline = true;
  // A new service still finds all five, so the cache outlives the instance that filled it.
  expect(await new SanityCMSService().getAllContentPillarsComplete('zh-Hant')).toHaveLength(5);
});

// A blank id counts as none and gives the active event's pillar. 17 and `'17'` both match the
// stored text, and `'24'` matches the stored number.
test.each([
  [undefined, 'food'],
  ['  ', 'food'],
  ['17', 'old'],
  [17, 'old'],
  ['24', 'food'],
  ['VTHK', null],
])('the food pillar for the booking id %j', async (bookingId, expected) => {
  // `lost` belongs to no event, so neither kind of search may return it.
  fakeCms([
    ...documents,
    { ...pillar('lost', 'food', { parentEvent: undefined }), language: 'en' },
  ]);
  expect(await new SanityCMSService().getFoodPillarId(bookingId)).toBe(expected);
});

test('one pillar: a draft’s id names the published one, another edition’s counts as missing', async () => {
  const cms = fakeCms(documents);
  const service = new SanityCMSService();
  expect(await service.getContentPillarById('drafts.food')).toMatchObject({ _id: 'food' });
  expect(await service.getContentPillarBySlug('makers-page')).toMatchObject({
    _id: 'makers',
    brandOrderIds: ['drafts.b', 'gone', 'a'],
  });
  expect(await service.getContentPillarById('old')).toBeNull();
  expect(await service.getContentPillarById('old')).toBeNull();
  // Two calls made two queries, so the null wasn't cached. The lookup of `new` relies on the same:
  // it succeeds as soon as the document exists.
  expect(cms.queries.filter(({ params }) => params.id === 'old')).toHaveLength(2);
  expect(await service.getContentPillarById('new')).toBeNull();
  cms.documents = [
    ...documents,
    pillar('new', 'text'),
    pillar('food', 'text', { title: 'Changed' }),
  ];
  expect(await service.getContentPillarById('new')).not.toBeNull();

  cms.documents = cms.documents.filter(({ _id, title }) => _id !== 'food' || title === 'Changed');
  // Still the old title, from the cache entry that the call for `drafts.food` filled above;
  // `fresh` reads past it.
  expect(await service.getContentPillarById('food')).toMatchObject({ title: 'food' });
  expect(await service.getContentPillarById('food', 'en', true)).toMatchObject({
    title: 'Changed',
  });
});

test('food booths fall back to English text by text, and never stand without a picture', async () => {
  const booths = [
    ...translated(
      {
        _id: 'dumplings',
        _type: 'brand',
        name: 'Dumplings',
        introduction: 'Eleven a minute',
        logo: picture('sign'),
        photos: [{ image: picture('steam') }],
        sfAccountId: ' acc ',
        location: { boothNumber: 'A1', floorMapSelection: { floorName: 'Quay' } },
        websiteUrl: 'https://dumplings.example',
        ...inPillar('food'),
      },
      { 'zh-Hant': { name: '餃子', introduction: '', photos: [] } },
    ),
    { _id: 'bare', _type: 'brand', language: 'en', ...inPillar('food') },
    { _id: 'off', _type: 'brand', language: 'en', isActive: false, ...inPillar('food') },
  ];
  // The English id and name stay available beside the translated name. The empty introduction
  // falls back to English, and the account id loses its spaces.
  const dumplings = {
    _id: 'dumplings',
    baseName: 'Dumplings',
    name: '餃子',
    introduction: 'Eleven a minute',
    logo: showing('sign'),
    photos: undefined,
    cuisines: [],
    isExhibitor: false,
    sfAccountId: 'acc',
    floorMap: { mapImageUrl: '/quay.png', floorName: 'Quay' },
    socials: { website: 'https://dumplings.example' },
  };
  // `bare` has no picture and the translated pillar has none either, so the event's hero picture
  // is shown. `off` is inactive and left out.
  expect(await read(booths, 'food', 'zh-Hant')).toMatchObject({
    pillar: { _id: 'food' },
    type: 'food',
    brands: [dumplings, { _id: 'bare', logo: showing('hero'), floorMap: undefined }],
  });
  const service = new SanityCMSService();
  expect(await service.getFoodBoothsByIds(['dumplings', 'gone', 'bare'], 'zh-Hant')).toMatchObject([
    dumplings,
    { logo: showing('food') },
  ]);
  expect(await service.getFoodBooth('gone')).toBeNull();
});

test('partner brands stand in the editors’ order, translated as a whole', async () => {
  const brand = (_id: string, more = {}) => ({
    _id,
    _type: 'brand',
    name: _id,
    ...inPillar('makers'),
    ...more,
  });
  const brands = [
    ...translated(brand('a', { introduction: 'Bowls' }), { 'zh-Hant': { name: '碗', logo: {} } }),
    { ...brand('d'), language: 'en' },
    { ...brand('c'), language: 'en' },
    { ...brand('b'), language: 'en' },
  ];
  // `drafts.b` counts as `b` and comes first, `gone` is passed over, and `a` is placed by its
  // English id. `c` and `d` aren't in the order and follow by name. The translation replaces `a`
  // whole, so `Bowls` is gone, and its empty logo object gives null instead of the pillar's
  // picture.
  expect(await read(brands, 'makers-page', 'zh-Hant', { by: 'slug' })).toMatchObject({
    type: 'brand',
    brands: [
      { _id: 'b', logo: showing('missing') },
      { _id: 'a-zh-Hant', name: '碗', introduction: null, logo: null },
      { _id: 'c' },
      { _id: 'd' },
    ],
  });
});

test('sessions and articles bring their people along', async () => {
  const talent = {
    _id: 'plum',
    _type: 'talent',
    language: 'en',
    name: 'Plum',
    photo: picture('plum'),
  };
  const session = {
    _id: 'set',
    _type: 'scheduleComponent',
    name: 'Late set',
    date: '2026-05-01',
    talents: [to('plum')],
    ...inPillar('music'),
  };
  const story = {
    _id: 'story',
    _type: 'article',
    language: 'en',
    status: 'published',
    linkedTalents: [to('plum')],
    linkedBrands: [to('cups'), to('deleted')],
    contentPillars: [to('stories')],
  };
  const cups = translated(
    { _id: 'cups', _type: 'brand', name: 'Cups' },
    { 'zh-Hant': { name: '杯' } },
  );
  const all = [talent, ...translated(session, { 'zh-Hant': { name: '夜場' } }), story, ...cups];
  expect(await read(all, 'music', 'zh-Hant')).toMatchObject({
    type: 'schedule',
    scheduleItems: [
      { _id: 'set-zh-Hant', baseId: 'set', title: '夜場', talents: [], popupStyle: 'simple' },
    ],
  });
  // Without a picture of its own, the session shows that of its first talent.
  expect(await read(all, 'music')).toMatchObject({
    scheduleItems: [{ title: 'Late set', image: showing('plum'), talents: [{ name: 'Plum' }] }],
  });
  // `story` has no event and is found all the same. The link to `deleted` leaves no entry.
  expect(await read(all, 'stories', 'zh-Hant')).toMatchObject({
    type: 'article',
    articles: [{ _id: 'story', talents: [{ name: 'Plum' }], brands: [{ name: '杯' }] }],
  });
  expect(await read(all, 'shared')).toMatchObject({ type: 'other' });
  expect(await read(all, 'old')).toBeNull();
});

test('an order that names a brand twice takes its later place', () => {
  const brands = ['c', 'b', 'a'].map((orderId) => ({ doc: {}, orderId, name: orderId }));
  const order = (ids: string[] | null) => orderBrands(brands, ids).map(({ orderId }) => orderId);
  // `a` gets place 0 and then 2, so `b` at 1 comes first; `c` has no place and goes last.
  expect(order(['a', 'b', 'a'])).toEqual(['b', 'a', 'c']);
  expect(order(['b', 'b', 'b', 'c'])).toEqual(['b', 'c', 'a']);
  expect(order(null)).toEqual(['a', 'b', 'c']);
});

test('a brand whose name is no text comes first, and leaves the others in order', () => {
  const names = ['b', 7, 'a', {}] as string[];
  // No brand has an `orderId`, so all tie on place and the names alone decide.
  const brands = names.map((name) => ({ doc: name, name }));
  expect(orderBrands(brands, null).map(({ doc }) => doc)).toEqual([{}, 7, 'a', 'b']);
});

test('booths by id take the first food pillar that they name, and are there without a network', async () => {
  const booth = (_id: string) => ({
    _id,
    _type: 'brand',
    language: 'en',
    contentPillars: [to('makers'), to('late'), to('food')],
  });
  const late = { ...pillar('late', 'food', { logo: picture('late') }), language: 'en' };
  const cms = fakeCms([...documents, late, booth('a'), booth('b')]);
  // `makers` is no food pillar, so `late` is the first that counts, though `food` is named too.
  // Asking for both booths at once must also store what a single read needs later.
  await new SanityCMSService().getFoodBoothsByIds(['a', 'b']);
  cms.offline = true;
  expect(await new SanityCMSService().getFoodBooth('b')).toMatchObject({ logo: showing('late') });
  // `c` was never fetched, so offline the read fails instead of claiming that there is no such
  // booth.
  await expect(new SanityCMSService().getFoodBooth('c')).rejects.toThrow();
});
