/*
 * Produces a fixed inbox of 45 notices whose times are counted back from the moment the caller
 * passes in. Small builders make the rich text, and inEachLanguage() runs them once per language.
 * The handwritten samples form two lists: LATEST supplies the newest notices once each, and
 * REMINDERS repeats to fill the rest. sampleNotices() then adds the id, time and read state, which
 * depend only on a notice's position.
 */
import type { Notice } from '../inbox.ts';
import { LANGUAGES, type Told } from './cms.ts';

/**
 * Told lets a translation be left out; here all three are required, so picking any language gives
 * a string.
 */
type Words = Required<Told>;
/**
 * The handwritten part of a notice. The other fields are computed from its position, so they don't
 * belong in a sample.
 */
type Sample = Pick<Notice, 'title' | 'body' | 'metadata'>;

/**
 * The order is English, simplified, traditional. All three are strings, so the compiler won't
 * notice if two are swapped.
 */
const told = (en: string, hans: string, hant: string): Words => ({ en, hans, hant });

/**
 * A mark is either a style, such as strong, or the _key of an entry in the block's markDefs.
 * Without marks the array is empty, not absent.
 */
const span = (text: string, ...marks: string[]) => ({ _type: 'span', text, marks });
/**
 * The extra fields turn a plain paragraph into a heading, a list item or a block with links.
 */
const block = (children: object[], more: object = {}) => ({ _type: 'block', children, ...more });
/**
 * Stands beside the blocks, not inside one, and takes a bare string, so its text can't carry
 * marks.
 */
const callout = (intent: string, text: string) => ({ _type: 'pushCallout', intent, text });
/**
 * The span's mark and the _key must be the same word, or the text loses its link. Reusing it in
 * every block is fine because markDefs belong to their own block.
 */
const linked = (text: string, href: string) =>
  block([span(text, 'link')], { markDefs: [{ _key: 'link', _type: 'link', href }] });

/** Builds the formatted body in each language. */
const inEachLanguage = (
  build: (say: (en: string, hans: string, hant: string) => string) => object[],
) =>
  Object.fromEntries(
    (Object.keys(LANGUAGES) as (keyof Told)[]).map((tongue) => [
      LANGUAGES[tongue],
      build((...words) => told(...words)[tongue]),
    ]),
  );

/**
 * Each numbered step is a block of its own, and consecutive ones make up the list. The English “
 * on the quay” starts with a space because neighbouring spans are joined without one.
 */
const BEFORE_YOU_COME: Sample = {
  title: told('Before you come', '入场须知', '入場須知'),
  body: told(
    'Three steps to the gate, and what to leave at home.',
    '三步入场，以及不宜携带的物品。',
    '三步入場，以及不宜攜帶的物品。',
  ),
  metadata: {
    screen: 'FAQ',
    inboxImageUrl: '/images/sandbox/production/hero_night_ferry-1340x644.svg',
    url: 'www.saltgrove.example/visit/',
    bodyBlocks: inEachLanguage((say) => [
      block([span(say('At the gate', '在闸口', '在閘口'))], { style: 'h2' }),
      ...[
        say('Open your wallet.', '打开钱包。', '打開錢包。'),
        say('Tap your ticket.', '点按门票。', '點按門票。'),
        say('Hold the code to the reader.', '把二维码对准读码器。', '把二維碼對準讀碼器。'),
      ].map((step) => block([span(step)], { listItem: 'number' })),
      callout(
        'success',
        say('It works without a network.', '没有网络也能使用。', '沒有網絡也能使用。'),
      ),
      block(
        [
          span(say('No glass', '禁带玻璃', '禁帶玻璃'), 'strong'),
          span(say(' on the quay', '进入码头', '進入碼頭')),
        ],
        { listItem: 'bullet' },
      ),
      block([span(say('Umbrellas are welcome', '欢迎携带雨伞', '歡迎攜帶雨傘'), 'em')], {
        listItem: 'bullet',
      }),
      callout('warning', say('Screenshots are refused.', '不接受截图。', '不接受截圖。')),
      linked(say('House rules', '场地守则', '場地守則'), 'https://www.saltgrove.example/rules'),
      linked(say('Ferry times', '渡轮班次', '渡輪班次'), 'https://ferries.example/times'),
    ]),
  },
};

const CAMPAIGN: Sample = {
  title: told('A ride home on us', '免费送你回家', '免費送你回家'),
  body: told('Show your ticket at the pier.', '在码头出示门票即可。', '在碼頭出示門票即可。'),
  metadata: {
    contentSource: 'campaign',
    // The app must show neither: the picture isn't from the CMS, and the URL is a local address.
    inboxImageUrl: 'https://pictures.example/ferry.png',
    url: 'http://192.168.1.1/offer',
    bodyBlocks: inEachLanguage((say) => [
      callout(
        'info',
        say('Show your ticket at the pier.', '在码头出示门票即可。', '在碼頭出示門票即可。'),
      ),
      linked(say('Book a seat', '预订座位', '預訂座位'), 'http://ferries.example/book/'),
      linked(say('Pier Wi-Fi', '码头无线网络', '碼頭無線網絡'), 'https://router.lan/login'),
    ]),
  },
};

/**
 * Position matters: the first three are the unread ones, so a sample added at the top pushes the
 * vouchers into the read ones.
 */
const LATEST: Sample[] = [
  BEFORE_YOU_COME,
  CAMPAIGN,
  {
    title: told('Your vouchers are in', '礼券已到账', '禮券已到賬'),
    body: told('Find them in your wallet.', '请到钱包查看。', '請到錢包查看。'),
    metadata: { screen: 'Wallet', params: '{"initialTab":"benefits"}' },
  },
  {
    title: told('A ticket was added', '已加入一张门票', '已加入一張門票'),
    body: told('It is in your wallet now.', '门票已在你的钱包里。', '門票已在你的錢包裡。'),
    metadata: { screen: 'Wallet', notificationType: 'ticket-autoclaim' },
  },
  {
    title: told('Ken sent you a ticket', 'Ken 转赠了一张门票给你', 'Ken 轉贈了一張門票給你'),
    body: told('Accept it before the offer ends.', '请在失效前接收。', '請在失效前接收。'),
    metadata: {
      screen: 'TransferAccept',
      notificationType: 'ticket-transfer-offer',
      ticketGuid: 'an-offer-that-has-ended',
    },
  },
  {
    title: told('Rain this evening', '今晚有雨', '今晚有雨'),
    body: told(
      'Showers are expected after eight. All stages stay open, and the food halls have room under their roofs for everybody who wants to wait.',
      '预计八时后有骤雨。各舞台照常开放，美食馆内有足够的有盖位置供大家避雨。',
      '預計八時後有驟雨。各舞台照常開放，美食館內有足夠的有蓋位置供大家避雨。',
    ),
  },
];

/**
 * Picked by index % 3 once LATEST runs out: index 6 gives the first and index 44 the last. Keep at
 * least one entry, or those notices would have no title or body.
 */
const REMINDERS: Sample[] = [
  {
    title: told('New on the programme', '节目更新', '節目更新'),
    body: told('See who has joined.', '看看有谁加入。', '看看有誰加入。'),
    metadata: { screen: 'Schedule' },
  },
  {
    title: told('Another booth has signed up', '新美食摊位加盟', '新美食攤位加盟'),
    body: told('Have a look at the menus.', '先看看菜单吧。', '先看看菜單吧。'),
    metadata: { screen: 'FoodBoothsEntry', params: {} },
  },
  {
    title: told('From the harbour diary', '海港日志', '海港日誌'),
    body: told('How the quay is getting ready.', '码头的筹备近况。', '碼頭的籌備近況。'),
    metadata: { params: { url: 'https://www.saltgrove.example/diary' } },
  },
];

/**
 * Ids count down from here, so the newest is notice-45 and the oldest notice-1. Ages grow with the
 * square of the index: 5 minutes, 45, 165, and at index 44 77,445 minutes, about 54 days.
 */
const COUNT = 45;
const UNREAD = 3;

/** The ready-made visitor's notices, newest first, from minutes to weeks old. */
export const sampleNotices = (now: Date): Notice[] =>
  Array.from({ length: COUNT }, (_, index) => ({
    ...((LATEST[index] ?? REMINDERS[index % REMINDERS.length]) as Sample),
    id: `notice-${COUNT - index}`,
    createdAt: new Date(now.getTime() - (5 + 40 * index ** 2) * 60_000).toISOString(),
    isRead: index >= UNREAD,
  }));
