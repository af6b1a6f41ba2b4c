/*
 * Runs the event programme, the content search and the lookup by ids through `SanityCMSService`
 * against documents held by a fake CMS. The programme tests share one list of documents, in which
 * most entries stand for one edge case, and each test loads that list into a fake of its own. A
 * new service is made for nearly every call, so an answer given offline can't come from the state
 * of an earlier instance. `toMatchObject` also compares the length of an array, so an entry that
 * should have been left out fails the test.
 */
import { fakeCms, startAfresh, to, translated } from '../../../testing/fakeCms';
import { SanityCMSService } from '../sanityService';

startAfresh();

/**
 * Links an entry to the event that is read. 'old' points to another event instead and must not
 * appear.
 */
const ours = { parentEvent: to('festival') };
const photo = (id: string) => ({ asset: to(`image-${id}-800x800-png`) });
const floor = (name: string) => ({ name, mapImage: { asset: to(`map-${name}`) } });
/**
 * The event has the floors Quay and Sheds but no Attic, so a pin on 'Attic' finds no floor map by
 * name. An activity then shows the event's first map, while a session shows none.
 */
const pinned = (floorName: string) => ({
  floorMapSelection: { floorName, floorMapPreview: { coordinates: { x: 1, y: 2 } } },
});

/**
 * 'bare' has no date and 'early' a date without a time, 'off' is cancelled, and one talent of
 * 'folding' refers to a document that doesn't exist.
 */
const documents = [
  {
    _id: 'festival',
    _type: 'event',
    eventLocation: to('pier'),
    floorMaps: [floor('Quay'), floor('Sheds')],
  },
  { _id: 'map-Quay', url: '/quay.png', metadata: { dimensions: { width: 1500, height: 1015 } } },
  { _id: 'map-Sheds', url: '/sheds.png' },
  ...translated({ _id: 'pier', _type: 'location', name: 'Pier' }, { 'zh-Hant': { name: '碼頭' } }),
  ...translated(
    {
      _id: 'plum',
      _type: 'talent',
      name: 'Plum',
      role: 'Cook',
      description: 'Folds',
      photo: photo('plum'),
    },
    { 'zh-Hant': { name: '梅姨', description: '包餃子' } },
  ),
  ...translated(
    {
      _id: 'walk',
      _type: 'subevent',
      title: 'Market walk',
      startTime: '2026-05-02T02:00:00Z',
      requiresReservation: true,
      bookingId: 512,
      location: { area: '', ...pinned('Attic') },
      ...ours,
    },
    { 'zh-Hant': { title: '逛街市', startTime: '2026-05-02T02:00:00Z', ...ours } },
  ),
  ...translated(
    {
      _id: 'folding',
      _type: 'scheduleComponent',
      name: 'Folding',
      date: '2026-05-02T10:00:00+08:00',
      time: '10:00 - 11:30 AM',
      talents: [to('plum'), to('deleted')],
      location: { area: 'Stove', ...pinned('Sheds') },
      ...ours,
    },
    {
      'zh-Hant': {
        name: '包餃子',
        date: '2026-05-02T10:00:00+08:00',
        talents: [to('plum')],
        location: pinned('Attic'),
        ...ours,
      },
    },
  ),
  { _id: 'bare', _type: 'scheduleComponent', language: 'en', ...ours },
  { _id: 'early', _type: 'scheduleComponent', language: 'en', date: '2026-05-01', ...ours },
  { _id: 'off', _type: 'subevent', language: 'en', status: 'cancelled', ...ours },
  { _id: 'old', _type: 'subevent', language: 'en', parentEvent: to('last-year') },
];

test('the programme by time, activities first, with places and people', async () => {
  fakeCms(documents);
  // 'walk' at 02:00Z and 'folding' at 10:00+08:00 start at the same moment, so this also checks
  // that activities precede sessions on a tie. 'bare' has no start and comes last. The area of
  // 'walk' is empty, so its place is the event's location, and 'folding' borrows its description
  // and picture from Plum, its one remaining talent.
  expect(await new SanityCMSService().getScheduleItems('festival')).toMatchObject([
    { _id: 'early' },
    {
      _id: 'walk',
      baseId: 'walk',
      bookingId: 512,
      requiresReservation: true,
      locationName: 'Pier',
      floorMap: { imageUrl: '/quay.png', originalWidth: 1500, coords: { x: 1, y: 2 } },
    },
    {
      _id: 'folding',
      baseId: 'folding',
      title: 'Folding',
      displayTime: '10:00 - 11:30 AM',
      locationName: 'Stove',
      description: 'Folds',
      shortDescription: 'Folds',
      talents: [{ name: 'Plum', subtitle: 'Cook' }],
      imageUrl: expect.stringContaining('plum') as string,
      floorMap: { imageUrl: '/sheds.png' },
      bookingId: null,
      subeventType: 'session',
    },
    { _id: 'bare', talents: [], floorMap: undefined },
  ]);
});

test('translated entries keep the id by which favourites know them', async () => {
  const cms = fakeCms(documents);
  // `_id` becomes that of the translation, while `baseId` stays that of the English document. The
  // English area 'Stove' remains because the translated location has none, but the translated pin
  // on 'Attic' counts, so there is no floor map. The booking id 512 isn't carried over to a
  // translation without one.
  const expected = [
    { _id: 'early', baseId: 'early' },
    { _id: 'walk-zh-Hant', baseId: 'walk', title: '逛街市', locationName: '碼頭', bookingId: null },
    {
      _id: 'folding-zh-Hant',
      baseId: 'folding',
      title: '包餃子',
      locationName: 'Stove',
      description: '包餃子',
      talents: [{ name: '梅姨' }],
      floorMap: undefined,
    },
    { _id: 'bare' },
  ];
  expect(await new SanityCMSService().getScheduleItems('festival', 'zh-Hant')).toMatchObject(
    expected,
  );
  // The second service has to answer from what the first read stored, with the same result.
  cms.offline = true;
  expect(await new SanityCMSService().getScheduleItems('festival', 'zh-Hant')).toMatchObject(
    expected,
  );
});

test('English stands in where the translated programme fails', async () => {
  const cms = fakeCms(documents);
  // Fails the translated read, while the read in English still goes through.
  cms.failing = 'translatedDoc';
  const titles = async () =>
    (await new SanityCMSService().getScheduleItems('festival', 'zh-Hant')).map(
      ({ title }) => title,
    );
  // The order is the same as in the English programme; the nulls are 'early' and 'bare', which
  // have no name.
  expect(await titles()).toEqual([null, 'Market walk', 'Folding', null]);
  // The locations are still requested in the visitor's language.
  expect(cms.queries.at(-1)?.params.language).toBe('zh-Hant');
});

test('the English programme is requested once, and is empty if that fails', async () => {
  const cms = fakeCms(documents);
  cms.offline = true;
  expect(await new SanityCMSService().getScheduleItems('festival')).toEqual([]);
  // One query is for activities and one for sessions. A third would mean that the failed English
  // programme had been tried again as its own fallback.
  expect(cms.queries).toHaveLength(2);
});

test('a search finds events in any language and articles in one, ten at most', async () => {
  const event = (index: number) => ({
    _id: `e${index}`,
    _type: 'event',
    title: 'Night tide',
    date: `200${index}`,
  });
  const article = (_id: string, language: string) => ({
    _id,
    _type: 'article',
    language,
    title: 'Tide',
  });
  fakeCms([
    ...Array.from({ length: 11 }, (_, index) => event(index)),
    article('en', 'en'),
    article('zh', 'zh-Hant'),
  ]);
  const { events, articles } = await new SanityCMSService().searchContent('ti', 'zh-Hant');
  expect(events).toHaveLength(10);
  // Dates are compared as text, newest first. The eleventh event has the date '20010', which sorts
  // below '2002', so 'e9' with '2009' leads.
  expect(events[0]).toMatchObject({ _id: 'e9', startDate: '2009' });
  expect(articles).toMatchObject([{ _id: 'zh' }]);
  // An id without a document is left out of the result instead of leaving a gap.
  const documents = await new SanityCMSService().getDocumentsByIds(['en', 'gone']);
  expect(documents).toEqual([article('en', 'en')]);
});
