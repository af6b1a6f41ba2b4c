/*
 * Builds the news as CMS documents: an author, two categories and the articles that refer to them.
 * Regular articles are rows of ARTICLES, and one `flatMap` gives each row its dates, pictures and
 * references before `translated` splits it into languages. Three more are written out at the end
 * because they break the pattern: one belongs to the older edition, one is still in review, and
 * one is a draft of an article that is also published. The tests require each of these cases for
 * the article type, so they can't be dropped as leftovers.
 */
import type { Calendar } from './calendar.ts';
import {
  draft,
  picture,
  slug,
  to,
  toAll,
  translated,
  type CmsDocument,
  type PictureId,
  type Told,
} from './cms.ts';
import { EDITIONS } from './editions.ts';
import { prose } from './prose.ts';
import { talentId, type TalentName } from './talents.ts';

/**
 * One row of the table below. Its short names become references when `articles` runs, and a
 * reference needs a document with that id in the finished festival, or the reference test fails.
 */
interface Article {
  /**
   * Becomes both the document id and the slug: "congee-for-forty" gives
   * "article-congee-for-forty", with "-hans" and "-hant" added for its translations. It has to be
   * unique, also against "nine-stalls" and "unfinished", which the entries written by hand use.
   * The draft at the end repeats "why-we-never-close" on purpose of its "drafts." prefix, so
   * rename both together.
   */
  id: string;
  /**
   * Decides three things. The article refers to "pillar-" plus this value, "recipes" puts it in
   * the stove category and the other two in the quay category, and "house" leaves out
   * `parentEvent`. The one house article is thereby the only published article without an edition,
   * a case that the tests look for. `daysAgo` counts back from day 1, so 2 becomes `at(-1,
   * '08:00')`: for a festival that starts on 9 May, that is 7 May at 08:00 in Hong Kong.
   */
  pillar: 'logbook' | 'recipes' | 'house';
  /** How many days before the festival it was published. */
  daysAgo: number;
  /**
   * A translated document exists as soon as one field has that language, and fields that lack it
   * are then left out of that document. So `title`, `subtitle` and `text` should offer the same
   * languages. The nine stalls article below shows the mixed case: its Chinese document has a
   * title but no subtitle.
   */
  title: Told;
  subtitle: Told;
  /**
   * Used twice: unchanged as the description, with its blank lines, and through `prose` as the
   * content. `prose` receives all languages at once, because `translated` picks one only
   * afterwards.
   */
  text: Told;
  /**
   * The part before the first underscore has to be a kind in PICTURE_SIZES, which supplies the
   * size: "story_ferry" becomes "image-story_ferry-1200x800-svg". The same picture serves as
   * `featuredImage` and `mainImage`. Without one, both fields are absent, as in the letters to the
   * pier. The tests also expect `drawPicture` to be able to draw it.
   */
  image?: PictureId;
  /**
   * Written out as false when missing, so every article from the table carries a boolean.
   */
  isFeatured?: boolean;
  /**
   * Names, not document ids: `talentId` converts them, and the type rejects an unknown name when
   * compiling. Without any, `linkedTalents` is an empty list instead of a missing field.
   */
  talents?: TalentName[];
  /**
   * Full document ids, unlike the talents. They are plain strings, so a typing error compiles and
   * shows up only in the reference test. An id must not be repeated here, because `toAll` also
   * uses it as the item's `_key`.
   */
  booths?: string[];
}

/**
 * Grouped by pillar and not sorted by date: `daysAgo` runs 2, 5, 9, 16, then 3, 7, 11, then 30.
 * The documents keep this order, so whoever wants the newest first has to sort by `publishedAt`.
 */
const ARTICLES: readonly Article[] = [
  {
    id: 'why-we-never-close',
    pillar: 'logbook',
    daysAgo: 2,
    isFeatured: true,
    title: { en: 'Why We Never Close', hans: '我们为什么不打烊', hant: '我們為甚麼不打烊' },
    subtitle: {
      en: 'It began with a missed ferry',
      hans: '一切始于一班错过的渡轮',
      hant: '一切由一班錯過的船開始',
    },
    text: {
      en: 'Last year, at eleven at night, we turned off the stoves and forty people missed the last ferry. It was raining. Aunt Plum looked at them, looked at the sky, and turned the stoves on again.\n\nThey stayed until six. Somebody had an accordion. Somebody else knew how to make congee for forty from rice for ten. When the first boat came in, nobody moved.\n\nSo this year there is no closing time. The tide doesn’t have one either.',
      hans: '去年的晚上十一点，我们熄了火，而有四十个人错过了末班渡轮。天正下着雨。梅姨看看他们，看看天，又把火点了起来。\n\n他们一直待到六点。有人带了手风琴，有人会用十个人的米煮出四十个人的粥。第一班船靠岸时，没有一个人动。\n\n所以今年我们不打烊。潮水也从来不打烊。',
      hant: '去年晚上十一點，我們熄了爐火，而有四十個人錯過了尾班船。當時正下着雨。梅姨望望他們，望望天，又把爐火開着。\n\n他們一直留到六點。有人帶了手風琴，有人懂得用十個人的米煲出四十個人的粥。第一班船泊岸時，沒有一個人動。\n\n所以今年我們不打烊。潮水也從來不打烊。',
    },
    image: 'story_ferry',
    talents: ['auntPlum', 'accordion'],
    booths: ['booth-plum-boat', 'booth-third-kettle'],
  },
  {
    id: 'a-day-in-six-tides',
    pillar: 'logbook',
    daysAgo: 5,
    isFeatured: true,
    title: {
      en: 'How to Eat for Seventy-Two Hours',
      hans: '如何连吃七十二小时',
      hant: '如何連吃七十二小時',
    },
    subtitle: {
      en: 'Advice from people who have tried',
      hans: '来自过来人的建议',
      hant: '來自過來人的建議',
    },
    text: {
      en: 'Start small. The first dumpling is a greeting, not a race.\n\nShare everything: four people and one tray will see more of the quay than one person and four trays. Sit down between lanes. Drink something sour at sunset; it opens a second stomach that doctors deny.\n\nAnd when you can’t go on, there are hammocks in the Quiet Room. Somebody will wake you for breakfast.',
      hans: '从小份开始。第一只饺子是打招呼，不是比赛。\n\n什么都要分着吃：四个人一个托盘，比一个人四个托盘能逛更多摊位。走完一条巷就坐一坐。日落时喝点酸的，它会打开医生不承认的第二个胃。\n\n实在走不动了，静音室里有吊床。会有人叫醒你吃早餐。',
      hant: '由小份開始。第一隻餃子是打招呼，不是比賽。\n\n甚麼都要分甘同味：四個人一個托盤，比一個人四個托盤能逛更多檔口。走完一條巷便坐一坐。日落時喝點酸的，它會打開醫生不承認的第二個胃。\n\n真的走不動了，靜音室內有吊床。會有人叫醒你吃早餐。',
    },
    image: 'story_breakfast',
  },
  {
    id: 'the-smallest-drummer',
    pillar: 'logbook',
    daysAgo: 9,
    title: { en: 'The Smallest Drummer', hans: '最小的鼓手', hant: '最細的鼓手' },
    subtitle: {
      en: 'Tea and biscuits with Little Typhoon',
      hans: '和小台风喝茶吃饼干',
      hant: '與細風喝茶吃餅乾',
    },
    text: {
      en: 'She began on biscuit tins, because the neighbours had hidden the pots. She practises on the roof when it rains, so that nobody can tell which is which.\n\nAsked what she listens to, she thinks for a while. “Washing machines,” she says.',
      hans: '她从饼干罐敲起，因为邻居把锅都藏了起来。下雨天她在天台练习，这样谁也分不清哪个是雨，哪个是她。\n\n问她平时听什么，她想了一会儿。“洗衣机。”她说。',
      hant: '她由餅罐開始敲，因為鄰居把鑊都收起了。下雨天她在天台練習，這樣誰也分不清哪個是雨，哪個是她。\n\n問她平時聽甚麼，她想了一會。「洗衣機。」她說。',
    },
    image: 'face_typhoon',
    talents: ['typhoon'],
  },
  {
    id: 'letters-to-the-pier',
    pillar: 'logbook',
    daysAgo: 16,
    title: { en: 'Letters to the Pier' },
    subtitle: { en: 'The best of this year’s complaints' },
    text: {
      en: '“Your egg tarts made me late for my own birthday.”\n\n“I was promised one (1) lion. I counted two people.”\n\n“The soup was very good. Please stop.”',
    },
  },
  {
    id: 'congee-for-forty',
    pillar: 'recipes',
    daysAgo: 3,
    title: { en: 'Congee for Forty', hans: '四十人份的粥', hant: '四十人份的粥' },
    subtitle: { en: 'From rice for ten', hans: '用十个人的米', hant: '用十個人的米' },
    text: {
      en: 'Wash two cups of rice and freeze it wet overnight: the grains crack, and the cracks do the work. Boil eight litres of stock, tip in the frozen rice, stir once and leave it alone for half an hour. Salt at the end. Anything else is conversation.',
      hans: '两杯米洗净，湿着冷冻一夜：米粒会裂开，裂缝替你干活。八升高汤煮开，倒入冻米，搅一下，然后半小时别管它。最后放盐。其余都是聊天。',
      hant: '兩杯米洗淨，濕着冷藏於冰格一晚：米粒會裂開，裂縫替你工作。八公升上湯煲滾，倒入冰米，攪一攪，然後半小時不要理它。最後落鹽。其餘都是閒談。',
    },
    image: 'dish_century_congee',
    booths: ['booth-third-kettle'],
  },
  {
    id: 'gerald-the-chilli-oil',
    pillar: 'recipes',
    daysAgo: 7,
    title: { en: 'Gerald, the Chilli Oil', hans: '辣油阿旺', hant: '辣油阿旺' },
    subtitle: { en: 'As much as he will tell', hans: '他肯说的就这么多', hant: '他肯說的就這麼多' },
    text: {
      en: 'Heat a cup of oil with star anise, a spring onion and a thumb of ginger until the onion turns brown. Fish them out. Pour the oil over half a cup of chilli flakes and a spoon of sesame, a third at a time, and listen: he should hiss, not scream. He is better tomorrow, and best on Thursday.',
      hans: '一杯油，加八角、一根葱和一块姜，小火炸到葱变褐色，捞出。把油分三次浇在半杯辣椒碎和一勺芝麻上，仔细听：他应该嘶嘶响，而不是尖叫。明天更好吃，星期四最好。',
      hant: '一杯油，加八角、一條葱和一塊薑，慢火炸至葱變啡色，撈起。把油分三次淋在半杯辣椒碎和一匙芝麻上，仔細聽：他應該嘶嘶作響，而不是尖叫。明日更好吃，星期四最好。',
    },
    image: 'dish_chilli_wontons',
    talents: ['auntPlum'],
    booths: ['booth-plum-boat'],
  },
  {
    id: 'lemon-tea-at-home',
    pillar: 'recipes',
    daysAgo: 11,
    title: { en: 'Lemon Tea, Fourteen Stabs', hant: '十四下凍檸茶' },
    subtitle: { en: 'Count them', hant: '請數清楚' },
    text: {
      en: 'Brew black tea twice as strong as you dare. Put five slices of lemon and two spoons of sugar into a tall glass, add ice to the top, pour, and stab with a long spoon: fourteen times, no more. At fifteen it turns bitter, like anybody.',
      hant: '紅茶要沖得比你敢喝的濃一倍。高身杯放五片檸檬、兩匙糖，加滿冰，倒入紅茶，用長匙篤：十四下，不要多。第十五下便會變苦，人也一樣。',
    },
    image: 'dish_lemon_tea',
    booths: ['booth-lemon-ferry'],
  },
  {
    id: 'a-word-from-the-house',
    pillar: 'house',
    daysAgo: 30,
    title: { en: 'A Word from the House', hans: '本店的话', hant: '本店的話' },
    subtitle: { en: 'About salt', hans: '关于盐', hant: '關於鹽' },
    text: {
      en: 'There was a saltworks here, and then there were trees, and then there was us. We took the name from both.',
      hans: '这里先有盐场，后来有了树，再后来有了我们。名字两样都取了一点。',
      hant: '這裏先有鹽場，後來有了樹，再後來有了我們。名字兩樣都取了一點。',
    },
    image: 'story_lamps',
  },
];

/** The articles in the app's news. */
export const articles = ({ at }: Calendar): CmsDocument[] => [
  ...translated('author', 'author-galley', {
    name: { en: 'The Galley Desk', hans: '船舱编辑部', hant: '船艙編輯部' },
  }),
  ...translated('articleCategory', 'article-category-quay', {
    title: { en: 'On the quay', hans: '码头上', hant: '碼頭上' },
    slug: slug('on-the-quay'),
    description: { en: 'News and gossip, in that order.' },
  }),
  ...translated('articleCategory', 'article-category-stove', {
    title: { en: 'At the stove', hans: '炉灶边', hant: '爐頭邊' },
    slug: slug('at-the-stove'),
  }),

  ...ARTICLES.flatMap((article) =>
    translated('article', `article-${article.id}`, {
      title: article.title,
      subtitle: article.subtitle,
      slug: slug(article.id),
      description: article.text,
      content: prose(article.text),
      publishedAt: at(1 - article.daysAgo, '08:00'),
      ...(article.image !== undefined && {
        featuredImage: picture(article.image),
        mainImage: picture(article.image),
      }),
      isFeatured: article.isFeatured ?? false,
      status: 'published',
      author: to('author-galley'),
      category: to(`article-category-${article.pillar === 'recipes' ? 'stove' : 'quay'}`),
      ...(article.pillar !== 'house' && { parentEvent: to(EDITIONS.active) }),
      contentPillars: toAll(`pillar-${article.pillar}`),
      linkedTalents: toAll(...(article.talents ?? []).map(talentId)),
      linkedBrands: toAll(...(article.booths ?? [])),
    }),
  ),

  ...translated('article', 'article-nine-stalls', {
    title: { en: 'Nine Stalls and a Borrowed Pier', hant: '九個檔口和一個借來的碼頭' },
    subtitle: { en: 'Looking back' },
    slug: slug('nine-stalls'),
    description: { en: 'We gave the pier back on Monday, a little cleaner than we found it.' },
    publishedAt: at(-358, '10:00'),
    featuredImage: picture('hero_first_salt'),
    status: 'published',
    parentEvent: to(EDITIONS.older),
    contentPillars: toAll('pillar-food-first-salt'),
  }),
  ...translated('article', 'article-unfinished', {
    title: { en: 'Ten Things About Salt (we have six)' },
    slug: slug('ten-things'),
    publishedAt: at(0, '08:00'),
    status: 'review',
    parentEvent: to(EDITIONS.active),
    contentPillars: toAll('pillar-logbook'),
  }),
  draft('article', 'article-why-we-never-close', {
    title: 'Why We Never Close (shorter?)',
    slug: slug('why-we-never-close'),
    publishedAt: at(0, '08:00'),
    status: 'published',
    parentEvent: to(EDITIONS.active),
    contentPillars: toAll('pillar-logbook'),
  }),
];
