/*
 * Turns a table of partners, makers and neighbours into brand documents for the CMS. partners()
 * walks through PARTNERS and maps each row to translated documents, deriving the id and the logo
 * from the row's key and adding optional fields only where the row has them. Every document is
 * tied to the active edition and to one content pillar. Two more brands, one switched off and one
 * an inactive draft, are written out directly in partners(), so code that reads PARTNERS doesn't
 * meet them.
 */
import { draft, picture, to, toAll, translated, type CmsDocument, type Told } from './cms.ts';
import { EDITIONS } from './editions.ts';
import { atBooth } from './grounds.ts';

/**
 * One row for all three kinds of brand, told apart by pillar. In the table below, rows under
 * partners have a section, makers have a table, and neighbours have neither. The type doesn't
 * enforce this, so a new row has to follow the pattern by hand.
 */
interface Partner {
  /**
   * Used in two spellings: partnerId() swaps the underscores for hyphens, while the logo keeps
   * them. For cup_asylum these are partner-cup-asylum and partner_cup_asylum. Renaming a key
   * therefore changes the document's id and also needs a picture under the new name. Every row
   * needs such a picture, because the logo is not optional.
   */
  key: string;
  /**
   * Translations may be missing: night_radio has only an English name.
   */
  name: Told;
  /**
   * Stored in the CMS document as introduction, not under this name. The neighbours have it in
   * English only, even though their names are translated.
   */
  about: Told;
  /** The pillar that lists this partner. */
  pillar: 'makers' | 'partners' | 'neighbours';
  /** The section of the partners' page. */
  section?: 'category_partners' | 'partners' | 'project_grant' | 'special_thanks';
  /** The number of its table on Makers' Row. */
  table?: string;
  /**
   * Copied as it is into subCategory, so a single string stays a string and isn't wrapped in a
   * list. The chopstick library passes two values, and whatever reads the field has to accept both
   * forms. The lantern clinic has none, and its document then lacks the field altogether instead
   * of holding undefined.
   */
  category?: string | string[];
  /**
   * Spread straight into the document, so these names are the CMS field names and end up at the
   * top level, not under links. They come last and would replace an earlier field of the same
   * name. A row without links adds nothing, since spreading undefined is allowed. For second_sail,
   * the document gains just redNoteUrl.
   */
  links?: { websiteUrl?: string; instagramUrl?: string; redNoteUrl?: string };
}

/**
 * Exported so that other code can refer to a partner's document without repeating the spelling
 * rule. It replaces every underscore, not just the first. Two keys that differ only in an
 * underscore and a hyphen would get the same id, so keep to underscores in keys.
 */
export const partnerId = (key: string) => `partner-${key.replaceAll('_', '-')}`;

/**
 * The documents come out in the order of these rows. Each key must be unique because the id is
 * made from it, and each maker here has a table of its own, M1 to M10. As an example, the inkfish
 * row becomes partner-inkfish with the logo partner_inkfish, the pillar pillar-makers, subCategory
 * art, a location from atBooth('M1') and two links, but no partnerSection. The rows don't set
 * isActive; a brand that should be switched off is written in partners() instead.
 */
export const PARTNERS: readonly Partner[] = [
  {
    key: 'reach_ferries',
    pillar: 'partners',
    section: 'category_partners',
    name: { en: 'East Reach Ferries', hans: '东湾小轮', hant: '東灣小輪' },
    about: { en: 'The way there and back', hans: '带你来，送你回', hant: '帶你來，送你返' },
  },
  {
    key: 'harbour_card',
    pillar: 'partners',
    section: 'category_partners',
    name: { en: 'Harbour Card', hans: '海港卡', hant: '海港卡' },
    about: { en: 'Official card', hans: '指定信用卡', hant: '指定信用卡' },
  },
  {
    key: 'tidewell',
    pillar: 'partners',
    section: 'category_partners',
    name: { en: 'Tidewell Water', hans: '潮井水', hant: '潮井水' },
    about: { en: 'Water, free and cold', hans: '清凉饮水，免费供应', hant: '清涼食水，免費供應' },
  },
  {
    key: 'lamplight',
    pillar: 'partners',
    section: 'partners',
    name: { en: 'Lamplight Power', hans: '灯火电力', hant: '燈火電力' },
    about: { en: 'Keeps the lanterns lit', hans: '让灯笼亮着', hant: '令燈籠長明' },
  },
  {
    key: 'ninefold',
    pillar: 'partners',
    section: 'partners',
    name: { en: 'Ninefold Paper', hans: '九折纸品', hant: '九摺紙品' },
    about: { en: 'Bowls that turn into soil', hans: '用完化作泥土的碗', hant: '用完化作泥土的碗' },
  },
  {
    key: 'umbrella',
    pillar: 'partners',
    section: 'partners',
    name: { en: 'Umbrella Mutual', hans: '雨伞互助会', hant: '雨傘互助社' },
    about: { en: 'In case of weather', hans: '以防变天', hant: '以防變天' },
  },
  {
    key: 'arts_fund',
    pillar: 'partners',
    section: 'project_grant',
    name: { en: 'East Reach Arts Fund', hans: '东湾艺术基金', hant: '東灣藝術基金' },
    about: { en: 'Supports the shadow theatre', hans: '资助皮影剧场', hant: '資助影偶劇場' },
  },
  {
    // Without a section, a partner is listed in the last one.
    key: 'night_radio',
    pillar: 'partners',
    section: 'special_thanks',
    name: { en: 'Night Ferry Radio' },
    about: { en: 'On air when you are' },
  },

  {
    key: 'inkfish',
    pillar: 'makers',
    table: 'M1',
    category: 'art',
    name: { en: 'Inkfish Press', hans: '墨鱼印社', hant: '墨魚印社' },
    about: {
      en: 'Posters printed with squid ink and a press older than the pier. They smell of the sea for a week; then you miss it.',
      hans: '用墨鱼汁和一台比码头还老的印刷机印成的海报。头一周有海的味道，之后你会想念它。',
      hant: '用墨魚汁和一部比碼頭更老的印刷機印成的海報。頭一星期有海的味道，之後你會掛念它。',
    },
    links: { websiteUrl: 'https://inkfish.example', instagramUrl: 'https://instagram.example/ink' },
  },
  {
    key: 'saltwash',
    pillar: 'makers',
    table: 'M2',
    category: 'beauty',
    name: { en: 'Saltwash', hans: '盐洗皂', hant: '鹽洗皂' },
    about: {
      en: 'Soap from sea salt and yesterday’s coffee grounds. Gets garlic off anybody.',
      hans: '海盐和昨天的咖啡渣做成的肥皂。谁手上的蒜味都能洗掉。',
      hant: '海鹽和昨日的咖啡渣製成的番梘。任何人手上的蒜味都洗得掉。',
    },
  },
  {
    key: 'second_sail',
    pillar: 'makers',
    table: 'M3',
    category: 'fashion',
    name: { en: 'Second Sail', hans: '二手帆', hant: '二手帆' },
    about: {
      en: 'Bags and jackets cut from retired sails. Each label names the boat.',
      hans: '用退役船帆裁成的包和外套。每张标签都写着船名。',
      hant: '用退役船帆裁成的袋和外套。每張標籤都寫着船名。',
    },
    links: { redNoteUrl: 'https://rednote.example/secondsail' },
  },
  {
    key: 'plank_lace',
    pillar: 'makers',
    table: 'M4',
    category: 'footwear',
    name: { en: 'Plank & Lace', hans: '板与带', hant: '板與帶' },
    about: {
      en: 'Clogs for wet decks and wetter kitchens.',
      hans: '给湿甲板和更湿的厨房穿的木屐。',
      hant: '為濕甲板和更濕的廚房而造的木屐。',
    },
  },
  {
    key: 'cup_asylum',
    pillar: 'makers',
    table: 'M5',
    category: 'lifestyle',
    name: { en: 'Cup Asylum', hans: '杯子收容所', hant: '杯子收容所' },
    about: {
      en: 'Chipped cups, mended with gold and given a second name. Adopt one, or bring yours in.',
      hans: '破了口的杯子，用金补好，再起一个新名字。可以领养，也可以带你的来。',
      hant: '崩了口的杯，用金補好，再改一個新名。可以領養，也可以帶你的來。',
    },
  },
  {
    key: 'kite_department',
    pillar: 'makers',
    table: 'M6',
    category: 'sports',
    name: { en: 'The Kite Department', hans: '风筝科', hant: '紙鳶科' },
    about: {
      en: 'Fill in a form, state your wind, receive a kite.',
      hans: '填表，申报风力，领取风筝。',
      hant: '填表，申報風力，領取紙鳶。',
    },
  },
  {
    key: 'slow_radio',
    pillar: 'makers',
    table: 'M7',
    category: 'tech',
    name: { en: 'Slow Radio Workshop', hans: '慢收音机', hant: '慢收音機' },
    about: {
      en: 'Receivers built into tea tins. One knob, no apps, excellent bass.',
      hans: '装在茶叶罐里的收音机。一个旋钮，没有应用，低音出色。',
      hant: '裝在茶葉罐內的收音機。一個掣，沒有應用程式，低音出色。',
    },
  },
  {
    key: 'minute_hand',
    pillar: 'makers',
    table: 'M8',
    category: 'watches_jewellery',
    name: { en: 'Minute Hand', hans: '分针', hant: '分針' },
    about: {
      en: 'Watches that only count minutes. The hours, they feel, are your own affair.',
      hans: '只数分钟的手表。至于小时，他们认为那是你自己的事。',
      hant: '只數分鐘的手錶。至於小時，他們認為那是你自己的事。',
    },
  },
  {
    key: 'chopstick_library',
    pillar: 'makers',
    table: 'M9',
    category: ['lifestyle', 'art'],
    name: { en: 'The Chopstick Library', hans: '筷子图书馆', hant: '筷子圖書館' },
    about: {
      en: 'Four hundred pairs on loan. Fines are paid in anecdotes.',
      hans: '四百双筷子可供外借。逾期罚款以故事支付。',
      hant: '四百對筷子可供外借。逾期罰款以故事支付。',
    },
  },
  {
    key: 'lantern_clinic',
    pillar: 'makers',
    table: 'M10',
    name: { en: 'The Lantern Clinic', hans: '灯笼诊所', hant: '燈籠診所' },
    about: {
      en: 'Walk-ins welcome. Torn paper, broken ribs, loss of glow.',
      hans: '无需预约。专治破纸、断骨、不发光。',
      hant: '毋須預約。專醫破紙、斷骨、失去光芒。',
    },
  },

  {
    key: 'rowing_club',
    pillar: 'neighbours',
    name: { en: 'East Reach Rowing Club', hans: '东湾赛艇会', hant: '東灣賽艇會' },
    about: { en: 'Lent us their boathouse and their kettle.' },
  },
  {
    key: 'light_keepers',
    pillar: 'neighbours',
    name: { en: 'The Harbour Light Keepers', hans: '守灯人协会', hant: '燈塔守望會' },
    about: { en: 'They wink at every ferry.' },
  },
];

/** The partners, makers and neighbours, with the pillar of each. */
export const partners = (): CmsDocument[] => [
  ...PARTNERS.flatMap(({ key, name, about, pillar, section, table, category, links }) =>
    translated('brand', partnerId(key), {
      name,
      introduction: about,
      logo: picture(`partner_${key}`),
      parentEvent: to(EDITIONS.active),
      contentPillars: toAll(`pillar-${pillar}`),
      ...(section !== undefined && { partnerSection: section }),
      ...(category !== undefined && { subCategory: category }),
      ...(table !== undefined && { location: atBooth(table) }),
      ...links,
    }),
  ),
  ...translated('brand', 'partner-driftwood-bank', {
    name: { en: 'Driftwood Bank' },
    partnerSection: 'partners',
    parentEvent: to(EDITIONS.active),
    contentPillars: toAll('pillar-partners'),
    isActive: false,
  }),
  draft('brand', 'partner-fog-horn', {
    name: 'Fog Horn Audio',
    parentEvent: to(EDITIONS.active),
    contentPillars: toAll('pillar-partners'),
    isActive: false,
  }),
];
