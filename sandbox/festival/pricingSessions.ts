/*
 * Writes the CMS documents of the pricing sessions, with texts in up to three languages. The ids
 * and both sets of notes are set up once, when the module loads, and pricingSessions puts the
 * documents together from them on each call. Longer texts go through prose, which turns markup
 * into blocks of rich text; names, headlines and titles stay plain strings. The notes are shared
 * between sessions, so one edit shows up in several documents.
 */
import { colour, draft, keyed, picture, to, translated, type CmsDocument } from './cms.ts';
import { EDITIONS } from './editions.ts';
import { prose } from './prose.ts';

/** The "name your price" sessions, by their ids in the back end. */
export const PRICING_SESSIONS = {
  captain: '5a17c0de-0001-4a11-8b0a-7de5a1700001',
  frontDeck: '5a17c0de-0002-4a11-8b0a-7de5a1700002',
  supper: '5a17c0de-0003-4a11-8b0a-7de5a1700003',
  /** This session has no document in the CMS. */
  plain: '5a17c0de-0004-4a11-8b0a-7de5a1700004',
} as const;

/**
 * English is required and both Chinese texts are optional. The colours don't depend on the text.
 */
const badge = (text: { en: string; hans?: string; hant?: string }) => ({
  text,
  backgroundColor: colour('#FFD700'),
  textColor: colour('#111111'),
});

/**
 * The captain's session uses this value twice, as notice and as generalInformation. The asterisks
 * are markup: the second English note becomes three spans, and the middle one, "same", carries the
 * mark strong.
 */
const houseNotes = keyed('info', [
  {
    text: prose({
      en: 'Name what it is worth to you. Nobody sees your number but the cook.',
      hans: '写下它对你的价值。除了厨师，谁也看不到你的数字。',
      hant: '寫下它對你的價值。除了廚師，誰也看不到你的數字。',
    }),
  },
  {
    text: prose({
      en: 'Everybody who is drawn pays the **same** price: the average of all.',
      hans: '抽中的人都付**同样**的价格：所有人出价的平均数。',
      hant: '抽中的人都付**同樣**的價錢：所有人出價的平均數。',
    }),
  },
]);

/**
 * The names in double braces are not filled in here. prose reads only {compact}, {normal} or
 * {relaxed} at the end of a line, so "{{ticketLabel}}" stays in the text of its span, braces
 * included.
 */
const purchaseNotes = keyed('purchase', [
  {
    text: prose({
      en: 'You can buy up to {{ticketLabel}}.',
      hans: '你最多可以购买 {{ticketLabel}}。',
      hant: '你最多可以購買 {{ticketLabel}}。',
    }),
  },
  {
    text: prose({
      en: 'When it’s your turn you have {{hoursLabel}} to pay.',
      hans: '轮到你时，请在 {{hoursLabel}} 内付款。',
      hant: '輪到你時，請在 {{hoursLabel}} 內付款。',
    }),
  },
  {
    text: prose({
      en: 'A {{serviceFee}}% service fee is added.',
      hans: '另收 {{serviceFee}}% 服务费。',
      hant: '另收 {{serviceFee}}% 服務費。',
    }),
  },
]);

/**
 * The sessions don't all have the same fields: supper has no parentEvent, and the front deck has
 * no hans. prose leaves out a language that isn't given, so its key is absent, not undefined. The
 * last two sessions write their ids in place, since PRICING_SESSIONS doesn't list them. The draft
 * has a plain string as its sessionName, where the others have one text per language.
 */
export const pricingSessions = (): CmsDocument[] => [
  ...translated('pricingSession', 'pricing-captain', {
    sessionId: PRICING_SESSIONS.captain,
    sessionName: {
      en: 'A Seat at the Captain’s Table',
      hans: '船长席的一个座位',
      hant: '船長席的一個座位',
    },
    inviteHeadline: {
      en: 'The captain saved a chair',
      hans: '船长留了一把椅子',
      hant: '船長留了一張椅子',
    },
    inviteDescription: prose({
      en: 'Twelve seats, one stove, and the catch of four in the morning. **What would you give for one?**',
      hans: '十二个座位，一座炉灶，凌晨四点的渔获。**你愿意出多少？**',
      hant: '十二個座位，一座爐頭，清晨四點的漁獲。**你願意出多少？**',
    }),
    image: picture('ticket_captain'),
    descriptionTitle: { en: 'What you’ll get', hans: '你会得到什么', hant: '你會得到甚麼' },
    description: prose({
      en: 'Nine courses, cooked two arms’ lengths away, on the second night at eight.',
      hans: '第二晚八点，九道菜，在离你两臂之遥的地方现做。',
      hant: '第二晚八時，九道菜，在離你兩臂之遙的地方即煮。',
    }),
    noticeTitle: { en: 'Before you name it', hans: '出价之前', hant: '出價之前' },
    notice: houseNotes,
    badge: badge({ en: 'Golden Ladle only', hans: '限金汤勺持有者', hant: '限金湯殼持有人' }),
    generalInformation: houseNotes,
    ticketPurchaseInformation: purchaseNotes,
    transferNote: prose({
      en: 'The seat is yours. You can give it to a friend, not to a stranger.',
      hans: '座位属于你。可以送给朋友，不能卖给陌生人。',
      hant: '座位屬於你。可以送給朋友，不能賣給陌生人。',
    }),
    parentEvent: to(EDITIONS.active),
  }),
  ...translated('pricingSession', 'pricing-front-deck', {
    sessionId: PRICING_SESSIONS.frontDeck,
    sessionName: { en: 'Ten Places on the Front Deck', hant: '前甲板十個位置' },
    inviteHeadline: { en: 'There’s room at the rail', hant: '欄杆旁邊還有位' },
    inviteDescription: prose({
      en: 'Ten late places beside the Tide Stage, for the people who came last year.',
    }),
    image: picture('ticket_front_deck'),
    generalInformation: houseNotes,
    ticketPurchaseInformation: purchaseNotes,
    parentEvent: to(EDITIONS.active),
  }),
  ...translated('pricingSession', 'pricing-supper', {
    sessionId: PRICING_SESSIONS.supper,
    sessionName: {
      en: 'The Long Table’s Last Chair',
      hans: '长桌的最后一把椅子',
      hant: '長枱的最後一張椅子',
    },
    image: picture('ticket_supper'),
    notice: houseNotes,
  }),
  ...translated('pricingSession', 'pricing-first-salt', {
    sessionId: '5a17c0de-0009-4a11-8b0a-7de5a1700009',
    sessionName: { en: 'The Crate by the Window' },
    parentEvent: to(EDITIONS.older),
  }),
  draft('pricingSession', 'pricing-lifeboat', {
    sessionId: '5a17c0de-000a-4a11-8b0a-7de5a170000a',
    sessionName: 'Dinner in the lifeboat',
    parentEvent: to(EDITIONS.active),
  }),
];
