/*
 * Builds the CMS side of ticketing: coloured tags, ticket types and the entry time groups that
 * refer to some of them. Each document takes its code from the exported table or from a literal,
 * and points to its edition or activity through a reference. The prices in that table are not
 * copied into the documents; only the higher comparison prices are written here. Terms, section
 * headings and the QR instruction are constants made once when the module loads and shared by many
 * tickets, while dates come from the calendar passed to the exported function.
 */
import type { Calendar } from './calendar.ts';
import {
  colour,
  draft,
  keyed,
  picture,
  plain,
  to,
  toAll,
  translated,
  type CmsDocument,
  type Told,
} from './cms.ts';
import { EDITIONS } from './editions.ts';
import { at as placeAt, type PlaceName } from './grounds.ts';
import { prose } from './prose.ts';

/**
 * The ticket types on sale: the code that the back end and the CMS share, and the price in Hong
 * Kong dollars.
 */
export const TICKETS = {
  dayOne: { code: 'SGNT-DAY1', price: 180 },
  dayTwo: { code: 'SGNT-DAY2', price: 180 },
  dayThree: { code: 'SGNT-DAY3', price: 180 },
  allTides: { code: 'SGNT-72H', price: 420 },
  frontDeck: { code: 'SGNT-FRONT', price: 680 },
  nightOwl: { code: 'SGNT-OWL', price: 120 },
  captain: { code: 'SGNT-CAPTAIN', price: 1280 },
  neighbour: { code: 'SGNT-NEIGHBOUR', price: 60 },
  breakfast: { code: 'SGNT-BREAKFAST', price: 0 },
  supper: { code: 'SGLT-SUPPER', price: 880 },
  supperPairing: { code: 'SGLT-PAIRING', price: 1180 },
  assemblyBadge: { code: 'SGPA-BADGE', price: 0 },
  foldAtDawn: { code: 'SGNT-FOLD', price: 0 },
  lanternClinic: { code: 'SGNT-LANTERN', price: 0 },
} as const;

/**
 * Document ids of the tags, used both to create them and to refer to them from tickets, so within
 * this module the two can't drift apart. The constant is not exported, and topUps.ts writes
 * tag-front-deck, tag-day-two and tag-day-three as plain strings. Renaming one of those ids here
 * must be matched there by hand, since no type links them. The property name and the id can differ
 * in wording: night stands for tag-after-dark, and front for tag-front-deck.
 */
const TAGS = {
  dayOne: 'tag-day-one',
  dayTwo: 'tag-day-two',
  dayThree: 'tag-day-three',
  allDays: 'tag-all-days',
  front: 'tag-front-deck',
  night: 'tag-after-dark',
} as const;

/**
 * Takes the font colour before the background colour. Both are plain strings, so swapping them
 * still compiles and gives a tag with its colours reversed. For Day 1, '#085C00' becomes the text
 * colour and '#BDF0B5' the background. The result is the list that translated yields, not one
 * document, which is why callers spread it.
 */
const tag = (id: string, font: string, background: string, text: Told) =>
  translated('tag', id, {
    text,
    fontColor: colour(font),
    backgroundColor: colour(background),
  });

/**
 * Creates each tag that the ticket types below refer to, so a new entry in TAGS also needs a line
 * here or its references point to nothing. Tags are shared: the 72-hour tag marks both the
 * three-day pass and the Front Deck, and the Day 2 tag also marks the Captain's Table. The last
 * one has English text only. As a function it makes the documents anew on each call, where the
 * constants below are made once.
 */
const tags = (): CmsDocument[] => [
  ...tag(TAGS.dayOne, '#085C00', '#BDF0B5', { en: 'Day 1', hans: '第一天', hant: '第一日' }),
  ...tag(TAGS.dayTwo, '#00475C', '#B5E3F0', { en: 'Day 2', hans: '第二天', hant: '第二日' }),
  ...tag(TAGS.dayThree, '#5C0030', '#F0B5D3', { en: 'Day 3', hans: '第三天', hant: '第三日' }),
  ...tag(TAGS.allDays, '#111111', '#FFD700', { en: '72 hours', hans: '72 小时', hant: '72 小時' }),
  ...tag(TAGS.front, '#000000', '#EBF0B5', { en: 'Best view', hans: '最佳视野', hant: '最佳視野' }),
  ...tag(TAGS.night, '#ECEAEA', '#4A148C', { en: 'After dark' }),
];

/**
 * Shared by the day tickets, the three-day pass, Front Deck, Night Owl, Captain's Table,
 * Neighbour's Pass and both suppers, so a change of wording reaches all of them, including the
 * suppers that belong to another edition. The free breakfast, the assembly badge and the two
 * activity tickets carry no terms at all. The target in the link, screen:termsTicketing, is the
 * same in each language and must stay untranslated; only the words in square brackets change. The
 * blank lines inside the strings separate the paragraphs.
 */
const admissionTerms = prose({
  en: `
The ticket is yours from the moment you claim it. Until then you can pass it on in the app.

Come and go as you like: the wristband that you get at the gate opens it again until your ticket ends.

If a typhoon signal No. 8 or a black rainstorm warning is hoisted, the pier closes and your day moves to the next one that is dry. The whole story is in the [ticketing terms](screen:termsTicketing).
`,
  hans: `
领取门票之后，它就属于你。在那之前，你可以在应用里把它转给别人。

进出自由：入口处领取的手环在门票到期前都能再次开门。

如悬挂八号台风信号或发出黑色暴雨警告，码头将会关闭，你的入场日会顺延至下一个晴天。详情请看[票务条款](screen:termsTicketing)。
`,
  hant: `
領取門票之後，它就屬於你。在此之前，你可以在應用程式內把它轉給別人。

進出自由：在入口領取的手帶，在門票到期前都可以再次開閘。

如懸掛八號風球或發出黑色暴雨警告，碼頭將會關閉，你的入場日會順延至下一個好天日。詳情請看[票務條款](screen:termsTicketing)。
`,
});

/**
 * Deliberately incomplete: it has a heading and style but no items. Each user spreads it into a
 * new object and adds its own list, as the day tickets, the three-day pass and the Front Deck do.
 * The spread matters, because the shared object must stay unchanged between tickets. This section
 * starts open, so the contents of a ticket show first, while the general advice starts closed.
 */
const whatIsIncluded = {
  title: { en: 'What’s included', hans: '门票包括', hant: '門票包括' },
  style: 'tick',
  startsOpen: true,
} as const;

/**
 * A complete section, used as it stands by the day tickets and the three-day pass; the Front Deck
 * leaves it out. The languages hold separate lists, so an item added to one must be added to the
 * others at the same place. The rate of HK$20 for a token is written out in each language here,
 * and again in the token terms of topUps.ts and in the price formula of vouchers.ts, where 25
 * tokens give 500. A new rate has to be changed in all of them.
 */
const goodToKnow = {
  title: { en: 'Good to know', hans: '温馨提示', hant: '溫馨提示' },
  style: 'bullet',
  startsOpen: false,
  items: {
    en: [
      'Under-12s come in free with you.',
      'Dogs are welcome on the quay, not in the sheds.',
      'Food is paid in TAVO Tokens: 1 token is HK$20.',
    ],
    hans: [
      '十二岁以下儿童可随同免费入场。',
      '狗狗可以上码头，但不能进仓库。',
      '食物以 TAVO Tokens 支付：1 个代币等于 20 港元。',
    ],
    hant: [
      '十二歲以下小朋友可隨同免費入場。',
      '狗狗可以上碼頭，但不可進入貨倉。',
      '食物以 TAVO Tokens 支付：1 個代幣等於 20 港元。',
    ],
  },
} as const;

/**
 * Unlike the terms, this text goes into the documents as it is, without passing through prose, so
 * it should stay free of links and paragraph breaks. The day tickets, the three-day pass, Front
 * Deck, Night Owl and Captain's Table use it. The Neighbour's Pass, the breakfast and the suppers
 * don't set the field.
 */
const showQr = {
  en: 'Open the QR code at the gate and hold it under the green lamp. It works without a signal, too.',
  hans: '在入口打开二维码，放在绿灯下扫描。没有网络也能用。',
  hant: '在入口打開二維碼，放在綠燈下掃描。沒有網絡也用得到。',
};

/**
 * Spread into tickets that show the festival's own brand mark. It sets the mark and the switch
 * together, so a ticket that needs only one of them must write the fields itself. The Neighbour's
 * Pass does that: it names the same picture but switches it off. The Front Deck shows the ferry's
 * mark instead. If a ticket spreads this and also sets either field, whichever comes later in the
 * object wins.
 */
const saltgrove = { brandMark: picture('brand_saltgrove'), showBrandMark: true };

/** The ticket for one day. The three differ in date, tag and colour. */
const admission = (
  { date }: Calendar,
  day: 1 | 2 | 3,
  code: string,
  primary: string,
  tagId: string,
  name: Told,
  subtitle: Told,
  place: PlaceName,
) =>
  translated('ticketType', `ticket-day-${day}`, {
    ticketTypeId: code,
    parentEvent: to(EDITIONS.active),
    isActive: true,
    name,
    ticketTypeSubtitle: subtitle,
    description: {
      en: `Day ${day} on the pier, until midnight.`,
      hans: `码头上的第 ${day} 天，直到午夜。`,
      hant: `碼頭上的第 ${day} 日，直到午夜。`,
    },
    ...saltgrove,
    primaryColor: colour(primary),
    secondaryColor: colour('#ECEAEA'),
    startDate: date(day),
    startTime: '11:00',
    tags: toAll(tagId),
    infoSections: keyed('section', [
      {
        ...whatIsIncluded,
        items: {
          en: [
            'Entry to the quay and the sheds',
            'Every stage and open demonstration',
            'One refill cup',
          ],
          hans: ['码头和仓库入场', '所有舞台演出和公开示范', '一只可重复续杯的杯子'],
          hant: ['碼頭及貨倉入場', '所有舞台演出及公開示範', '一隻可重複添飲的杯'],
        },
      },
      goodToKnow,
    ]),
    qrInstructionText: showQr,
    termsConditions: admissionTerms,
    location: placeAt(place),
    ticketDesign: {
      backgroundImage: picture(`ticket_day_${day}`),
      logo: picture('emblem_saltgrove'),
      template: 'standard',
    },
  });

/**
 * Results of translated are lists and must be spread, while plain and draft give one document
 * each; without the dots a list would sit inside the list. The bundle and the entry groups name
 * tickets by literal id, so ticket-day-1 to ticket-day-3 must keep matching the ids that admission
 * builds from its day number. The bundle's comparison price of 540 is three day tickets at 180,
 * against its own 420, and has to follow the day price by hand. For the welcome cups, id is split
 * off first, so the house cup ends up with no parentEvent key.
 */
export const ticketTypes = (calendar: Calendar): CmsDocument[] => [
  ...tags(),
  ...admission(
    calendar,
    1,
    TICKETS.dayOne.code,
    '#0F3D2E',
    TAGS.dayOne,
    { en: 'Rising Tide', hans: '涨潮', hant: '潮漲' },
    { en: 'The lamps go on', hans: '点灯', hant: '亮燈' },
    'lanternSteps',
  ),
  ...admission(
    calendar,
    2,
    TICKETS.dayTwo.code,
    '#0B3C5D',
    TAGS.dayTwo,
    { en: 'High Water', hans: '满潮', hant: '水大' },
    { en: 'Everything at once', hans: '好戏连场', hant: '好戲連場' },
    'tideStage',
  ),
  ...admission(
    calendar,
    3,
    TICKETS.dayThree.code,
    '#5A1E4B',
    TAGS.dayThree,
    { en: 'The Long Ebb', hans: '退潮', hant: '潮退' },
    { en: 'Until the last ferry', hans: '直到末班渡轮', hant: '直到尾班船' },
    'longTables',
  ),

  ...translated('ticketType', 'ticket-all-tides', {
    ticketTypeId: TICKETS.allTides.code,
    parentEvent: to(EDITIONS.active),
    isActive: true,
    isBundle: true,
    name: { en: 'All Six Tides', hans: '六潮通行证', hant: '六潮通行證' },
    ticketTypeSubtitle: { en: '72-hour pass', hans: '72 小时通票', hant: '72 小時通行證' },
    description: {
      en: 'All three days and the nights between them, with a breakfast on the house.',
      hans: '三个白天和中间所有的夜晚，再送你一顿早餐。',
      hant: '三個白天和中間所有的夜晚，再送你一頓早餐。',
    },
    ...saltgrove,
    showOfferBadge: true,
    offerBadge: { en: 'Best for owls', hans: '夜猫首选', hant: '夜貓首選' },
    showStrikethrough: true,
    compareAtPrice: 540,
    primaryColor: colour('#7A1F2B'),
    secondaryColor: colour('#FFD700'),
    startDate: calendar.date(1),
    startTime: '11:00',
    tags: toAll(TAGS.allDays),
    visibleSubTicketTypes: toAll(
      'ticket-day-1',
      'ticket-day-2',
      'ticket-day-3',
      'ticket-breakfast',
      'ticket-front-deck',
      'ticket-night-owl',
    ),
    entryTimeGroups: toAll('entry-round-the-clock', 'entry-breakfast'),
    bundleIcon: picture('icon_bundle'),
    infoSections: keyed('section', [
      {
        ...whatIsIncluded,
        items: {
          en: [
            'All three days, all three nights',
            'One breakfast at the Long Tables',
            'A hammock hour in the Quiet Room',
          ],
          hans: ['三天三夜畅通无阻', '长桌区早餐一份', '静音室吊床一小时'],
          hant: ['三日三夜自由進出', '長枱區早餐一份', '靜音室吊床一小時'],
        },
      },
      goodToKnow,
    ]),
    photos: keyed('photo', [
      {
        image: picture('story_breakfast'),
        description: {
          en: 'Breakfast is at six, or whenever you wake up.',
          hans: '早餐六点开始，或者你什么时候醒就什么时候吃。',
          hant: '早餐六點開始，或者你甚麼時候醒來便甚麼時候吃。',
        },
      },
      { image: picture('story_hammocks') },
    ]),
    qrInstructionText: showQr,
    termsConditions: admissionTerms,
    location: placeAt('lanternSteps'),
    ticketDesign: {
      backgroundImage: picture('ticket_all_tides'),
      logo: picture('emblem_saltgrove'),
      template: 'standard',
    },
  }),

  ...translated('ticketType', 'ticket-front-deck', {
    ticketTypeId: TICKETS.frontDeck.code,
    parentEvent: to(EDITIONS.active),
    isActive: true,
    name: { en: 'Front Deck', hans: '前甲板', hant: '前甲板' },
    ticketTypeSubtitle: {
      en: '72 hours with a rail to lean on',
      hans: '72 小时，外加一段靠海的栏杆',
      hant: '72 小時，外加一段靠海的欄杆',
    },
    description: {
      en: 'The boat moored beside the Tide Stage: seats, shade, a bar and nobody taller in front of you.',
      hans: '停在潮汐舞台旁边的船：有座位、有阴凉、有吧台，前面没有人挡住你。',
      hant: '停泊在潮汐舞台旁邊的船：有座位、有遮蔭、有吧枱，前面沒有人擋住你。',
    },
    brandMark: picture('brand_ferry'),
    showBrandMark: true,
    offerBadge: { en: 'Harbour Card price', hans: '海港卡优惠', hant: '海港卡優惠' },
    compareAtPrice: 780,
    primaryColor: colour('#EBF0B5'),
    secondaryColor: colour('#111111'),
    startDate: calendar.date(1),
    startTime: '11:00',
    tags: toAll(TAGS.front, TAGS.allDays),
    infoSections: keyed('section', [
      {
        ...whatIsIncluded,
        items: {
          en: [
            'Everything in All Six Tides',
            'The deck beside the Tide Stage',
            'Two drinks a night',
          ],
          hans: ['六潮通行证的全部内容', '潮汐舞台旁的甲板', '每晚两杯饮品'],
          hant: ['六潮通行證的全部內容', '潮汐舞台旁的甲板', '每晚兩杯飲品'],
        },
      },
    ]),
    qrInstructionText: showQr,
    termsConditions: admissionTerms,
    location: placeAt('tideStage'),
    ticketDesign: {
      backgroundImage: picture('ticket_front_deck'),
      logo: picture('emblem_saltgrove'),
      template: 'premium',
    },
  }),

  ...translated('ticketType', 'ticket-night-owl', {
    ticketTypeId: TICKETS.nightOwl.code,
    parentEvent: to(EDITIONS.active),
    name: { en: 'Night Owl', hans: '夜猫票', hant: '夜貓票' },
    ticketTypeSubtitle: { en: 'While the city sleeps', hans: '全城入睡之后', hant: '全城入睡之後' },
    description: {
      en: 'From ten at night until the bakers are done, on any one night.',
      hans: '任选一晚，晚上十点入场，待到面包出炉。',
      hant: '任選一晚，晚上十點入場，留到麵包出爐。',
    },
    primaryColor: colour('#1B1036'),
    secondaryColor: colour('#B5E3F0'),
    startDate: calendar.date(1),
    startTime: '22:00',
    tags: toAll(TAGS.night),
    qrInstructionText: showQr,
    termsConditions: admissionTerms,
    ticketDesign: { backgroundImage: picture('ticket_night_owl'), template: 'standard' },
  }),

  ...translated('ticketType', 'ticket-captain', {
    ticketTypeId: TICKETS.captain.code,
    parentEvent: to(EDITIONS.active),
    isActive: true,
    name: { en: 'Captain’s Table', hans: '船长席', hant: '船長席' },
    ticketTypeSubtitle: { en: 'The morning’s catch', hans: '清晨的渔获', hant: '清晨的漁獲' },
    description: {
      en: 'Twelve seats, one stove, and whatever the boats brought in at four that morning.',
      hans: '十二个座位，一座炉灶，当天凌晨四点靠岸的渔获。',
      hant: '十二個座位，一座爐頭，當日清晨四點泊岸的漁獲。',
    },
    ...saltgrove,
    primaryColor: colour('#111111'),
    secondaryColor: colour('#FFD700'),
    startDate: calendar.date(2),
    startTime: '20:00',
    tags: toAll(TAGS.dayTwo),
    hideQueueNumber: true,
    qrInstructionText: showQr,
    termsConditions: admissionTerms,
    location: placeAt('kitchenTheatre'),
    ticketDesign: { backgroundImage: picture('ticket_captain'), template: 'premium' },
  }),

  // This ticket hides its price, and has no translation into Simplified Chinese.
  ...translated('ticketType', 'ticket-neighbour', {
    ticketTypeId: TICKETS.neighbour.code,
    parentEvent: to(EDITIONS.active),
    isActive: true,
    name: { en: 'Neighbour’s Pass', hant: '街坊通行證' },
    ticketTypeSubtitle: { en: 'With our thanks', hant: '一點心意' },
    description: {
      en: 'For the people of East Reach, who put up with the noise.',
      hant: '送給東灣街坊，多謝你們包容我們的嘈吵。',
    },
    showPriceOnTicket: false,
    showDateOnTicket: false,
    showBrandMark: false,
    brandMark: picture('brand_saltgrove'),
    primaryColor: colour('#BDF0B5'),
    secondaryColor: colour('#085C00'),
    startDate: calendar.date(1),
    termsConditions: admissionTerms,
    ticketDesign: { backgroundImage: picture('ticket_neighbour'), template: 'standard' },
  }),

  ...translated('ticketType', 'ticket-breakfast', {
    ticketTypeId: TICKETS.breakfast.code,
    parentEvent: to(EDITIONS.active),
    isActive: true,
    name: { en: 'Breakfast on the House', hans: '请你吃早餐', hant: '請你食早餐' },
    ticketTypeSubtitle: { en: 'Good morning', hans: '早上好', hant: '早晨' },
    description: {
      en: 'Congee, a dough stick and a milk tea at the Long Tables, 6 to 11 AM.',
      hans: '长桌区的粥、油条和奶茶，上午六点至十一点。',
      hant: '長枱區的粥、油炸鬼和奶茶，上午六時至十一時。',
    },
    primaryColor: colour('#F4B942'),
    secondaryColor: colour('#111111'),
    startDate: calendar.date(2),
    startTime: '06:00',
    showPriceOnTicket: false,
    hideQueueNumber: true,
    location: placeAt('longTables'),
    ticketDesign: { backgroundImage: picture('ticket_breakfast'), template: 'standard' },
  }),

  // The app shows a group's name unchanged in every language.
  plain('entryTimeGroup', 'entry-round-the-clock', {
    groupName: 'Entry 入場',
    ticketTypeIds: toAll('ticket-day-1', 'ticket-day-2', 'ticket-day-3'),
  }),
  plain('entryTimeGroup', 'entry-breakfast', {
    groupName: 'Breakfast 早餐',
    ticketTypeIds: toAll('ticket-breakfast'),
  }),

  ...translated('ticketType', 'ticket-supper', {
    ticketTypeId: TICKETS.supper.code,
    parentEvent: to(EDITIONS.longTable),
    isActive: true,
    name: { en: 'A Chair at the Long Table', hans: '长桌一席', hant: '長枱一席' },
    ticketTypeSubtitle: {
      en: 'Supper in seven courses',
      hans: '七道菜的晚宴',
      hant: '七道菜的晚宴',
    },
    description: {
      en: 'Seven courses and whoever sits next to you.',
      hans: '七道菜，外加坐在你旁边的那个人。',
      hant: '七道菜，再加坐在你旁邊的那個人。',
    },
    ...saltgrove,
    primaryColor: colour('#3A2A1A'),
    secondaryColor: colour('#F4B942'),
    startDate: calendar.date(41),
    startTime: '19:00',
    termsConditions: admissionTerms,
    ticketDesign: { backgroundImage: picture('ticket_supper'), template: 'standard' },
  }),
  ...translated('ticketType', 'ticket-supper-pairing', {
    ticketTypeId: TICKETS.supperPairing.code,
    parentEvent: to(EDITIONS.longTable),
    isActive: true,
    name: { en: 'Long Table with Tea Pairing', hans: '长桌配茶席', hant: '長枱配茶席' },
    ticketTypeSubtitle: {
      en: 'Seven courses, seven teas',
      hans: '七道菜，七种茶',
      hant: '七道菜，七款茶',
    },
    description: {
      en: 'The same chair, with seven teas to follow the seven courses.',
      hans: '同一把椅子，七道菜配七种茶。',
      hant: '同一張椅子，七道菜配七款茶。',
    },
    ...saltgrove,
    primaryColor: colour('#20402A'),
    secondaryColor: colour('#ECEAEA'),
    startDate: calendar.date(41),
    startTime: '19:00',
    termsConditions: admissionTerms,
    ticketDesign: { backgroundImage: picture('ticket_supper'), template: 'standard' },
  }),
  ...translated('ticketType', 'ticket-assembly-badge', {
    ticketTypeId: TICKETS.assemblyBadge.code,
    parentEvent: to(EDITIONS.assembly),
    isActive: true,
    name: { en: 'Assembly Badge', hans: '大会名牌', hant: '大會名牌' },
    ticketTypeSubtitle: {
      en: 'Two mornings of talk',
      hans: '两个上午的讨论',
      hant: '兩個上午的討論',
    },
    description: { en: 'By invitation. Both mornings, coffee until it runs out.' },
    primaryColor: colour('#0D47A1'),
    secondaryColor: colour('#ECEAEA'),
    startDate: calendar.date(2),
    startTime: '09:00',
  }),

  // These two belong to an activity, not directly to the festival.
  ...translated('ticketType', 'ticket-fold-at-dawn', {
    ticketTypeId: TICKETS.foldAtDawn.code,
    parentEvent: to('programme-fold-at-dawn'),
    isActive: true,
    name: { en: 'A Stool at the Dumpling Table', hans: '饺子桌一席', hant: '餃子枱一席' },
    description: {
      en: 'Apron, dough and a teacher who talks.',
      hans: '围裙、面团，还有一位爱聊天的老师。',
      hant: '圍裙、麵團，還有一位愛聊天的師傅。',
    },
    primaryColor: colour('#5A1A28'),
    secondaryColor: colour('#F4EDE6'),
    showPriceOnTicket: false,
    location: placeAt('kitchenTheatre'),
  }),
  ...translated('ticketType', 'ticket-lantern-clinic', {
    ticketTypeId: TICKETS.lanternClinic.code,
    parentEvent: to('programme-lantern-clinic'),
    isActive: true,
    name: { en: 'An Appointment for Your Lantern', hans: '灯笼挂号', hant: '燈籠掛號' },
    primaryColor: colour('#0F3D2E'),
    secondaryColor: colour('#F4EDE6'),
    showPriceOnTicket: false,
    location: placeAt('ropewalk'),
  }),

  // Three ticket types with the same code: this edition's, last year's, and one for all others.
  ...[
    { id: 'active', parentEvent: to(EDITIONS.active), name: 'Welcome Cup' },
    { id: 'older', parentEvent: to(EDITIONS.older), name: 'First Salt Welcome Cup' },
    { id: 'house', name: 'House Welcome Cup' },
  ].flatMap(({ id, ...fields }) =>
    translated('ticketType', `ticket-welcome-cup-${id}`, {
      ticketTypeId: 'WELCOME-CUP',
      ticketTypeSubtitle: { en: 'On arrival' },
      description: { en: 'Salted plum soda, on arrival.' },
      primaryColor: colour('#2196F3'),
      secondaryColor: colour('#FFFFFF'),
      ...fields,
    }),
  ),

  ...translated('ticketType', 'ticket-umbrella', {
    ticketTypeId: 'SGNT-UMBRELLA',
    parentEvent: to(EDITIONS.active),
    isActive: false,
    name: { en: 'Rainy-day Ticket' },
  }),
  draft('ticketType', 'ticket-stowaway', {
    ticketTypeId: 'SGNT-STOWAWAY',
    parentEvent: to(EDITIONS.active),
    name: 'Stowaway',
  }),
];
