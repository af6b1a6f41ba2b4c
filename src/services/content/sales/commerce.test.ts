/*
 * Covers what is sold or priced with the help of the CMS: top-ups, voucher templates, pricing
 * sessions and the brand behind a paid booth. Most tests read through `SanityCMSService` from a
 * fake CMS and check how back-end ids are matched and which English values a translation inherits.
 * The choice of a brand is also tested directly, with an empty list.
 */
import { fakeCms, startAfresh, to, translated } from '../../../testing/fakeCms';
import { pickExhibitorBrand } from '../programme/exhibitorBrand';
import { SanityCMSService } from '../sanityService';

startAfresh();

const config = { _id: 'config', _type: 'appConfig', activeEvent: to('festival') };
const festival = { _id: 'festival', _type: 'event', bookingId: 24 };
const ours = { parentEvent: to('festival') };

describe('top-ups', () => {
  // 'deck' and 'twin' share an id, 'nameless' has none, 'numbered' and 'off' hold theirs as
  // numbers, and 'old' belongs to another event. 'twin' and 'numbered' belong to no event and
  // still count.
  const documents = [
    config,
    ...translated(
      {
        _id: 'deck',
        _type: 'topup',
        topupId: 'DECK',
        name: 'Deck',
        subtitle: 'By the sea',
        ...ours,
      },
      { 'zh-Hant': { name: '甲板', location: { area: ' 甲 ' } } },
    ),
    { _id: 'twin', _type: 'topup', language: 'en', topupId: 'DECK', name: 'Upper deck' },
    { _id: 'nameless', _type: 'topup', language: 'en' },
    { _id: 'numbered', _type: 'topup', language: 'en', topupId: 7, name: 'Seventh' },
    { _id: 'off', _type: 'topup', language: 'en', topupId: 42, isActive: false },
    { _id: 'old', _type: 'topup', language: 'en', topupId: 'OLD', parentEvent: to('last-year') },
  ];

  test('by the back end’s id; of two with one id the later counts', async () => {
    fakeCms(documents);
    const topUps = await new SanityCMSService().getAllTopUps();
    // 'twin' replaces 'deck' under the same key, and the number 7 becomes the key '7'. The
    // inactive top-up, the one without an id and the one of another event are missing.
    expect([...topUps].map(([id, { name }]) => [id, name])).toEqual([
      ['DECK', 'Upper deck'],
      ['7', 'Seventh'],
    ]);
    // Without 'twin' the translated 'deck' shows. It keeps the English subtitle, its area loses
    // the spaces around it, and missing tags become an empty list.
    fakeCms(documents.filter(({ _id }) => _id !== 'twin'));
    expect((await new SanityCMSService().getAllTopUps('zh-Hant')).get('DECK')).toMatchObject({
      _id: 'deck-zh-Hant',
      name: '甲板',
      subtitle: 'By the sea',
      locationName: '甲',
      tags: [],
    });
  });

  test('hidden ones are known by text; when that fails nothing is hidden', async () => {
    const cms = fakeCms(documents);
    cms.failing = 'topup';
    expect(await new SanityCMSService().getHiddenTopUpIds()).toEqual(new Set());
    // A failed English read rejects with its cache key in the message, whereas the same failure in
    // another language ends in an empty map.
    await expect(new SanityCMSService().getAllTopUps()).rejects.toThrow('topup:all:v9:festival:en');
    expect(await new SanityCMSService().getAllTopUps('zh-Hans')).toEqual(new Map());
    cms.failing = '';
    // The earlier empty set wasn't kept as an answer: once reads succeed, the hidden id is found.
    // It is stored as the number 42 and returned as text.
    expect(await new SanityCMSService().getHiddenTopUpIds()).toEqual(new Set(['42']));
  });
});

test('a voucher template keeps the English pictures that its translation lacks', async () => {
  const tart = { asset: to('image-tart-800x600-png') };
  fakeCms([
    config,
    ...translated(
      {
        _id: 'tart',
        _type: 'voucher',
        voucherId: 'TART',
        title: 'Tart',
        imageSet: [tart],
        ...ours,
      },
      { 'zh-Hant': { title: '蛋撻' } },
    ),
  ]);
  const service = new SanityCMSService();
  // No document here has the booking id 7, and the template is found all the same.
  const template = await service.getVoucherTemplateById('TART', 'zh-Hant', { bookingId: 7 });
  expect(template).toMatchObject({ title: '蛋撻', imageSet: [tart] });
  // The thumbnail is made from the inherited English picture and requested at a width of 160.
  expect(service.getVoucherThumbUrl(template)).toContain('tart-800x600.png?w=160&fit=max');
  expect(service.getVoucherThumbUrl({ imageSet: [] })).toBeNull();
  expect((await service.getAllVouchers('zh-Hant')).map(({ title }) => title)).toEqual(['蛋撻']);
});

// Each row has the English badge, the translated one and the expected result. Badges are merged
// field by field, so '熱' keeps the English colour '#fff', and either side may be missing.
test.each([
  [
    { text: 'Hot', textColor: { hex: '#fff' } },
    undefined,
    { text: 'Hot', textColor: { hex: '#fff' } },
  ],
  [
    { text: 'Hot', textColor: { hex: '#fff' } },
    { text: '熱' },
    { text: '熱', textColor: { hex: '#fff' } },
  ],
  [undefined, { text: '熱' }, { text: '熱' }],
])('a pricing session with the badge %j and its translation %j', async (badge, copy, expected) => {
  const notice = [{ _key: 'n', text: [] }];
  fakeCms([
    ...translated(
      {
        _id: 'chair',
        _type: 'pricingSession',
        sessionId: 'S1',
        sessionName: 'Chair',
        notice,
        badge,
      },
      { 'zh-Hant': { sessionName: '椅', notice: [], badge: copy } },
    ),
  ]);
  const session = await new SanityCMSService().getPricingSessionById('S1', 'zh-Hant');
  // An empty translated notice replaces the English one, since an empty list counts as a value and
  // not as a gap.
  expect(session).toMatchObject({ sessionName: '椅', notice: [] });
  expect(session?.badge).toMatchObject(expected);
});

describe('the brand behind a paid booth', () => {
  // `more` is spread last so that a row can override any default, such as the name.
  const brand = (_id: string, booth: string | null, more = {}) => ({
    _id,
    _type: 'brand',
    language: 'en',
    name: _id,
    isExhibitor: true,
    sfAccountId: 'acc',
    location: { boothNumber: booth },
    ...more,
  });

  // Brands of the event itself come first. If one candidate is left, it is taken whatever the
  // label says; among several, the label must match exactly one booth, ignoring spaces around the
  // number. A brand without a name doesn't count, even if it is the only one.
  test.each([
    ['the event’s own before one of no event', [brand('a', '1', ours), brand('b', '2')], null, 'a'],
    ['the booth on the label', [brand('a', ' 1 '), brand('b', '2')], '1', 'a'],
    ['none of two without a label', [brand('a', '1'), brand('b', '2')], ' ', undefined],
    ['none of two at one booth', [brand('a', '1'), brand('b', '1')], '1', undefined],
    ['the only one, whatever the label says', [brand('a', '1')], '9', 'a'],
    ['none of two that the label misses', [brand('a', '1'), brand('b', '2')], '9', undefined],
    ['none without a name', [brand('a', '1', { name: '' })], '1', undefined],
  ])('%s', async (_, brands, label, expected) => {
    fakeCms([festival, ...brands]);
    // The account id is passed with spaces around it and still has to match 'acc'; 24 is the
    // booking id of the festival.
    const found = await new SanityCMSService().getExhibitorBrand(' acc ', 24, label);
    expect(found?._id).toBe(expected);
  });

  test('nobody to look for', async () => {
    const cms = fakeCms([]);
    expect(await new SanityCMSService().getExhibitorBrand(' ', 24)).toBeNull();
    expect(await new SanityCMSService().getExhibitorBrand('acc', '')).toBeNull();
    // A blank account or booking id is answered without asking the CMS.
    expect(cms.queries).toEqual([]);
    expect(pickExhibitorBrand([], '1')).toBeNull();
  });
});
