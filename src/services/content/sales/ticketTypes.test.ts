/*
 * Tests how ticket types are found by code and listed, with translations, tags, photos and floor
 * maps resolved from a small fake CMS. The same documents serve all the tests. Some of them then
 * cut the connection or make single queries fail, to see what is left. A new service plays the
 * part of a later start, while one service is reused to show that a miss is remembered.
 */
import { fakeCms, startAfresh, to, translated } from '../../../testing/fakeCms';
import { SanityCMSService } from '../sanityService';

startAfresh();

const photo = (id: string) => ({ image: { asset: to(`image-${id}-800x600-png`) } });
const floor = (name: string) => ({
  name,
  mapImage: { asset: to(`map-${name}`) },
});

/**
 * The day pass names the floor 'Sheds', the second map of the event, so taking the first would
 * fail. Its tag 'deleted' has no document. Of the four types at the end only 'bare' may be listed:
 * the others are a draft, inactive or tied to another event.
 */
const documents = [
  { _id: 'config', _type: 'appConfig', activeEvent: to('festival') },
  {
    _id: 'festival',
    _type: 'event',
    language: 'en',
    title: 'Night Tide',
    date: '2026-05-01T10:00:00Z',
    bookingId: 24,
    eventLocation: to('pier'),
    floorMaps: [floor('Quay'), floor('Sheds')],
  },
  {
    _id: 'map-Sheds',
    _type: 'sanity.imageAsset',
    url: '/sheds.png',
    metadata: { dimensions: { width: 1500, height: 1015 } },
  },
  ...translated({ _id: 'pier', _type: 'location', name: 'Pier' }, { 'zh-Hant': { name: '碼頭' } }),
  ...translated(
    { _id: 'new', _type: 'tag', text: 'New' },
    { 'zh-Hant': { text: '新' }, 'zh-Hans': {} },
  ),
  ...translated(
    {
      _id: 'day',
      _type: 'ticketType',
      ticketTypeId: 'DAY',
      name: 'Day pass',
      description: 'All day',
      parentEvent: to('festival'),
      tags: [to('new'), to('deleted')],
      photos: [photo('gate')],
      location: { area: 'Gate A', floorMapSelection: { floorName: 'Sheds' } },
    },
    {
      'zh-Hant': { name: '日票', description: '', location: { area: ' ' }, photos: [{}] },
      'zh-Hans': { name: null, photos: [photo('men')] },
    },
  ),
  { _id: 'bare', _type: 'ticketType', language: 'en', ticketTypeId: 'BARE' },
  { _id: 'drafts.x', _type: 'ticketType', language: 'en', name: 'Draft' },
  { _id: 'off', _type: 'ticketType', language: 'en', name: 'Off', isActive: false },
  { _id: 'old', _type: 'ticketType', language: 'en', name: 'Old', parentEvent: to('last-year') },
];

// A null name falls back to English, but an empty description stays empty. The blank area and the
// photo without an image in Traditional Chinese do fall back, to 'Gate A' and the picture 'gate'.
test.each([
  ['en', { _id: 'day', name: 'Day pass', description: 'All day' }, 'New', 'gate'],
  ['zh-Hant', { _id: 'day-zh-Hant', name: '日票', description: '' }, '新', 'gate'],
  ['zh-Hans', { _id: 'day-zh-Hans', name: 'Day pass' }, 'New', 'men'],
] as const)('a ticket type in %s', async (language, texts, tag, picture) => {
  fakeCms(documents);
  const ticketType = await new SanityCMSService().getTicketTypeByCode('DAY', language);
  expect(ticketType).toMatchObject({
    ...texts,
    language,
    ticketTypeId: 'DAY',
    tags: [{ text: tag }],
    photos: [{ url: expect.stringContaining(picture) as string }],
    location: { area: 'Gate A' },
    mapInfo: { imageUrl: '/sheds.png', width: 1500, height: 1015 },
    event: { title: 'Night Tide', location: { name: language === 'zh-Hant' ? '碼頭' : 'Pier' } },
  });
});

test('a ticket type with hardly a field is still one, an unknown code is remembered as such', async () => {
  const cms = fakeCms(documents);
  const service = new SanityCMSService();
  expect(await service.getTicketTypeByCode('BARE', 'zh-Hans')).toMatchObject({
    _id: 'bare',
    tags: [],
    photos: undefined,
    location: undefined,
  });
  expect(await service.getTicketTypeByCode('GONE')).toBeNull();
  // The queries are counted after the first miss, so the second lookup must be answered without
  // asking the CMS.
  const asked = cms.queries.length;
  expect(await service.getTicketTypeByCode('GONE')).toBeNull();
  expect(cms.queries).toHaveLength(asked);
});

test('a ticket keeps its name in a later start without a network', async () => {
  const cms = fakeCms(documents);
  const scope = { bookingId: 24 };
  await new SanityCMSService().getTicketTypeByCode('DAY', 'zh-Hant', scope);
  // The next service is new and can't reach the CMS, so the name must come from something that
  // outlives the first one.
  cms.offline = true;
  expect(await new SanityCMSService().getTicketTypeByCode('DAY', 'zh-Hant', scope)).toMatchObject({
    name: '日票',
  });
});

test('a scope may name the draft of an event', async () => {
  const cms = fakeCms(documents);
  const scope = { parentEventId: 'drafts.festival' };
  expect(await new SanityCMSService().getTicketTypeByCode('DAY', 'en', scope)).toMatchObject({
    _id: 'day',
  });
  // The draft prefix is removed before the query, because the ticket type refers to the published
  // id.
  expect(cms.queries.at(-1)?.params.parentEventId).toBe('festival');
});

test('the list holds the edition in the order of its translated names, English when those fail', async () => {
  const cms = fakeCms(documents);
  const names = async () =>
    (await new SanityCMSService().getAllTicketTypes('zh-Hant')).map((type) => type.name);
  cms.failing = 'ticketType';
  // There is nothing to show without the English list, so its failure is passed on.
  await expect(names()).rejects.toThrow('Failed to fetch ticketType:all:v2:festival:en');
  cms.failing = 'translatedDoc';
  // If only the translations fail, the English names remain. The null is the type without a name,
  // which comes first.
  expect(await names()).toEqual([null, 'Day pass']);
  cms.failing = '';
  expect(await names()).toEqual([null, '日票']);
});
