/*
 * Looks up events and activities by booking id through `SanityCMSService` against a fake CMS. The
 * tests cover which document wins when several share an id, what an activity takes from its event,
 * and what remains without a network. In most of them the festival is the active event; its own
 * booking id is 24, so it never matches the ids looked up here.
 */
import { fakeCms, startAfresh, to } from '../../../testing/fakeCms';
import { SanityCMSService } from '../sanityService';

startAfresh();

const config = { _id: 'config', _type: 'appConfig', activeEvent: to('festival') };
/**
 * `bookingId` is left open because documents hold it as a number, as text or not at all.
 */
const document = (_id: string, _type: string, bookingId: unknown, language = 'en', more = {}) => ({
  _id,
  _type,
  bookingId,
  language,
  ...more,
});
const festival = {
  ...document('festival', 'event', 24),
  venue: 'Harbour',
  heroImage: { asset: to('poster') },
};
const poster = { _id: 'poster', url: '/poster.png' };
const ours = { parentEvent: to('festival') };
const theirs = { parentEvent: to('last-year') };

// Each row has a title, the documents, and the `_id` expected to win. The preferred document
// mostly comes second, so taking the first match would fail.
test.each([
  [
    'an event before an activity in the language',
    [document('activity', 'subevent', 512, 'zh-Hant'), document('event', 'event', '512')],
    'event',
  ],
  [
    'the active edition before another one in the language',
    [
      document('other', 'subevent', 512, 'zh-Hant', theirs),
      document('own', 'subevent', 512, 'en', ours),
    ],
    'own',
  ],
  [
    'the language before English',
    [document('english', 'subevent', 512), document('chinese', 'subevent', '512', 'zh-Hant')],
    'chinese',
  ],
  ['nothing for a document without a booking id', [document('event', 'event', null)], undefined],
])('%s', async (_, documents, expected) => {
  fakeCms([config, festival, ...documents]);
  const service = new SanityCMSService();
  // Text with spaces around it and the plain number have to find the same document, whether that
  // stores 512 or '512'.
  expect((await service.getSubEventByBookingId(' 512 ', 'zh-Hant'))?._id).toBe(expected);
  expect((await service.getSubEventByBookingId(512, 'zh-Hant'))?._id).toBe(expected);
  expect(await service.getSubEventByBookingId('VTHK', 'zh-Hant')).toBeNull();
});

test('what an activity lacks comes from its event', async () => {
  // The activity has only a `date`, which becomes its start time; its place and picture come from
  // the festival.
  const activity = document('activity', 'subevent', 512, 'en', { ...ours, date: '2026-05-01' });
  fakeCms([config, festival, poster, activity]);
  expect(await new SanityCMSService().getSubEventByBookingId(512)).toMatchObject({
    _type: 'subevent',
    startTime: '2026-05-01',
    locationName: 'Harbour',
    imageUrl: '/poster.png',
    parentEventId: 'festival',
  });
});

test('without a network: what was read before, else nothing, and no failure', async () => {
  const cms = fakeCms([document('event', 'event', 512)]);
  await new SanityCMSService().getSubEventByBookingId(512);
  cms.offline = true;
  // It was read as the number 512 and is found as text, so both forms must share a cache entry.
  expect(await new SanityCMSService().getSubEventByBookingId('512')).toMatchObject({
    _id: 'event',
  });
  expect(await new SanityCMSService().getSubEventByBookingId(7)).toBeNull();
});
