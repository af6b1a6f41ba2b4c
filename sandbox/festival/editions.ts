/*
 * Writes the sample app settings, venues and events, and holds the ids by which other documents
 * point at an event. `editions` takes only `at` from the calendar and builds its dates from a day
 * number and a clock time, so they move with the calendar: the active event runs from day 1 at
 * 00:00 to day 3 at 23:59, the older one from day -363 to day -361. Links between documents go
 * through `to(id)`, so the id must be the same where a document is made and where it is pointed
 * at. Events differ in status and `discoverVisibility`, and some lack a venue, booking id or
 * translation.
 */
import type { Calendar } from './calendar.ts';
import {
  draft,
  keyed,
  picture,
  plain,
  slug,
  to,
  translated,
  type CmsDocument,
  type Told,
} from './cms.ts';
import { FLOORS } from './grounds.ts';
import { prose } from './prose.ts';

/** The CMS ids of the events. */
export const EDITIONS = {
  /** This year's festival, which the app shows. */
  active: 'edition-night-tide',
  /** Last year's festival. */
  older: 'edition-first-salt',
  assembly: 'event-pantry-assembly',
  longTable: 'event-long-table',
  lanternWalk: 'event-lantern-walk',
  picnic: 'event-regatta-picnic',
  winter: 'event-winter-quay',
} as const;

/** The back end's ids of the same events. In the CMS, the older edition's is a string. */
export const BOOKING_IDS = {
  active: 24,
  older: '17',
  assembly: 26,
  longTable: 31,
  lanternWalk: 33,
  picnic: 35,
} as const;

/**
 * Each id is used twice: `locations` creates the venue under it, and the events in `editions` link
 * to it with `to(...)`. The Long Table Supper, for instance, names `LOCATIONS.customs`, which
 * resolves to the document `location-customs-hall` made below. Using the constant on both sides
 * keeps a renamed id from leaving an event pointing at nothing. The lookout and the breakwater
 * spell their ids inline because no event here refers to them; give them an entry before linking
 * one to them.
 */
const LOCATIONS = { pier: 'location-egret-pier', customs: 'location-customs-hall' } as const;

/**
 * The results of `translated` are spread because one call gives a list of documents, while `draft`
 * gives a single one and stands in the array directly. The venues are complete to different
 * degrees: the pier has its texts in three languages, the Customs Hall has no `hans` address or
 * accessibility text and no directions, and the lookout has English only and is inactive. The
 * breakwater has `isActive: true` but is a draft, so that flag alone does not tell whether a venue
 * is published. Filling these gaps would take the incomplete cases out of the sample.
 */
const locations = (): CmsDocument[] => [
  ...translated('location', LOCATIONS.pier, {
    name: { en: 'Egret Pier, East Reach', hans: '东湾白鹭码头', hant: '東灣白鷺碼頭' },
    address: {
      en: '1 Egret Pier Road, East Reach, Hong Kong',
      hans: '香港东湾白鹭码头道 1 号',
      hant: '香港東灣白鷺碼頭道 1 號',
    },
    directions: {
      en: 'Ten minutes on foot from East Reach Station, exit C: follow the lanterns. The night ferry lands at the end of the quay every half hour.',
      hans: '从东湾站 C 出口步行十分钟，跟着灯笼走就到。夜间渡轮每半小时一班，停靠码头尽头。',
      hant: '由東灣站 C 出口步行十分鐘，跟着燈籠走便到。夜航小輪每半小時一班，停泊碼頭盡頭。',
    },
    accessibility: {
      en: 'Step-free throughout. Wheelchairs can be borrowed at the Token Desk; the Quiet Room is open day and night.',
      hans: '全场无障碍通行。代币服务台可借用轮椅，静音室日夜开放。',
      hant: '全場無障礙通行。代幣服務站可借用輪椅，靜音室日夜開放。',
    },
    timezone: 'Asia/Hong_Kong',
    isActive: true,
    geoLocation: { coordinates: { lat: 22.2871, lng: 114.2214 } },
    venueDetails: { venueType: 'outdoor', capacity: 12000 },
  }),
  ...translated('location', LOCATIONS.customs, {
    name: { en: 'Old Customs Hall', hans: '旧海关大楼', hant: '舊海關大樓' },
    address: { en: '8 Tally Street, East Reach, Hong Kong', hant: '香港東灣理貨街 8 號' },
    accessibility: { en: 'Lift from Tally Street.', hant: '由理貨街入口乘搭升降機。' },
    timezone: 'Asia/Hong_Kong',
    isActive: true,
    geoLocation: { coordinates: { lat: 22.2866, lng: 114.2189 } },
    venueDetails: { venueType: 'indoor', capacity: 240 },
  }),
  ...translated('location', 'location-kite-hill', {
    name: { en: 'Kite Hill Lookout' },
    address: { en: 'Kite Hill Path, East Reach, Hong Kong' },
    timezone: 'Asia/Hong_Kong',
    isActive: false,
  }),
  draft('location', 'location-breakwater', { name: 'The Breakwater', isActive: true }),
];

/**
 * The year goes into the picture names and nowhere else: `'tide'` gives `map_quay_tide` and
 * `map_sheds_tide`, `'salt'` gives `map_quay_salt` and `map_sheds_salt`. Both editions take their
 * floor names from the same `FLOORS`, so a floor renamed there changes in both. The union type
 * rejects a misspelt year at compile time, but another edition needs both its pictures as well as
 * a new member in the union. `homeSitemap` names the quay picture of the active edition by itself,
 * so renaming that picture means changing it there too.
 */
const floorMaps = (year: 'tide' | 'salt') =>
  keyed('floor', [
    { name: FLOORS.quay, mapImage: picture(`map_quay_${year}`) },
    { name: FLOORS.sheds, mapImage: picture(`map_sheds_${year}`) },
  ]);

const SOCIAL_HOME = 'saltgrove.example';

/**
 * Spread last into the active event, so a key added here replaces a field of the same name written
 * above it there. It is built once when the module loads and therefore can't use calendar dates.
 * The slides and social links cover three states of `isEnabled`: true, false, and left out, as on
 * the small-hours slide and the Xiaohongshu link, so code reading them must settle what a missing
 * flag means. Labels come both as plain strings and as one text per language. The pillar and terms
 * ids are written by hand and must match the documents they name.
 */
const homeSections = {
  mobileAppBranding: {
    homeScreenHeaderLogo: picture('emblem_saltgrove'),
    homeScreenFooterLogo: picture('footer_saltgrove'),
  },
  homeHeroCarousel: {
    isEnabled: true,
    slides: keyed('slide', [
      { isEnabled: true, linkType: 'buyTickets', image: picture('hero_night_tide') },
      {
        isEnabled: true,
        linkType: 'contentPillar',
        contentPillar: to('pillar-food'),
        image: picture('hero_long_steam'),
      },
      {
        linkType: 'contentPillar',
        contentPillar: to('pillar-small-hours'),
        image: picture('hero_small_hours'),
      },
      {
        isEnabled: true,
        linkType: 'external',
        externalUrl: `https://${SOCIAL_HOME}/night-ferry`,
        image: picture('hero_night_ferry'),
      },
      { isEnabled: false, linkType: 'none', image: picture('hero_first_salt') },
    ]),
  },
  homeDiscover: { title: { en: 'Come aboard', hans: '上船吧', hant: '上船啦' } },
  homeLineup: {
    isEnabled: true,
    showInSidebar: true,
    sortOrder: 2,
    title: { en: 'Who’s on', hans: '演出阵容', hant: '演出陣容' },
    homeImage: picture('lineup_tide'),
  },
  homeSitemap: {
    isEnabled: true,
    showInSidebar: true,
    sortOrder: 3,
    title: { en: 'Find your way', hans: '场地地图', hant: '場地地圖' },
    homeImage: picture('map_quay_tide'),
    detailImage: picture('map_whole_tide'),
  },
  sidebarFaq: { isEnabled: true, sortOrder: 8 },
  sidebarMedia: { isEnabled: true, sortOrder: 7 },
  homeSocialLinks: {
    isEnabled: true,
    items: keyed('social', [
      {
        isEnabled: true,
        platform: 'instagram',
        label: 'Instagram',
        url: `https://instagram.${SOCIAL_HOME}`,
      },
      {
        isEnabled: true,
        platform: 'facebook',
        label: 'Facebook',
        url: `https://facebook.${SOCIAL_HOME}`,
      },
      {
        platform: 'xiaohongshu',
        label: { en: 'Xiaohongshu', hans: '小红书', hant: '小紅書' },
        url: `https://xiaohongshu.${SOCIAL_HOME}`,
      },
      {
        isEnabled: true,
        platform: 'custom',
        label: { en: 'Night radio', hans: '夜间电台', hant: '夜間電台' },
        url: `https://radio.${SOCIAL_HOME}`,
        icon: picture('icon_radio'),
      },
      { isEnabled: false, platform: 'x', label: 'X', url: `https://x.${SOCIAL_HOME}` },
    ]),
  },
  homeLegalFooter: {
    isEnabled: true,
    copyright: {
      en: '© Saltgrove Hong Kong. Cooked by many hands.',
      hans: '© Saltgrove 香港。众手共烹。',
      hant: '© Saltgrove 香港。眾手共烹。',
    },
    links: keyed('legal', [
      { isEnabled: true, target: 'partners' },
      { isEnabled: true, target: 'termsGeneral' },
      { isEnabled: true, target: 'privacyGeneral' },
      { isEnabled: true, target: 'privacyCookies' },
      { isEnabled: true, target: 'termsTavoTokens' },
      { isEnabled: true, target: 'termsCoralmere' },
      { isEnabled: true, target: 'termsTicketing' },
      { isEnabled: true, target: 'termsMerch' },
      {
        isEnabled: true,
        target: 'termsDocument',
        title: { en: 'Night-market manners', hans: '夜市礼仪', hant: '夜市禮儀' },
        termsDocument: to('terms-manners'),
      },
      {
        isEnabled: true,
        target: 'external',
        title: { en: 'Write to us', hans: '联系我们', hant: '聯絡我們' },
        externalUrl: `ahoy@${SOCIAL_HOME}`,
      },
    ]),
    notices: keyed('notice', [
      {
        isEnabled: true,
        body: prose({
          en: `Saltgrove is a sample festival. Its kitchens, boats and people are made up; the hunger is real. [${SOCIAL_HOME}](https://${SOCIAL_HOME})`,
          hans: `Saltgrove 是一场示范美食节。厨房、船只和人物都是虚构的，只有肚子饿是真的。[${SOCIAL_HOME}](https://${SOCIAL_HOME})`,
          hant: `Saltgrove 是一個示範美食節。廚房、船隻和人物都是虛構的，只有肚餓是真的。[${SOCIAL_HOME}](https://${SOCIAL_HOME})`,
        }),
      },
      { isEnabled: false, body: prose({ en: 'Ferries are running late tonight.' }) },
    ]),
  },
};

/**
 * Markdown for `prose`, used by the active event alone. The lines start at the left margin because
 * a template literal keeps its indentation, and Markdown gives leading spaces a meaning: four or
 * more can turn a list item into a code block or nest it. The literal also begins and ends with a
 * line break. Only English is given, so a reader in either Chinese script depends on how the app
 * handles a missing language. The limit of 5 is just wording here; changing it alters no limit
 * elsewhere.
 */
const wishlistRules: Told<unknown> = prose({
  en: `
- Up to **5 of each piece** per person, and fewer of some, so that the last boat finds something too.
- Your wishlist is not a reservation: show its QR code at the Dock Shop before it runs out.
- Pay at the till by card or cash. *TAVO Tokens are for food.*
`,
});

/** The events, their venues, and the app's settings. */
export const editions = ({ at }: Calendar): CmsDocument[] => [
  plain('appConfig', 'mobileAppConfig', {
    title: 'Saltgrove app',
    activeEvent: to(EDITIONS.active),
    discoverEnabled: true,
    allowSecondaryPurchase: true,
    mobileAppBranding: {
      authProfileHeaderLogo: picture('header_house'),
      poweredByLogo: picture('powered_tzy'),
    },
    fallbackTerms: to('terms-of-the-house'),
    fallbackPrivacy: to('privacy-of-the-house'),
  }),
  plain('appConfig', 'appConfig-rehearsal', {
    title: 'Rehearsal settings',
    activeEvent: to(EDITIONS.older),
    discoverEnabled: false,
  }),
  ...locations(),

  ...translated('event', EDITIONS.active, {
    title: {
      en: 'Saltgrove Hong Kong: Night Tide',
      hans: 'Saltgrove 香港·夜潮',
      hant: 'Saltgrove 香港·夜潮',
    },
    slug: slug('night-tide'),
    description: {
      en: 'Three days, six tides, no closing time. Twenty-five kitchens light their stoves at midnight on Egret Pier and keep them lit until the last ferry of the third night. Come for supper, stay for breakfast.',
      hans: '三天，六次潮起潮落，永不打烊。二十五间厨房于午夜在白鹭码头开火，一直煮到第三夜的末班渡轮。来吃晚饭，留下来吃早餐。',
      hant: '三日，六次潮漲潮退，永不打烊。二十五間廚房於午夜在白鷺碼頭開火，一直煮到第三晚的尾班船。來吃晚飯，留下來吃早餐。',
    },
    shortDescription: {
      en: 'Three days, six tides, no closing time.',
      hans: '三天，六次潮汐，永不打烊。',
      hant: '三日，六次潮汐，永不打烊。',
    },
    date: at(1, '00:00'),
    endDate: at(3, '23:59'),
    eventLocation: to(LOCATIONS.pier),
    heroImage: picture('hero_night_tide'),
    floorMaps: floorMaps('tide'),
    tags: ['food', 'music', 'all-night'],
    bookingId: BOOKING_IDS.active,
    eventCode: 'SGNT',
    status: 'confirmed',
    capabilities: { discoverVisibility: 'full' },
    isMainEvent: true,
    requiresReservation: false,
    important: {
      en: [
        'Bring a photo ID that matches your ticket.',
        'Your wristband opens the gate day and night.',
      ],
      hans: ['请携带与门票姓名相符的身份证明文件。', '凭手环日夜均可出入。'],
      hant: ['請攜帶與門票姓名相符的身份證明文件。', '憑手帶日夜均可出入。'],
    },
    notices: {
      en: ['This invitation is for you alone; please don’t pass it on.', 'Come hungry.'],
      hans: ['此邀请仅限本人使用，请勿转让。', '请空着肚子来。'],
      hant: ['此邀請只限本人使用，請勿轉讓。', '請空肚前來。'],
    },
    wishlistRules,
    ...homeSections,
  }),

  ...translated('event', EDITIONS.older, {
    title: {
      en: 'Saltgrove Hong Kong: First Salt',
      hans: 'Saltgrove 香港·初盐',
      hant: 'Saltgrove 香港·初鹽',
    },
    slug: slug('first-salt'),
    description: {
      en: 'Where it began: nine stalls, one borrowed pier, and a queue that bent twice around the harbour light.',
      hant: '一切的開始：九個檔口，一個借來的碼頭，一條繞燈塔兩圈的人龍。',
    },
    date: at(-363, '11:00'),
    endDate: at(-361, '23:00'),
    eventLocation: to(LOCATIONS.pier),
    heroImage: picture('hero_first_salt'),
    floorMaps: floorMaps('salt'),
    bookingId: BOOKING_IDS.older,
    eventCode: 'SGFS',
    status: 'completed',
    capabilities: { discoverVisibility: 'hidden' },
    isMainEvent: false,
    homeHeroCarousel: { isEnabled: false, slides: [] },
  }),

  ...translated('event', EDITIONS.assembly, {
    title: { en: 'The Pantry Assembly', hans: '储物柜大会', hant: '廚櫃大會' },
    slug: slug('pantry-assembly'),
    description: {
      en: 'The convention behind the festival: two mornings of growers, fishers, cooks and cup-makers talking shop in the Crane Loft.',
      hans: '美食节背后的大会：种菜的、打鱼的、掌勺的和做杯子的，在吊机阁楼聊两个上午的行话。',
      hant: '美食節背後的大會：種菜的、打魚的、掌勺的和做杯子的，在吊機閣樓談兩個早上的行內話。',
    },
    date: at(2, '09:00'),
    endDate: at(3, '13:00'),
    eventLocation: to(LOCATIONS.pier),
    heroImage: picture('hero_pantry_assembly'),
    bookingId: BOOKING_IDS.assembly,
    status: 'confirmed',
    capabilities: { discoverVisibility: 'card' },
  }),

  ...translated('event', EDITIONS.longTable, {
    title: { en: 'The Long Table Supper', hans: '长桌晚宴', hant: '長枱晚宴' },
    slug: slug('long-table'),
    description: {
      en: 'One table, a hundred and twenty chairs, seven courses passed from hand to hand under the Customs Hall clock.',
      hans: '一张长桌，一百二十把椅子，七道菜在旧海关的大钟下手传手地递过来。',
      hant: '一張長枱，一百二十張椅子，七道菜在舊海關的大鐘下，由一雙手傳到另一雙手。',
    },
    date: at(41, '19:00'),
    endDate: at(41, '22:30'),
    eventLocation: to(LOCATIONS.customs),
    heroImage: picture('hero_long_table'),
    bookingId: BOOKING_IDS.longTable,
    status: 'confirmed',
    capabilities: { discoverVisibility: 'full' },
  }),

  ...translated('event', EDITIONS.lanternWalk, {
    title: { en: 'Lantern Walk', hans: '提灯夜行', hant: '提燈夜行' },
    description: {
      en: 'A slow, free walk around the bay with a lantern you made yourself.',
      hans: '提着自己做的灯笼，绕着海湾慢慢走一圈。免费参加。',
      hant: '提着親手做的燈籠，沿海灣慢慢走一圈。免費參加。',
    },
    date: at(12, '19:30'),
    endDate: at(12, '21:30'),
    eventLocation: to(LOCATIONS.pier),
    heroImage: picture('hero_lantern_walk'),
    bookingId: BOOKING_IDS.lanternWalk,
    status: 'confirmed',
    capabilities: { discoverVisibility: 'full' },
  }),

  ...translated('event', EDITIONS.picnic, {
    title: { en: 'Regatta Picnic' },
    description: { en: 'Blown off by the wind; it will be back with a better forecast.' },
    date: at(20, '10:00'),
    endDate: at(20, '16:00'),
    bookingId: BOOKING_IDS.picnic,
    status: 'cancelled',
  }),

  ...translated('event', EDITIONS.winter, {
    title: { en: 'Winter Quay', hans: '冬日码头', hant: '冬日碼頭' },
    description: {
      en: 'Clay pots, wool blankets and a bonfire on a barge. Dates to be told.',
      hant: '煲仔飯、羊毛毯，還有躉船上的營火。日期容後公布。',
    },
    date: at(160, '17:00'),
    eventLocation: to(LOCATIONS.pier),
    heroImage: picture('hero_winter_quay'),
    status: 'announced',
  }),

  draft('event', 'edition-spring-tide', {
    title: 'Saltgrove Hong Kong: Spring Tide',
    date: at(380, '00:00'),
    status: 'draft',
  }),
];
