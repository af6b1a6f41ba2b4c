import type { Calendar } from './calendar.ts';
import {
  draft,
  keyed,
  picture,
  slug,
  to,
  translated,
  type CmsDocument,
  type PictureId,
  type Told,
} from './cms.ts';
import { EDITIONS } from './editions.ts';
import { talentId } from './talents.ts';

/** The press articles: id, age in days, picture and title. */
const PRESS: readonly [id: string, daysAgo: number, image: PictureId | null, title: Told][] = [
  [
    'morning-gull',
    1,
    'story_lamps',
    {
      en: 'A pier that forgot to go to bed',
      hans: '忘记睡觉的码头',
      hant: '忘記睡覺的碼頭',
    },
  ],
  [
    'east-reach-courier',
    3,
    'dish_soup_dumplings',
    {
      en: '“I came for one dumpling”: a reporter, two days later',
      hans: '“我只是来吃一只饺子”：记者两天后的自白',
      hant: '「我只是來吃一隻餃子」：記者兩日後的自白',
    },
  ],
  [
    'tray-and-table',
    6,
    'story_brass',
    {
      en: 'Why this brass band travels with a kettle',
      hans: '这支铜管乐队为什么带着水壶巡演',
      hant: '這隊銅管樂隊為何帶着水煲巡演',
    },
  ],
  [
    'harbour-almanac',
    12,
    'story_boats',
    { en: 'Six tides, forecast hour by hour', hant: '六次潮汐，逐小時預測' },
  ],
  ['small-print', 20, null, { en: 'Opinion: in defence of the long queue' }],
];

/** Videos, recordings and press articles. */
export const media = ({ at, date }: Calendar): CmsDocument[] => [
  ...PRESS.flatMap(([id, daysAgo, image, title]) =>
    translated('mediaNews', `news-${id}`, {
      title,
      ...(image !== null && { image: picture(image) }),
      url: `https://${id}.example/saltgrove`,
      date: date(1 - daysAgo),
      isActive: true,
      parentEvent: to(EDITIONS.active),
    }),
  ),
  ...translated('mediaNews', 'news-house', {
    title: { en: 'For the press: photos, logos, a map to the coffee' },
    image: picture('story_tea'),
    url: 'https://saltgrove.example/press',
    date: date(-30),
  }),
  ...translated('mediaNews', 'news-first-salt', {
    title: { en: 'Nine stalls, one queue' },
    url: 'https://morning-gull.example/first-salt',
    date: date(-361),
    parentEvent: to(EDITIONS.older),
  }),
  ...translated('mediaNews', 'news-withdrawn', {
    title: { en: 'Correction: the lion is not for sale' },
    url: 'https://morning-gull.example/lion',
    date: date(0),
    isActive: false,
    parentEvent: to(EDITIONS.active),
  }),
  draft('mediaNews', 'news-embargo', {
    title: 'Embargoed until the tide turns',
    date: date(1),
    parentEvent: to(EDITIONS.active),
  }),

  ...translated('media', 'media-ferry-song', {
    title: {
      en: 'The Ferry Lights: Third Song',
      hans: '渡轮灯火：第三首歌',
      hant: '渡輪燈火：第三首歌',
    },
    slug: slug('third-song'),
    description: { en: 'Filmed from the ferry, with the tide coming in.' },
    mediaItems: keyed('item', [{ image: picture('story_band') }]),
    uploadDate: date(0),
    isActive: true,
    event: to(EDITIONS.active),
    artist: to(talentId('ferryLights')),
  }),
  ...translated('media', 'media-first-salt', {
    title: { en: 'First Salt in Four Minutes' },
    slug: slug('first-salt-film'),
    uploadDate: date(-355),
    event: to(EDITIONS.older),
  }),
  ...translated('media', 'media-house-song', {
    title: { en: 'How to Steam an Egg, Sung' },
    slug: slug('steamed-egg-song'),
    uploadDate: date(-90),
  }),
  ...translated('media', 'media-withdrawn', {
    title: { en: 'The Karaoke Incident' },
    uploadDate: date(-200),
    isActive: false,
    event: to(EDITIONS.active),
  }),
  draft('media', 'media-rough-cut', {
    title: 'Rough cut',
    uploadDate: date(1),
    isActive: false,
    event: to(EDITIONS.active),
  }),
];
