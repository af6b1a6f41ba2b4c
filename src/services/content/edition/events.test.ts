/*
 * Runs the event queries and merges against a fake CMS that holds one festival with two
 * translations. The first tests follow the active event from the configuration through the English
 * document to its translated texts, also without a network and without an English document. Then
 * come the order and bounds of the lists. The last two call the merges of the social links and the
 * legal footer directly, for blank texts and unmatched keys.
 */
import { fakeCms, startAfresh, to, translated } from '../../../testing/fakeCms';
import {
  mergeHomeLegalFooter,
  mergeHomeSocialLinks,
  type SocialLinkItem,
} from '../home/homeSections';
import { SanityCMSService } from '../sanityService';

startAfresh();

/**
 * Builds a text as a list of blocks, the form in which the notices of the legal footer hold their
 * bodies.
 */
const text = (value: string) => [{ _type: 'block', children: [{ text: value }] }];

/**
 * The English event. Its line-up has only a home image and its links include an empty entry, so
 * that the fallback for the detail image and the removal of such entries show in the results.
 */
const festival = {
  _id: 'festival',
  _type: 'event',
  date: '2026-05-01T10:00:00Z',
  title: 'Night Tide',
  bookingId: 24,
  eventLocation: to('pier'),
  homeDiscover: { title: 'Come aboard' },
  homeLineup: { isEnabled: true, sortOrder: 2, title: 'Line-up', homeImage: { asset: to('bill') } },
  homeSocialLinks: {
    items: [
      null,
      { _key: 'a', platform: 'x', label: 'Radio', url: 'https://radio.example' },
      { _key: 'b', platform: 'x', label: 'News', url: 'https://news.example' },
    ],
  },
};

/**
 * The Chinese copy differs on purpose in fields that must not be taken over: its line-up is
 * disabled, yet the merged one is expected to stay enabled. Each of its links has only one of the
 * two texts, so the other must come from the English link with the same key.
 */
const documents = [
  { _id: 'config', _type: 'appConfig', activeEvent: to('festival') },
  { _id: 'bill', url: '/bill.png' },
  { _id: 'bill-zh', url: '/bill-zh.png' },
  ...translated(
    { _id: 'pier', _type: 'location', name: 'Pier', address: '1 Pier Road', venueDetails: {} },
    { 'zh-Hant': { name: '碼頭' } },
  ),
  ...translated(festival, {
    'zh-Hant': {
      title: '夜潮',
      eventLocation: to('pier'),
      homeLineup: { isEnabled: false, title: '演出陣容', detailImage: { asset: to('bill-zh') } },
      homeSocialLinks: {
        items: [null, { _key: 'a', label: '電台' }, { _key: 'b', url: 'https://新聞.example' }],
      },
    },
    'zh-Hans': { title: '' },
  }),
];

test('the active event speaks the requested language, and falls back text by text', async () => {
  fakeCms(documents);
  expect(await new SanityCMSService().getActiveEvent('zh-Hant')).toMatchObject({
    _id: 'festival-zh-Hant',
    title: '夜潮',
    bookingId: 24,
    startDate: festival.date,
    venue: '碼頭',
    location: { name: '碼頭', address: '1 Pier Road' },
    homeDiscover: { title: 'Come aboard' },
    homeLineup: {
      isEnabled: true,
      sortOrder: 2,
      title: '演出陣容',
      homeImageUrl: '/bill.png',
      detailImageUrl: '/bill-zh.png',
    },
    homeSocialLinks: {
      items: [
        { label: '電台', url: 'https://radio.example' },
        { label: 'News', url: 'https://新聞.example' },
      ],
    },
  });
  // An empty title in the translation is kept, not replaced by the English one. The pier has no
  // text in this language, so its English name is expected.
  expect(await new SanityCMSService().getActiveEvent('zh-Hans')).toMatchObject({
    title: '',
    venue: 'Pier',
  });
  // In English the detail image falls back to the home image, as the festival has no detail image
  // of its own.
  expect(await new SanityCMSService().getActiveEvent()).toMatchObject({
    _id: 'festival',
    homeLineup: { detailImageUrl: '/bill.png' },
  });
});

test('without a network the home screen opens with what was read before, in every language', async () => {
  const cms = fakeCms(documents);
  const titles = () =>
    Promise.all(
      (['en', 'zh-Hant'] as const).map(
        async (language) => (await new SanityCMSService().getActiveEvent(language))?.title,
      ),
    );
  // Reads both languages once while the CMS can be reached. The second round uses new services and
  // must find the same titles.
  await titles();
  cms.offline = true;
  expect(await titles()).toEqual(['Night Tide', '夜潮']);
});

test('an active event without an English document shows as the configuration has it', async () => {
  // The only festival document is marked as Chinese, so the search for an English event with its
  // id finds nothing. The configuration's reference resolves whatever the language is, and that
  // event is returned without an overlay.
  fakeCms([
    { _id: 'config', _type: 'appConfig', activeEvent: to('festival') },
    { ...festival, language: 'zh-Hant' },
  ]);
  expect(await new SanityCMSService().getActiveEvent('zh-Hant')).toMatchObject({
    title: 'Night Tide',
  });
  // With neither a configuration nor an event there is no id to look for.
  fakeCms([]);
  expect(await new SanityCMSService().getActiveEvent()).toBeNull();
});

test('event lists: newest first with translations, coming ones first to come', async () => {
  const event = (_id: string, date: string) => ({ _id, _type: 'event', language: 'en', date });
  fakeCms([
    ...documents,
    event('far', '2999-02-01'),
    event('near', '2999-01-01'),
    event('old', '2001'),
  ]);
  const service = new SanityCMSService();
  const ids = (events: { _id: string }[]) => events.map(({ _id }) => _id);
  // "far", "near" and "old" have no translation and keep their English ids, while the festival
  // appears with the id of its Chinese copy.
  expect(ids(await service.getAllEvents('zh-Hant'))).toEqual([
    'far',
    'near',
    'festival-zh-Hant',
    'old',
  ]);
  expect(ids(await service.getUpcomingEvents(1))).toEqual(['near']);
  const range = { startDate: '2001', endDate: '2999-01-01' };
  // The range ends exactly at the date of "near", so this fails if the end isn't included. The
  // ascending order puts it last.
  expect(ids(await service.getEventsByDateRange(range)).at(-1)).toBe('near');
});

test('an address that the translation took away is gone, a blank label is not taken over', () => {
  const link: SocialLinkItem = { _key: 'a', label: 'Radio', url: 'https://radio.example' };
  // Lets the lists hold an empty entry, which the type of the items doesn't allow.
  const none = null as never;
  const merge = (copy: SocialLinkItem) =>
    mergeHomeSocialLinks({ items: [none, link] }, { items: [none, copy] })?.items;
  // Null is a deliberate value for the address and replaces the English one, but the blank label
  // leaves "Radio" in place.
  expect(merge({ _key: 'a', url: null, label: ' ' })).toEqual([{ ...link, url: null }]);
  // A translated link is only used when its key matches an English one. It is never added as a new
  // link.
  expect(merge({ _key: 'other', label: 'Lost' })).toEqual([link]);
  expect(merge({ label: 'No key' })).toEqual([link]);
});

test('a legal footer takes over only texts that say something', () => {
  const english = {
    isEnabled: true,
    copyright: '© Saltgrove',
    links: [{ _key: 'a', target: 'external', title: 'Write', externalUrl: 'https://a.example' }],
    notices: [
      { _key: 'n', body: text('Notice') },
      { _key: 'm', body: text('More') },
    ],
  };
  const copy = {
    copyright: ' ',
    links: [{ _key: 'a', title: '聯絡', externalUrl: '' }],
    notices: [
      { _key: 'n', body: text('  ') },
      { _key: 'm', body: text('更多') },
    ],
  };
  expect(mergeHomeLegalFooter(english, copy)).toEqual({
    ...english,
    links: [{ ...english.links[0], title: '聯絡' }],
    notices: [english.notices[0], { _key: 'm', body: text('更多') }],
  });
  // Without an English footer the copy is returned as the same object, with its blank texts.
  expect(mergeHomeLegalFooter(null, copy)).toBe(copy);
  expect(mergeHomeLegalFooter(null, null)).toBeNull();
});
