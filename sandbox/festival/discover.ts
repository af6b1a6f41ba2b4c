/*
 * Lists what the ticket office shows, as CMS documents that refer to editions and ticket types by
 * id. The first three items are complete and sellable, and the later ones are special cases: items
 * that link to another page instead of selling tickets, one that is switched off and one that is
 * only a draft. The lantern walk has no `order`, so a query that sorts by it meets a missing
 * value. The three lists of tickets below are shared within the first item, which needs them both
 * in one flat list and by category.
 */
import { draft, keyed, picture, to, toAll, translated, type CmsDocument } from './cms.ts';
import { EDITIONS } from './editions.ts';

/**
 * Used twice in the first item, under "One day" and in its full list, so a ticket added here
 * appears in both. Each id needs a document of its own, or the reference test fails.
 */
const admission = toAll('ticket-day-1', 'ticket-day-2', 'ticket-day-3');
/**
 * Comes second in the full list but forms the first category, so the two orders are independent.
 * An id may stand in only one of these three constants: the full list joins them, and `toAll` uses
 * the id as `_key`, which would then occur twice.
 */
const passes = toAll('ticket-all-tides', 'ticket-front-deck');
/**
 * The full list consists of these two, the three day tickets, the two passes and
 * "ticket-neighbour", eight in all. The neighbour ticket is in no category, so a view that reads
 * only the categories doesn't show it.
 */
const afterDark = toAll('ticket-night-owl', 'ticket-captain');

/** The events and products in the ticket office. */
export const discover = (): CmsDocument[] => [
  ...translated('discoverItem', 'discover-night-tide', {
    isActive: true,
    order: 1,
    title: {
      en: 'Saltgrove Hong Kong: Night Tide',
      hans: 'Saltgrove 香港·夜潮',
      hant: 'Saltgrove 香港·夜潮',
    },
    subtitle: {
      en: 'Three days, six tides, no closing time',
      hans: '三天，六次潮汐，永不打烊',
      hant: '三日，六次潮汐，永不打烊',
    },
    overview: {
      en: 'Twenty-five kitchens on one pier, open day and night. Music when the tide comes in, breakfast when it goes out, and a hammock for the hours between.',
      hans: '一座码头，二十五间厨房，日夜开放。涨潮时有音乐，退潮时有早餐，中间的时光有吊床。',
      hant: '一個碼頭，二十五間廚房，日夜開放。潮漲時有音樂，潮退時有早餐，中間的時光有吊床。',
    },
    ctaLabel: { en: 'Get your ticket', hans: '买票', hant: '買飛' },
    heroImage: picture('hero_night_tide'),
    badge: 'trending',
    mode: 'sellable',
    event: to(EDITIONS.active),
    ticketTypes: [...admission, ...passes, ...afterDark, ...toAll('ticket-neighbour')],
    ticketCategories: keyed('category', [
      { title: { en: 'All three days', hans: '三天通票', hant: '三日通行' }, ticketTypes: passes },
      { title: { en: 'One day', hans: '单日票', hant: '單日票' }, ticketTypes: admission },
      { title: { en: 'After dark', hans: '入夜之后', hant: '入黑之後' }, ticketTypes: afterDark },
    ]),
  }),
  ...translated('discoverItem', 'discover-long-table', {
    isActive: true,
    order: 2,
    title: { en: 'The Long Table Supper', hans: '长桌晚宴', hant: '長枱晚宴' },
    subtitle: { en: 'A hundred and twenty chairs', hans: '一百二十把椅子', hant: '一百二十張椅子' },
    overview: {
      en: 'Seven courses, passed from hand to hand. You’ll know your neighbours by the soup.',
      hans: '七道菜，手手相传。喝到汤时，你已经认识邻座了。',
      hant: '七道菜，手手相傳。喝到湯時，你已經認識鄰座了。',
    },
    heroImage: picture('hero_long_table'),
    badge: 'new',
    mode: 'sellable',
    event: to(EDITIONS.longTable),
    venueAddress: {
      en: 'Old Customs Hall, 8 Tally Street',
      hant: '理貨街 8 號舊海關大樓',
    },
    ticketTypes: toAll('ticket-supper', 'ticket-supper-pairing'),
  }),
  ...translated('discoverItem', 'discover-assembly', {
    isActive: true,
    order: 3,
    title: { en: 'The Pantry Assembly', hans: '储物柜大会', hant: '廚櫃大會' },
    subtitle: { en: 'By invitation', hans: '凭邀请入场', hant: '憑邀請入場' },
    overview: {
      en: 'Growers, fishers, cooks and cup-makers compare notes. If you are one of them, your invitation is in the post.',
      hans: '种菜的、打鱼的、掌勺的和做杯子的互相交流。如果你是其中一位，邀请函已经在路上。',
      hant: '種菜的、打魚的、掌勺的和做杯子的互相交流。如果你是其中一位，邀請函已經寄出。',
    },
    ctaLabel: { en: 'By invitation', hans: '凭邀请', hant: '憑邀請' },
    heroImage: picture('hero_pantry_assembly'),
    badge: 'none',
    mode: 'sellable',
    event: to(EDITIONS.assembly),
    ticketTypes: toAll('ticket-assembly-badge'),
  }),
  ...translated('discoverItem', 'discover-lantern-walk', {
    isActive: true,
    title: { en: 'Lantern Walk', hans: '提灯夜行', hant: '提燈夜行' },
    subtitle: { en: 'Free, slow, bright', hans: '免费，慢行，明亮', hant: '免費，慢行，明亮' },
    overview: { en: 'Bring a lantern that you made yourself. We’ll bring the matches.' },
    ctaLabel: { en: 'Fold a lantern', hans: '折一盏灯笼', hant: '摺一盞燈籠' },
    heroImage: picture('hero_lantern_walk'),
    mode: 'displayOnly',
    externalUrl: 'https://saltgrove.example/lantern-walk',
    event: to(EDITIONS.lanternWalk),
  }),
  // This event is cancelled but still in the editors' list, so the app has to hide it.
  ...translated('discoverItem', 'discover-picnic', {
    isActive: true,
    order: 5,
    title: { en: 'Regatta Picnic' },
    mode: 'sellable',
    event: to(EDITIONS.picnic),
  }),
  // This item has no event, so the ticket office can't open it.
  ...translated('discoverItem', 'discover-gift-card', {
    isActive: true,
    order: 7,
    title: { en: 'A Supper for Somebody Else', hans: '请别人吃晚饭', hant: '請別人食晚飯' },
    mode: 'displayOnly',
    externalUrl: 'https://saltgrove.example/gifts',
  }),
  ...translated('discoverItem', 'discover-first-salt', {
    isActive: false,
    order: 6,
    title: { en: 'Saltgrove Hong Kong: First Salt' },
    event: to(EDITIONS.older),
  }),
  draft('discoverItem', 'discover-winter', {
    isActive: false,
    title: 'Winter Quay',
    event: to(EDITIONS.winter),
  }),
];
