/*
 * Produces the voucher documents of the CMS, which give a title, picture, terms and validity to
 * the templates that the back end issues from. Two local builders cover the regular cases, one for
 * gifts and one for token cards, and both close over the calendar to set the same period.
 * Documents that break the pattern, such as last year's tart or the draft, are written out at the
 * end of the list.
 */
import type { Calendar } from './calendar.ts';
import {
  draft,
  keyed,
  picture,
  to,
  translated,
  type CmsDocument,
  type PictureId,
  type Told,
} from './cms.ts';
import { EDITIONS } from './editions.ts';
import { prose } from './prose.ts';

/** The templates that the back end issues vouchers and cards from. */
export const VOUCHERS = {
  eggTart: 'SGNT-EGG-TART',
  lemonTea: 'SGNT-LEMON-TEA',
  ferry: 'SGNT-FERRY-HOME',
  water: 'SGNT-TIDEWELL',
  lucky: 'SGNT-LUCKY-DIP',
  /** Its holders can name their price for the Captain's Table. */
  goldenLadle: 'SGNT-GOLDEN-LADLE',
  points25: 'TAVO-25',
  points50: 'TAVO-50',
  points100: 'TAVO-100',
} as const;

/**
 * The ways in which a voucher's code can be presented. Gift vouchers that don't choose one get
 * qr_code.
 */
type DisplayAs = 'plain_text' | 'qr_code' | 'partner_qr' | 'partner_qr_text';

/**
 * What differs between one gift voucher and the next; the builder adds the rest. The field names
 * are not those of the document: about becomes the description, after passing through prose, and
 * where becomes the location unchanged. Limiting image to PictureId makes a misspelt picture name
 * a compile error.
 */
interface Template {
  displayAs?: DisplayAs;
  title: Told;
  about: Told;
  where: Told;
  image: PictureId;
}

/**
 * Applies to each voucher made by the gift builder, so a gift that may be used twice needs terms
 * of its own. The hyphens and asterisks are part of the text and appear in all three languages.
 */
const onceOnly = prose({
  en: `
- One for each person, once.
- Show the code at the counter *before* you order.
- No change, no seconds, no hard feelings.
`,
  hans: `
- 每人限用一次。
- 请在点单*之前*出示代码。
- 不找零，不加量，不伤感情。
`,
  hant: `
- 每人限用一次。
- 請在落單*之前*出示代碼。
- 不設找續，不會添食，不傷和氣。
`,
});

/**
 * For the token cards only, which are spent at booths and so can't share the single-use rules
 * above.
 */
const cardTerms = prose({
  en: 'Spend it at any booth with the lantern sign. See the [token terms](screen:termsTavoTokens).',
  hans: '可在任何挂有灯笼标志的摊位使用。请看[代币条款](screen:termsTavoTokens)。',
  hant: '可在任何掛有燈籠標誌的攤位使用。請看[代幣條款](screen:termsTavoTokens)。',
});

/**
 * Only at is taken from the calendar. It gives a moment for a day number and an optional time, and
 * is not the function of that name in grounds.ts.
 */
export const vouchers = ({ at }: Calendar): CmsDocument[] => {
  // The period runs from at(1) to 23:59 on day 3 for each gift. The document id and the voucherId
  // are separate: egg-tart gives voucher-egg-tart, while the code from VOUCHERS is what ties the
  // document to its template.
  const template = (id: string, voucherId: string, voucher: Template) =>
    translated('voucher', `voucher-${id}`, {
      voucherId,
      title: voucher.title,
      description: prose(voucher.about),
      imageSet: keyed('image', [picture(voucher.image)]),
      termsAndConditions: onceOnly,
      validFrom: at(1),
      validUntil: at(3, '23:59'),
      location: voucher.where,
      displayAs: voucher.displayAs ?? 'qr_code',
      isActive: true,
      parentEvent: to(EDITIONS.active),
    });

  // The price is the face value at HK$20 a token, so 50 gives 1000 even though topUps.ts sells
  // that package for 960. The codes passed in must equal the template strings in TOP_UPS, such as
  // TAVO-50, which are written separately there. Unlike gifts, cards set neither displayAs nor
  // isActive.
  const pointsCard = (count: 25 | 50 | 100, voucherId: string, image: PictureId) =>
    translated('voucher', `voucher-points-${count}`, {
      voucherId,
      title: {
        en: `${count} TAVO Tokens`,
        hans: `${count} 个 TAVO Tokens`,
        hant: `${count} 個 TAVO Tokens`,
      },
      description: prose({
        en: 'Lunch money for grown-ups.',
        hans: '大人的饭钱。',
        hant: '大人的飯錢。',
      }),
      price: count * 20,
      currency: 'HKD',
      imageSet: keyed('image', [picture(image)]),
      termsAndConditions: cardTerms,
      validFrom: at(1),
      validUntil: at(3, '23:59'),
      location: { en: 'The Food Quay', hans: '美食码头', hant: '美食碼頭' },
      parentEvent: to(EDITIONS.active),
    });

  // A voucherId is not unique in this list: last year's tart repeats the current one's code, so a
  // lookup has to consider parentEvent as well. The birthday noodles have no parentEvent and no
  // dates, and so belong to no edition. The karaoke voucher is published but inactive, whereas the
  // second tart is both inactive and a draft.
  return [
    ...template('egg-tart', VOUCHERS.eggTart, {
      title: { en: 'One Egg Tart, Warm', hans: '热蛋挞一只', hant: '熱辣辣蛋撻一隻' },
      about: {
        en: 'Half Moon Bakery opens the oven at three. Be there, or be there at five past.',
        hans: '半月饼店三点开炉。准时到，或者三点零五分到。',
        hant: '半月餅店三點開爐。準時到，或者三點零五分到。',
      },
      where: { en: 'Half Moon Bakery, D2', hans: '半月饼店，D2', hant: '半月餅店，D2' },
      image: 'dish_egg_tarts',
    }),
    ...template('lemon-tea', VOUCHERS.lemonTea, {
      title: { en: 'A Lemon Tea on Us', hans: '请你喝冻柠茶', hant: '請你飲凍檸茶' },
      about: {
        en: 'For everyone who queued in the sun without sighing.',
        hans: '送给在太阳下排队却没有叹气的你。',
        hant: '送給在太陽下排隊而沒有嘆氣的你。',
      },
      where: { en: 'Lemon Ferry, E1', hans: '柠檬小轮，E1', hant: '檸檬小輪，E1' },
      image: 'dish_lemon_tea',
    }),
    ...template('ferry', VOUCHERS.ferry, {
      displayAs: 'partner_qr',
      title: { en: 'The Ferry Home', hans: '回家的渡轮', hant: '回家的小輪' },
      about: {
        en: 'One crossing with East Reach Ferries, any hour of the night.',
        hans: '东湾小轮单程一次，夜里任何时间均可。',
        hant: '東灣小輪單程一次，夜晚任何時間均可。',
      },
      where: { en: 'Egret Pier landing', hans: '白鹭码头渡轮口', hant: '白鷺碼頭登船處' },
      image: 'story_ferry',
    }),
    ...template('water', VOUCHERS.water, {
      displayAs: 'partner_qr_text',
      title: { en: 'A Bottle to Refill', hans: '可续水的瓶子', hant: '可添水的水樽' },
      about: { en: 'Yours to keep; the water is free anyway.', hant: '水樽送你；水本來就免費。' },
      where: { en: 'Tidewell taps' },
      image: 'goods_bottle',
    }),
    ...template('lucky', VOUCHERS.lucky, {
      displayAs: 'plain_text',
      title: { en: 'Lucky Dip', hans: '幸运抽', hant: '幸運抽' },
      about: {
        en: 'Read the code aloud at the Token Desk. Something will happen.',
        hans: '在代币服务台大声念出代码，会有事情发生。',
        hant: '在代幣服務站大聲讀出代碼，會有事情發生。',
      },
      where: { en: 'Token Desk', hans: '代币服务台', hant: '代幣服務站' },
      image: 'goods_box',
    }),
    ...template('golden-ladle', VOUCHERS.goldenLadle, {
      title: { en: 'The Golden Ladle', hans: '金汤勺', hant: '金湯殼' },
      about: {
        en: 'Holders may name their price for a seat at the Captain’s Table.',
        hans: '持有者可以为船长席的座位出价。',
        hant: '持有人可為船長席的座位出價。',
      },
      where: { en: 'Kitchen Theatre', hans: '厨房剧场', hant: '廚房劇場' },
      image: 'goods_ladle',
    }),
    ...pointsCard(25, VOUCHERS.points25, 'goods_points_25'),
    ...pointsCard(50, VOUCHERS.points50, 'goods_points_50'),
    ...pointsCard(100, VOUCHERS.points100, 'goods_points_100'),

    ...translated('voucher', 'voucher-birthday', {
      voucherId: 'HOUSE-BIRTHDAY',
      title: { en: 'Birthday Noodles', hans: '长寿面', hant: '長壽麵' },
      description: prose({ en: 'Long ones.', hans: '很长的那种。', hant: '很長的那種。' }),
      imageSet: keyed('image', [picture('dish_beef_noodles')]),
      displayAs: 'qr_code',
    }),
    // Last year's egg tart had the same template.
    ...translated('voucher', 'voucher-egg-tart-first-salt', {
      voucherId: VOUCHERS.eggTart,
      title: { en: 'One Egg Tart, First Salt' },
      parentEvent: to(EDITIONS.older),
    }),
    ...translated('voucher', 'voucher-karaoke', {
      voucherId: 'SGNT-KARAOKE',
      title: { en: 'Free Karaoke' },
      isActive: false,
      parentEvent: to(EDITIONS.active),
    }),
    draft('voucher', 'voucher-second-tart', {
      voucherId: 'SGNT-SECOND-TART',
      title: 'A second egg tart',
      isActive: false,
      parentEvent: to(EDITIONS.active),
    }),
  ];
};
