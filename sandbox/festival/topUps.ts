/*
 * Describes the extras that a ticket holder can buy: upgrades, which stand for another ticket, and
 * packages of tokens, which stand for a card. The exported table pairs each id with its price and
 * what it grants, taking ticket codes from the ticket table so that the two agree. The CMS
 * documents then take their ids from it, apart from a few that exist only here and write theirs
 * out. Prices stay in the table; the documents carry only the price to compare with.
 */
import type { Calendar } from './calendar.ts';
import { colour, draft, picture, to, toAll, translated, type CmsDocument } from './cms.ts';
import { EDITIONS } from './editions.ts';
import { at as placeAt } from './grounds.ts';
import { prose } from './prose.ts';
import { TICKETS } from './ticketTypes.ts';

/**
 * The top-ups on sale in the back end. An upgrade grants the ticket with its code, and a points
 * package grants a card, by its voucher template.
 */
export const TOP_UPS = {
  frontDeck: { id: 'SGNT-UP-FRONT', price: 280, ticket: TICKETS.frontDeck.code },
  breakfast: { id: 'SGNT-UP-BREAKFAST', price: 48, ticket: TICKETS.breakfast.code },
  /** The only top-up whose id is a number, both in the back end and in the CMS. */
  extraDay: { id: 4207, price: 150, ticket: TICKETS.dayThree.code },
  /** This one has no document in the CMS. The app describes it by its ticket. */
  nightOwl: { id: 'SGNT-UP-OWL', price: 90, ticket: TICKETS.nightOwl.code },
  points25: { id: 'SGNT-PTS-25', price: 500, template: 'TAVO-25' },
  points50: { id: 'SGNT-PTS-50', price: 960, template: 'TAVO-50' },
  points100: { id: 'SGNT-PTS-100', price: 1800, template: 'TAVO-100' },
} as const;

/**
 * Used by the three upgrades that have a document here: Front Deck, breakfast and extra day. Token
 * packages have terms of their own, because they are not tied to a ticket.
 */
const upgradeTerms = prose({
  en: 'An upgrade belongs to the ticket that you chose for it and travels with it. It can’t be returned on its own.',
  hans: '升级属于你所选的那张门票，并随票转移，不能单独退回。',
  hant: '升級屬於你所選的那張門票，並隨票轉移，不能單獨退回。',
});

/**
 * Used by the three token packages. The rate of HK$20 appears here as text, so it doesn't follow
 * the formula in vouchers.ts and must be edited in each language when that changes. The link
 * target stays the same in all three.
 */
const pointsTerms = prose({
  en: 'One TAVO Token is worth HK$20 at every booth that shows the lantern sign. What is left after the last ferry goes to the charity that you vote for. The rest is in the [token terms](screen:termsTavoTokens).',
  hans: '在所有挂着灯笼标志的摊位，1 个 TAVO Token 等于 20 港元。末班渡轮之后剩余的代币，将捐给你投票选出的慈善机构。详情请看[代币条款](screen:termsTavoTokens)。',
  hant: '在所有掛着燈籠標誌的攤位，1 個 TAVO Token 等於 20 港元。尾班船過後剩餘的代幣，會捐給你投票選出的慈善機構。詳情請看[代幣條款](screen:termsTavoTokens)。',
});

/**
 * Key and count are separate arguments and nothing checks that they agree: points50 with 25 would
 * compile and give the wrong id for the name shown. Count forms both the document id, such as
 * topup-points-50, and the visible name. Because rest is spread last, it can add fields or replace
 * the ones above, and its loose type means that a misspelt field goes unnoticed.
 */
const points = (
  key: 'points25' | 'points50' | 'points100',
  count: number,
  primary: string,
  rest: Record<string, unknown>,
) =>
  translated('topup', `topup-points-${count}`, {
    topupId: TOP_UPS[key].id,
    parentEvent: to(EDITIONS.active),
    isActive: true,
    name: {
      en: `${count} TAVO Tokens`,
      hans: `${count} 个 TAVO Tokens`,
      hant: `${count} 個 TAVO Tokens`,
    },
    subtitle: { en: 'Food Quay', hans: '美食码头', hant: '美食碼頭' },
    brandMark: picture('brand_saltgrove'),
    heroImage: picture('hero_long_steam'),
    primaryColor: colour(primary),
    secondaryColor: colour('#FFD700'),
    termsConditions: pointsTerms,
    ...rest,
  });

/**
 * The comparison price of a token package is its count times HK$20: 50 tokens give 1000 against a
 * price of 960, and 100 give 2000 against 1800. The package of 25 costs exactly 500, so it has
 * none. Tags are named by literal id and must match those in ticketTypes.ts. The umbrella has no
 * parentEvent, which leaves it outside any edition, and the extra day has no Simplified Chinese
 * text. The draft at the end reuses the id and the topupId of the published breakfast, so the two
 * differ only by being a draft and by their fields.
 */
export const topUps = ({ date }: Calendar): CmsDocument[] => [
  ...translated('topup', 'topup-front-deck', {
    topupId: TOP_UPS.frontDeck.id,
    parentEvent: to(EDITIONS.active),
    isActive: true,
    name: { en: 'Move to the Front Deck', hans: '升级到前甲板', hant: '升級至前甲板' },
    subtitle: { en: 'Beside the Tide Stage', hans: '潮汐舞台旁', hant: '潮汐舞台旁' },
    description: prose({
      en: 'A seat on the boat beside the Tide Stage, with shade by day and two drinks a night.',
      hans: '潮汐舞台旁那条船上的座位，白天有阴凉，每晚两杯饮品。',
      hant: '潮汐舞台旁那艘船上的座位，日間有遮蔭，每晚兩杯飲品。',
    }),
    brandMark: picture('brand_ferry'),
    heroImage: picture('ticket_front_deck'),
    compareAtPrice: 340,
    offerBadge: { en: 'Tonight’s price', hans: '今晚优惠', hant: '今晚優惠' },
    primaryColor: colour('#EBF0B5'),
    secondaryColor: colour('#111111'),
    startDate: date(1),
    startTime: '00:00',
    termsConditions: upgradeTerms,
    tags: toAll('tag-front-deck'),
    location: placeAt('tideStage'),
  }),
  ...translated('topup', 'topup-breakfast', {
    topupId: TOP_UPS.breakfast.id,
    parentEvent: to(EDITIONS.active),
    name: { en: 'Add a Breakfast', hans: '加一份早餐', hant: '加一份早餐' },
    subtitle: { en: 'At the Long Tables', hans: '长桌区', hant: '長枱區' },
    description: prose({
      en: 'Congee, a dough stick and a milk tea, any morning from six to eleven.',
      hans: '粥、油条和奶茶，任选一天早上六点至十一点。',
      hant: '粥、油炸鬼和奶茶，任選一日早上六時至十一時。',
    }),
    brandMark: picture('brand_saltgrove'),
    heroImage: picture('story_breakfast'),
    primaryColor: colour('#5A3B12'),
    secondaryColor: colour('#F4B942'),
    startDate: date(2),
    startTime: '06:00',
    termsConditions: upgradeTerms,
    tags: toAll('tag-day-two'),
    location: placeAt('longTables'),
  }),
  ...translated('topup', 'topup-extra-day', {
    topupId: TOP_UPS.extraDay.id,
    parentEvent: to(EDITIONS.active),
    name: { en: 'Stay Until the Last Ferry', hant: '留到尾班船' },
    description: prose({
      en: 'Adds the third day to your ticket.',
      hant: '為你的門票加上第三日。',
    }),
    showBrandMark: false,
    primaryColor: colour('#5A1E4B'),
    secondaryColor: colour('#F0B5D3'),
    startDate: date(3),
    startTime: '00:00',
    termsConditions: upgradeTerms,
    tags: toAll('tag-day-three'),
  }),

  ...points('points25', 25, '#12324A', {}),
  ...points('points50', 50, '#0F3D2E', { compareAtPrice: 1000 }),
  ...points('points100', 100, '#7A1F2B', {
    compareAtPrice: 2000,
    offerBadge: { en: 'Feeds a table', hans: '够一桌人吃', hant: '夠一枱人吃' },
  }),

  // This top-up isn't on sale in the CMS, so the app hides the back end's offer with this id.
  ...translated('topup', 'topup-sunset', {
    topupId: 'SGNT-UP-SUNSET',
    parentEvent: to(EDITIONS.active),
    isActive: false,
    name: { en: 'Sunset Cruise' },
  }),
  ...translated('topup', 'topup-house-umbrella', {
    topupId: 'HOUSE-UMBRELLA',
    name: { en: 'Borrow an Umbrella', hans: '借一把伞', hant: '借把遮' },
    primaryColor: colour('#0D47A1'),
    secondaryColor: colour('#FFFFFF'),
  }),
  ...translated('topup', 'topup-first-salt', {
    topupId: 'SGFS-UP-SEAT',
    parentEvent: to(EDITIONS.older),
    name: { en: 'A Crate to Sit On' },
  }),
  // A query that included drafts would find this one, and hide the breakfast.
  draft('topup', 'topup-breakfast', {
    topupId: TOP_UPS.breakfast.id,
    parentEvent: to(EDITIONS.active),
    isActive: false,
    name: 'Add a Brunch?',
  }),
];
