/*
 * Turns the three days of the festival, written as plain entries, into CMS documents. An entry
 * goes through one of two builders: happening writes a subevent with its booking details, and
 * session writes a scheduleComponent with its talents and a readable time. Both return functions
 * that wait for a Calendar, so the lists can be set up at load time without knowing any date.
 * programme then passes one calendar to all of them and adds the entries from elsewhere, which are
 * written out directly and so get none of the builders' fixed values.
 */
import type { Calendar } from './calendar.ts';
import {
  draft,
  picture,
  to,
  toAll,
  translated,
  type CmsDocument,
  type PictureId,
  type Told,
} from './cms.ts';
import { EDITIONS } from './editions.ts';
import { at as placeAt, type PlaceName } from './grounds.ts';
import type { SchedulePillar } from './pillars.ts';
import { talentId, type TalentName } from './talents.ts';

/** The activities with slots, by their booking ids. One of them is a string in the CMS. */
export const BOOKABLE = {
  lanternClinic: 2401,
  chopsticks: 2402,
  foldAtDawn: '2403',
  indigo: 2404,
  lastRepairs: 2405,
} as const;

/**
 * What both builders read. Day and times stay as the festival counts them until a builder calls
 * the calendar's at: midnight-mahjong asks for at(1, '22:30') and at(1, '26:00'). The builders
 * name each field they write, so a new field here reaches the CMS only after a line is added to
 * them.
 */
interface Entry {
  /**
   * The day on which the entry starts, 1 to 3 in the lists below. An ending after midnight doesn't
   * move it: b-sides runs from 22:00 to 25:30 and keeps day 2. The number also picks the weekday
   * that replaces {weekday} in a session's told.
   */
  day: number;
  /**
   * Hours and minutes on a 24-hour clock, with the colon at which clock splits them. A told
   * replaces the label made from this time but not the date, so the two have to change together:
   * with breakfast-brass moved to 09:00, the label would still say 8:00 AM.
   */
  from: string;
  /** Times after midnight continue: 25:30 is 01:30. */
  until: string;
  /**
   * Passed to placeAt for the location. That import is renamed because both builders take a
   * function called at from the calendar, which would hide it.
   */
  where: PlaceName;
  /**
   * Becomes title on a subevent but name on a scheduleComponent.
   */
  title: Told;
  /**
   * Becomes the description of both kinds of document. It doesn't go through prose here, so markup
   * such as asterisks would be passed on as typed.
   */
  about: Told;
  /**
   * Names without the prefix pillar-, which pillarIds adds.
   */
  pillars: SchedulePillar[];
  /**
   * Becomes heroImage on a subevent but map on a scheduleComponent. Without an image the field is
   * left out altogether, since spreading false adds no keys to an object.
   */
  image?: PictureId;
}

/**
 * The extra fields don't depend on each other: market-walk requires a reservation but has no
 * bookingId, and indigo has both but no important. An entry with none of them, such as slow-squid,
 * becomes an open subevent.
 */
interface Happening extends Entry {
  /**
   * Passed on with its type unchanged: fold-at-dawn has the string '2403', while the other ids in
   * BOOKABLE are numbers. Code that compares ids with === has to bring both sides to one type
   * first.
   */
  bookingId?: number | string;
  /**
   * Decides two fields. True gives the subeventType workshop; false or nothing gives open, and
   * requiresReservation is then written as false, not left out.
   */
  requiresReservation?: boolean;
  /**
   * One list of lines per language, left out of the document when undefined.
   */
  important?: Told<string[]>;
}

/**
 * A scheduleComponent gets no field for its end, so until reaches it only through the generated
 * label. With a told, until isn't written at all: soup-talk says '{weekday}, 3:00 PM', and its
 * 16:30 appears nowhere in the fields. Only the first {weekday} is replaced. An empty told would
 * stay empty, because ?? falls back to the generated label only when told is undefined.
 */
interface Session extends Entry {
  /**
   * Required, but it can be empty, as for wok-sightings; toAll is then called without arguments.
   * The builder gives talentId straight to map, which also passes the index, so a second parameter
   * on talentId would receive that number.
   */
  talents: TalentName[];
  /** The time as an editor would write it. By default, it is generated from `from` and `until`. */
  told?: string;
}

/**
 * Spreads the prefixed names into separate arguments: ['stage', 'small-hours'] becomes
 * toAll('pillar-stage', 'pillar-small-hours'). The prefix is part of the ids that the documents
 * refer to, so it can't be changed here alone.
 */
const pillarIds = (pillars: readonly SchedulePillar[]) =>
  toAll(...pillars.map((name) => `pillar-${name}`));

/** An activity to take part in. Some have slots to book. */
const happening =
  (id: string, entry: Happening) =>
  ({ at }: Calendar) =>
    translated('subevent', `programme-${id}`, {
      title: entry.title,
      description: entry.about,
      startTime: at(entry.day, entry.from),
      endTime: at(entry.day, entry.until),
      parentEvent: to(EDITIONS.active),
      location: placeAt(entry.where),
      contentPillars: pillarIds(entry.pillars),
      ...(entry.image !== undefined && { heroImage: picture(entry.image) }),
      status: 'confirmed',
      isActive: true,
      subeventType: entry.requiresReservation === true ? 'workshop' : 'open',
      requiresReservation: entry.requiresReservation ?? false,
      ...(entry.bookingId !== undefined && { bookingId: entry.bookingId }),
      ...(entry.important !== undefined && { important: entry.important }),
    });

/**
 * Writes a time the 12-hour way for the labels of sessions without a told. It takes hours of 24
 * and more, since late endings keep counting: b-sides, 22:00 to 25:30, becomes 10:00 PM - 1:30 AM.
 * The label doesn't say that such an ending falls on the next day.
 */
const clock = (time: string) => {
  // The defaults cover a missing part, not an unreadable one: '9' gives 9 and 0, but a part that
  // is no number becomes NaN and ends up in the label.
  const [hours = 0, minutes = 0] = time.split(':').map(Number);
  // The remainder by 24 has to come before the comparison: 25 becomes 1 and is AM, while 25 itself
  // would count as PM. 24:00 becomes 0, which is AM too.
  const half = hours % 24 < 12 ? 'AM' : 'PM';
  // Hours 0, 12 and 24 leave the remainder 0, which a 12-hour clock writes as 12. The minutes are
  // padded again because Number turns '00' into 0; 11:00 would otherwise read 11:0 AM.
  return `${hours % 12 === 0 ? 12 : hours % 12}:${String(minutes).padStart(2, '0')} ${half}`;
};

/** Something to watch, such as a concert, a demonstration or a talk. */
const session =
  (id: string, entry: Session) =>
  ({ at, weekday }: Calendar) =>
    translated('scheduleComponent', `programme-${id}`, {
      name: entry.title,
      description: entry.about,
      date: at(entry.day, entry.from),
      time:
        entry.told?.replace('{weekday}', weekday(entry.day)) ??
        `${clock(entry.from)} - ${clock(entry.until)}`,
      parentEvent: to(EDITIONS.active),
      location: placeAt(entry.where),
      contentPillars: pillarIds(entry.pillars),
      ...(entry.image !== undefined && { map: picture(entry.image) }),
      talents: toAll(...entry.talents.map(talentId)),
      isActive: true,
    });

/**
 * Shared by lantern-clinic, chopsticks, fold-at-dawn and last-repairs, so an edit here changes all
 * four. Each language has the same lines in the same order. The type doesn't check this, so add or
 * remove a line in all the languages together.
 */
const handsAreWelcome: Told<string[]> = {
  en: [
    'One slot per person, please.',
    'Come ten minutes early; aprons are lent, not given.',
    'If you can’t make it, cancel in the app: somebody is waiting for your stool.',
  ],
  hans: [
    '每人限预约一个时段。',
    '请提前十分钟到场；围裙只借不送。',
    '如不能来，请在应用内取消：有人正等着你的凳子。',
  ],
  hant: [
    '每人只限預約一個時段。',
    '請提早十分鐘到場；圍裙只借不送。',
    '如未能出席，請在應用程式內取消：有人正在等你的櫈仔。',
  ],
};

/**
 * These are functions, not documents: nothing is written until programme passes in a calendar.
 * Entries are listed by their start and can overlap, as records (until 04:00) and night-bakery
 * (from 03:30) do. An id gets the prefix programme-, so lamps becomes programme-lamps. The other
 * days and elsewhere use the same prefix, so a new id has to differ from theirs as well.
 */
const dayOne = [
  session('lamps', {
    day: 1,
    from: '00:00',
    until: '01:00',
    where: 'lanternSteps',
    title: { en: 'Lighting of the Lamps', hans: '点灯', hant: '亮燈' },
    about: {
      en: 'At the first stroke of midnight three hundred lanterns go up the mast, one grandmother at a time.',
      hans: '午夜钟声一响，三百盏灯笼由婆婆们逐一升上桅杆。',
      hant: '午夜鐘聲一響，三百盞燈籠由婆婆們逐一升上桅杆。',
    },
    pillars: ['stage', 'small-hours'],
    image: 'story_lamps',
    talents: ['choir'],
  }),
  session('records', {
    day: 1,
    from: '01:00',
    until: '04:00',
    where: 'saltShed',
    title: {
      en: 'Records for People Who Should Be Asleep',
      hans: '给该睡觉的人听的唱片',
      hant: '給應該去睡的人聽的唱片',
    },
    about: {
      en: 'Slow soul, island disco and one song about soup. Slippers are provided.',
      hans: '慢灵魂乐、海岛迪斯科，还有一首关于汤的歌。现场提供拖鞋。',
      hant: '慢板靈魂樂、海島的士高，還有一首關於湯的歌。現場提供拖鞋。',
    },
    pillars: ['stage', 'small-hours'],
    talents: ['turntable'],
  }),
  session('night-bakery', {
    day: 1,
    from: '03:30',
    until: '06:30',
    where: 'kitchenTheatre',
    title: { en: 'The Night Bakery', hans: '深夜面包房', hant: '深夜麵包房' },
    about: {
      en: 'Watch four hundred buns wake up. The first tray is for whoever stayed.',
      hans: '看四百个面包醒来。第一盘送给留下来的人。',
      hant: '看四百個包醒來。第一盤送給留下來的人。',
    },
    pillars: ['kitchen', 'small-hours'],
    image: 'story_bakery',
    talents: ['dough'],
  }),
  happening('market-walk', {
    day: 1,
    from: '06:00',
    until: '08:30',
    where: 'lanternSteps',
    title: { en: 'Dawn Market Walk', hans: '清晨逛菜市场', hant: '清晨逛街市' },
    about: {
      en: 'Old Mr. Tide buys breakfast and tells you what not to buy. Bring a bag; ask at the Token Desk for a place.',
      hans: '潮伯买早餐，顺便告诉你什么不该买。请自备袋子，名额请到代币服务台询问。',
      hant: '潮伯買早餐，順便告訴你甚麼不該買。請自備購物袋，名額請向代幣服務站查詢。',
    },
    pillars: ['hands-on'],
    image: 'story_market',
    requiresReservation: true,
  }),
  session('breakfast-brass', {
    day: 1,
    from: '08:00',
    until: '11:00',
    where: 'tideStage',
    title: { en: 'Breakfast with Brass', hans: '铜管早餐', hant: '銅管早餐' },
    about: {
      en: 'The loudest way to eat an egg tart.',
      hans: '吃蛋挞最响亮的方式。',
      hant: '吃蛋撻最響亮的方式。',
    },
    pillars: ['stage'],
    image: 'story_brass',
    talents: ['kettleBrass'],
    told: '8:00 AM',
  }),
  session('eleven-dumplings', {
    day: 1,
    from: '11:00',
    until: '12:30',
    where: 'kitchenTheatre',
    title: {
      en: 'Eleven Dumplings a Minute',
      hans: '一分钟十一只饺子',
      hant: '一分鐘十一隻餃子',
    },
    about: {
      en: 'Aunt Plum folds, talks and doesn’t look down. You may try. She will watch.',
      hans: '梅姨边包边聊，从不低头。你可以试试，她会看着。',
      hant: '梅姨邊包邊說，從不低頭。你可以試試，她會看着。',
    },
    pillars: ['kitchen'],
    image: 'dish_boiled_dumplings',
    talents: ['auntPlum'],
    told: '11:00 AM',
  }),
  happening('lantern-clinic', {
    day: 1,
    from: '12:30',
    until: '15:00',
    where: 'ropewalk',
    title: { en: 'Lantern Clinic', hans: '灯笼诊所', hant: '燈籠診所' },
    about: {
      en: 'Bring a broken lantern, or build one that hasn’t broken yet. Paper, paste and bamboo are on the table.',
      hans: '带一盏坏灯笼来修，或者做一盏还没坏的。纸、糨糊和竹篾都在桌上。',
      hant: '帶一盞壞燈籠來修理，或者做一盞還未壞的。紙、漿糊和竹篾都在枱上。',
    },
    pillars: ['hands-on'],
    image: 'story_lanterns',
    requiresReservation: true,
    bookingId: BOOKABLE.lanternClinic,
    important: handsAreWelcome,
  }),
  session('soup-talk', {
    day: 1,
    from: '15:00',
    until: '16:30',
    where: 'craneLoft',
    title: { en: 'Soup Is a Conversation', hans: '汤是一场对话', hant: '湯是一場對話' },
    about: {
      en: 'A professor and a fisherman disagree about stock for ninety minutes. There are samples.',
      hans: '一位教授和一位渔夫为高汤争论九十分钟。现场有试喝。',
      hant: '一位教授和一位漁夫為上湯爭論九十分鐘。現場設試飲。',
    },
    pillars: ['kitchen'],
    talents: ['miso', 'mrTide'],
    told: '{weekday}, 3:00 PM',
  }),
  happening('chopsticks', {
    day: 1,
    from: '16:00',
    until: '18:00',
    where: 'ropewalk',
    title: { en: 'Chopsticks from Driftwood', hans: '浮木筷子', hant: '浮木筷子' },
    about: {
      en: 'Whittle a pair from what the sea gave back, and eat your supper with it.',
      hans: '用大海还回来的木头削一双筷子，晚饭就用它。',
      hant: '用大海送回來的木頭削一雙筷子，晚飯便用它。',
    },
    pillars: ['hands-on'],
    image: 'story_chopsticks',
    requiresReservation: true,
    bookingId: BOOKABLE.chopsticks,
    important: handsAreWelcome,
  }),
  session('little-typhoon', {
    day: 1,
    from: '18:00',
    until: '19:30',
    where: 'tideStage',
    title: { en: 'Little Typhoon', hans: '小台风', hant: '細風' },
    about: {
      en: 'Secure loose objects. Hold on to your soup.',
      hans: '请固定松散物品，抓紧你的汤。',
      hant: '請綁好易被吹走的物件，捉緊你的湯。',
    },
    pillars: ['stage'],
    talents: ['typhoon'],
  }),
  session('ferry-lights', {
    day: 1,
    from: '19:30',
    until: '21:00',
    where: 'tideStage',
    title: { en: 'The Ferry Lights', hans: '渡轮灯火', hant: '渡輪燈火' },
    about: {
      en: 'The first night’s big one. The tide comes in during the third song; they’ve measured.',
      hans: '第一晚的压轴演出。第三首歌时刚好涨潮，他们算过。',
      hant: '第一晚的壓軸演出。第三首歌時剛好潮漲，他們計算過。',
    },
    pillars: ['stage'],
    image: 'story_band',
    talents: ['ferryLights'],
    told: '7:30 PM',
  }),
  session('salted-fish', {
    day: 1,
    from: '21:00',
    until: '22:30',
    where: 'saltShed',
    title: {
      en: 'The Fish Who Wanted to Be Salted',
      hans: '想变成咸鱼的鱼',
      hant: '想變成鹹魚的魚',
    },
    about: {
      en: 'A shadow play in four courses, for children and for anybody who has ever had a plan.',
      hans: '四道菜的皮影戏，献给孩子，也献给所有曾经有过计划的人。',
      hant: '四道菜的影偶戲，獻給小朋友，也獻給所有曾經有過計劃的人。',
    },
    pillars: ['stage'],
    image: 'story_puppets',
    talents: ['moth'],
  }),
  happening('midnight-mahjong', {
    day: 1,
    from: '22:30',
    until: '26:00',
    where: 'longTables',
    title: { en: 'Midnight Mahjong for Beginners', hans: '午夜麻将入门', hant: '午夜麻雀入門班' },
    about: {
      en: 'Stakes: one egg tart. Teachers: merciless.',
      hans: '赌注：一只蛋挞。老师：毫不留情。',
      hant: '注碼：一隻蛋撻。老師：絕不留手。',
    },
    pillars: ['small-hours', 'hands-on'],
    image: 'story_mahjong',
  }),
];

/**
 * wok-sightings lasts from 00:00 to 24:00, for which clock would give 12:00 AM - 12:00 AM; its
 * told shows the weekday instead. Day one reaches into this list: midnight-mahjong, until 26:00 on
 * day 1, ends just when quiet-radio starts, at 02:00 on day 2. The told of pots-and-brass is the
 * same text that clock would generate, but it is fixed, so it has to be edited along with the
 * times.
 */
const dayTwo = [
  session('wok-sightings', {
    day: 2,
    from: '00:00',
    until: '24:00',
    where: 'lanternSteps',
    title: { en: 'Wandering Wok Sightings', hans: '流浪铁锅目击报告', hant: '流浪鑊目擊報告' },
    about: {
      en: 'It’s out there. Listen for the bell and tell the Token Desk where you saw it.',
      hans: '它就在外面。听到铃声，请告诉代币服务台你在哪里看到它。',
      hant: '它就在外面。聽到鈴聲，請告訴代幣服務站你在哪裏見到它。',
    },
    pillars: ['kitchen'],
    image: 'dish_fried_rice',
    talents: [],
    told: '{weekday}',
  }),
  happening('quiet-radio', {
    day: 2,
    from: '02:00',
    until: '05:00',
    where: 'quietRoom',
    title: { en: 'Quiet Radio', hans: '静音电台', hant: '靜音電台' },
    about: {
      en: 'Hammocks, headphones, and a host who reads recipes very slowly.',
      hans: '吊床、耳机，和一位把食谱念得很慢很慢的主持人。',
      hant: '吊床、耳筒，和一位把食譜讀得很慢很慢的主持人。',
    },
    pillars: ['small-hours'],
    image: 'story_hammocks',
  }),
  happening('fold-at-dawn', {
    day: 2,
    from: '04:30',
    until: '07:00',
    where: 'kitchenTheatre',
    title: { en: 'Fold at Dawn', hans: '黎明包饺子', hant: '黎明包餃子' },
    about: {
      en: 'Learn three folds before sunrise and eat your mistakes at six.',
      hans: '日出前学会三种包法，六点把失败品吃掉。',
      hant: '日出前學會三種包法，六點把失敗作吃掉。',
    },
    pillars: ['hands-on', 'small-hours'],
    image: 'dish_soup_dumplings',
    requiresReservation: true,
    bookingId: BOOKABLE.foldAtDawn,
    important: handsAreWelcome,
  }),
  happening('slow-squid', {
    day: 2,
    from: '07:00',
    until: '09:00',
    where: 'lanternSteps',
    title: { en: 'The Slow Squid', hans: '慢鱿鱼晨操', hant: '慢魷魚晨操' },
    about: {
      en: 'Morning stretches for people with eight arms or the feeling that they need them.',
      hans: '献给有八只手，或者觉得自己需要八只手的人。',
      hant: '獻給有八隻手，或者覺得自己需要八隻手的人。',
    },
    pillars: ['hands-on'],
    image: 'story_stretch',
  }),
  session('dim-sum-chorus', {
    day: 2,
    from: '09:00',
    until: '11:00',
    where: 'longTables',
    title: { en: 'Dim Sum Chorus', hans: '点心大合唱', hant: '點心大合唱' },
    about: {
      en: 'Every trolley has its own verse. Join in at the siu mai.',
      hans: '每辆点心车都有自己的一段歌词。唱到烧卖时一起来。',
      hant: '每架點心車都有自己的一段歌詞。唱到燒賣時一起來。',
    },
    pillars: ['stage'],
    image: 'dish_siu_mai',
    talents: ['choir'],
    told: '9:00 AM',
  }),
  session('fire', {
    day: 2,
    from: '11:00',
    until: '12:30',
    where: 'kitchenTheatre',
    title: { en: 'Fire, a Short Introduction', hans: '火的简短介绍', hant: '火的簡短介紹' },
    about: {
      en: 'How hot is a wok? Hotter than that. The front row gets goggles.',
      hans: '铁锅有多热？比你想的还热。前排观众派发护目镜。',
      hant: '鑊有多熱？比你想像中更熱。前排觀眾派發護目鏡。',
    },
    pillars: ['kitchen'],
    image: 'story_fire',
    talents: ['auntPlum', 'bamboo'],
  }),
  happening('chilli', {
    day: 2,
    from: '12:30',
    until: '14:30',
    where: 'tideStage',
    title: { en: 'The Great Chilli Negotiation', hans: '辣椒大谈判', hant: '辣椒大談判' },
    about: {
      en: 'Two tables, nine chillies, one treaty. Milk stands by.',
      hans: '两张桌子，九种辣椒，一份条约。牛奶随时待命。',
      hant: '兩張枱，九款辣椒，一份條約。牛奶隨時候命。',
    },
    pillars: ['kitchen'],
    image: 'story_chilli',
  }),
  session('recipe-talk', {
    day: 2,
    from: '14:00',
    until: '15:30',
    where: 'craneLoft',
    title: { en: 'Who Owns a Recipe?', hans: '食谱是谁的？', hant: '食譜屬於誰？' },
    about: {
      en: 'Grandmothers, mostly. A friendly argument with tasting spoons.',
      hans: '大多是婆婆们的。一场带试吃勺的友好争论。',
      hant: '大多屬於婆婆。一場附送試味匙的友好爭論。',
    },
    pillars: ['kitchen'],
    talents: ['pandan', 'miso'],
    told: '{weekday}, 2:00 PM',
  }),
  happening('indigo', {
    day: 2,
    from: '15:30',
    until: '17:30',
    where: 'ropewalk',
    title: { en: 'Indigo and Aprons', hans: '蓝染围裙', hant: '藍染圍裙' },
    about: {
      en: 'Fold, tie, dip, wait. You’ll go home with an apron and blue thumbs.',
      hans: '折、绑、浸、等。你会带走一条围裙和两根蓝色的大拇指。',
      hant: '摺、綁、浸、等。你會帶走一條圍裙和兩隻藍色的手指公。',
    },
    pillars: ['hands-on'],
    image: 'story_indigo',
    requiresReservation: true,
    bookingId: BOOKABLE.indigo,
  }),
  session('lion', {
    day: 2,
    from: '17:30',
    until: '19:00',
    where: 'tideStage',
    title: { en: 'A Lion Looks for Lettuce', hans: '狮子找生菜', hant: '獅子找生菜' },
    about: {
      en: 'He looks everywhere. Hide your salad, or don’t: it’s good luck.',
      hans: '他到处找。藏好你的沙拉，或者不藏：被咬一口会走运。',
      hant: '他四處找。收好你的沙律，或者不收：被咬一口會行運。',
    },
    pillars: ['stage'],
    image: 'story_lion',
    talents: ['bamboo', 'typhoon'],
  }),
  session('waltz', {
    day: 2,
    from: '19:00',
    until: '20:30',
    where: 'longTables',
    title: { en: 'Waltzes for Trays', hans: '托盘华尔兹', hant: '托盤華爾茲' },
    about: {
      en: 'One-two-three, mind the laksa.',
      hans: '一二三，小心叻沙。',
      hant: '一二三，小心叻沙。',
    },
    pillars: ['stage'],
    talents: ['accordion'],
    told: '7:00 PM',
  }),
  session('pots-and-brass', {
    day: 2,
    from: '20:30',
    until: '22:00',
    where: 'tideStage',
    title: { en: 'Kettle Brass v. Little Typhoon', hans: '铜壶对小台风', hant: '銅煲對細風' },
    about: {
      en: 'Seven horns against one small girl. Bets are being taken in egg tarts.',
      hans: '七支铜管对一个小女孩。现接受以蛋挞下注。',
      hant: '七支銅管對一個小女孩。現接受以蛋撻下注。',
    },
    pillars: ['stage'],
    talents: ['kettleBrass', 'typhoon'],
    told: '8:30 PM - 10:00 PM',
  }),
  session('b-sides', {
    day: 2,
    from: '22:00',
    until: '25:30',
    where: 'saltShed',
    title: { en: 'Auntie Turntable: The B-Sides', hans: '碟姨：B 面之夜', hant: '碟姨：B 面之夜' },
    about: {
      en: 'Songs that were too good for the front.',
      hans: '好到不能放在 A 面的歌。',
      hant: '好到不能放在 A 面的歌。',
    },
    pillars: ['stage', 'small-hours'],
    talents: ['turntable'],
  }),
];

/**
 * Picks up where day two ends: b-sides stops at 25:30, which is 01:30 on day 3, when stories
 * starts. Some texts lack a language: green-things has no hans, and tea-by-post has English alone.
 * last-ferry ends at 24:00 because 00:00 with day 3 would come before its start.
 */
const dayThree = [
  happening('stories', {
    day: 3,
    from: '01:30',
    until: '05:00',
    where: 'quietRoom',
    title: {
      en: 'Stories Until the Boats Come In',
      hans: '故事讲到船回来',
      hant: '講古講到船返來',
    },
    about: {
      en: 'Old Mr. Tide starts with a sardine. By four it’s a whale.',
      hans: '潮伯从一条沙丁鱼讲起。到四点，它已经是一头鲸鱼。',
      hant: '潮伯由一條沙甸魚講起。到四點，牠已經是一條鯨魚。',
    },
    pillars: ['small-hours'],
    image: 'story_stories',
  }),
  happening('boats', {
    day: 3,
    from: '05:00',
    until: '07:30',
    where: 'lanternSteps',
    title: { en: 'The Boats Come In', hans: '渔船回港', hant: '漁船返港' },
    about: {
      en: 'An auction in whispers. Scratch your nose and you own a grouper.',
      hans: '一场窃窃私语的拍卖。摸一下鼻子，你就买下一条石斑。',
      hant: '一場細聲講大聲笑的拍賣。摸一摸鼻，你便買下一條石斑。',
    },
    pillars: ['small-hours'],
    image: 'story_boats',
  }),
  happening('breakfast-thousand', {
    day: 3,
    from: '07:30',
    until: '10:00',
    where: 'longTables',
    title: { en: 'Breakfast for a Thousand', hans: '千人早餐', hant: '千人早餐' },
    about: {
      en: 'One table, a thousand bowls, and the question of who washes up.',
      hans: '一张桌子，一千只碗，还有谁来洗的问题。',
      hant: '一張枱，一千隻碗，還有誰來洗碗的問題。',
    },
    pillars: ['kitchen'],
    image: 'story_breakfast',
  }),
  session('green-things', {
    day: 3,
    from: '10:00',
    until: '11:30',
    where: 'kitchenTheatre',
    title: { en: 'Green Things', hant: '綠色的東西' },
    about: {
      en: 'Grandma Pandan bakes without scales, timer or doubt.',
      hant: '班蘭婆婆焗蛋糕，不用磅，不用計時器，也不會懷疑自己。',
    },
    pillars: ['kitchen'],
    image: 'dish_pandan_cake',
    talents: ['pandan'],
    told: '10:00 AM',
  }),
  happening('last-repairs', {
    day: 3,
    from: '11:30',
    until: '13:30',
    where: 'ropewalk',
    title: {
      en: 'Lantern Clinic: Last Repairs',
      hans: '灯笼诊所：最后抢修',
      hant: '燈籠診所：最後搶修',
    },
    about: {
      en: 'Tonight they float. Make sure yours does.',
      hans: '今晚它们要下水，确保你的浮得起来。',
      hant: '今晚它們要落水，確保你的浮得起。',
    },
    pillars: ['hands-on'],
    image: 'story_lanterns',
    requiresReservation: true,
    bookingId: BOOKABLE.lastRepairs,
    important: handsAreWelcome,
  }),
  session('tea-by-post', {
    day: 3,
    from: '13:30',
    until: '15:00',
    where: 'craneLoft',
    title: { en: 'Tea by Post' },
    about: { en: 'Seven envelopes, seven leaves, one kettle. Please write back.' },
    pillars: ['kitchen'],
    image: 'story_tea',
    talents: ['teaPostman'],
  }),
  happening('noodle-relay', {
    day: 3,
    from: '15:00',
    until: '17:00',
    where: 'tideStage',
    title: { en: 'The Long Noodle Relay', hans: '长面接力赛', hant: '長麵接力賽' },
    about: {
      en: 'One noodle, forty runners, the length of the pier. It must not touch the ground; it may touch the soup.',
      hans: '一根面条，四十名跑手，整个码头的长度。不许落地，可以落汤。',
      hant: '一條麵，四十名跑手，整個碼頭的長度。不准落地，可以落湯。',
    },
    pillars: ['hands-on', 'kitchen'],
    image: 'story_noodles',
  }),
  session('choir-and-drums', {
    day: 3,
    from: '17:00',
    until: '18:30',
    where: 'tideStage',
    title: { en: 'Grandmothers and Thunder', hans: '婆婆与雷声', hant: '婆婆與雷聲' },
    about: {
      en: 'The Choir lends Little Typhoon a lullaby. She gives it back louder.',
      hans: '合唱团借给小台风一首摇篮曲，她大声地还了回来。',
      hant: '合唱團借給細風一首搖籃曲，她大聲地還了回來。',
    },
    pillars: ['stage'],
    talents: ['choir', 'typhoon'],
    told: '5:00 PM',
  }),
  session('tray-parade', {
    day: 3,
    from: '18:30',
    until: '20:30',
    where: 'lanternSteps',
    title: { en: 'The Tray Parade', hans: '托盘大巡游', hant: '托盤大巡遊' },
    about: {
      en: 'All twenty-five kitchens march behind Kettle Brass with whatever is left. Bring a plate.',
      hans: '二十五间厨房端着剩下的一切，跟在铜壶管乐队后面游行。带上你的盘子。',
      hant: '二十五間廚房捧着剩下的一切，跟在銅煲管樂隊後面巡遊。帶備你的碟。',
    },
    pillars: ['stage', 'kitchen'],
    image: 'story_brass',
    talents: ['kettleBrass', 'accordion'],
  }),
  session('farewell', {
    day: 3,
    from: '20:30',
    until: '22:00',
    where: 'tideStage',
    title: {
      en: 'The Ferry Lights: One More Crossing',
      hans: '渡轮灯火：再渡一次',
      hant: '渡輪燈火：再渡一次',
    },
    about: {
      en: 'The last big one. You know all the words by now.',
      hans: '最后一场。到现在，歌词你全会了。',
      hant: '最後一場。到了這一刻，歌詞你全部都會了。',
    },
    pillars: ['stage'],
    image: 'story_band',
    talents: ['ferryLights'],
    told: '8:30 PM',
  }),
  happening('last-ferry', {
    day: 3,
    from: '22:00',
    until: '24:00',
    where: 'lanternSteps',
    title: { en: 'The Last Ferry', hans: '末班渡轮', hant: '尾班船' },
    about: {
      en: 'The lanterns go out on the tide, the stoves go out one by one, and somebody always has a bun left.',
      hans: '灯笼随潮水漂远，炉火一盏盏熄灭，而总有人手里还留着一个包子。',
      hant: '燈籠隨潮水漂遠，爐火一個一個熄滅，而總有人手上還留着一個包。',
    },
    pillars: ['small-hours', 'stage'],
    image: 'story_ferry',
  }),
];

/** Entries that the programme must hide, and entries of other events. */
const elsewhere = ({ at }: Calendar): CmsDocument[] => [
  ...translated('subevent', 'programme-kite-picnic', {
    title: { en: 'Kite Picnic' },
    startTime: at(2, '13:00'),
    endTime: at(2, '15:00'),
    parentEvent: to(EDITIONS.active),
    status: 'cancelled',
  }),
  ...translated('subevent', 'programme-oyster-race', {
    title: { en: 'Oyster Race' },
    startTime: at(3, '12:00'),
    parentEvent: to(EDITIONS.active),
    status: 'confirmed',
    isActive: false,
  }),
  draft('subevent', 'programme-surprise', {
    title: 'Surprise (don’t tell Aunt Plum)',
    startTime: at(3, '16:00'),
    parentEvent: to(EDITIONS.active),
    isActive: false,
  }),
  ...translated('subevent', 'programme-first-fold', {
    title: { en: 'The First Fold' },
    startTime: at(-362, '14:00'),
    endTime: at(-362, '15:30'),
    parentEvent: to(EDITIONS.older),
    // The back end has reused this id since.
    bookingId: BOOKABLE.lanternClinic,
    status: 'completed',
  }),
  ...translated('subevent', 'programme-sunday-soup', {
    title: { en: 'Sunday Soup', hans: '周日例汤', hant: '週日例湯' },
    description: { en: 'Every Sunday, festival or not. Bring your own bowl.' },
    startTime: at(9, '12:00'),
    endTime: at(9, '14:00'),
    bookingId: 2490,
  }),
  ...translated('scheduleComponent', 'programme-puppet-rehearsal', {
    name: { en: 'Puppet Rehearsal' },
    date: at(1, '10:00'),
    parentEvent: to(EDITIONS.active),
    contentPillars: pillarIds(['stage']),
    isActive: false,
  }),
  draft('scheduleComponent', 'programme-encore', {
    name: 'Encore?',
    date: at(3, '22:00'),
    parentEvent: to(EDITIONS.active),
    isActive: false,
  }),
  ...translated('scheduleComponent', 'programme-first-lamp', {
    name: { en: 'The First Lamp', hans: '第一盏灯', hant: '第一盞燈' },
    date: at(-363, '19:00'),
    parentEvent: to(EDITIONS.older),
    talents: toAll(talentId('choir')),
  }),
  // This one belongs to no edition. The pillar's page shows it, but not the programme.
  ...translated('scheduleComponent', 'programme-rehearsals', {
    name: { en: 'Open Choir Rehearsal', hans: '合唱团公开排练', hant: '合唱團公開綵排' },
    description: {
      en: 'Tuesdays at the Old Customs Hall, all year round. Peas are provided.',
      hans: '全年逢周二于旧海关大楼。现场提供豌豆。',
      hant: '全年逢星期二於舊海關大樓。現場提供青豆。',
    },
    date: at(4, '19:00'),
    time: '7:00 PM',
    contentPillars: pillarIds(['stage']),
    talents: toAll(talentId('choir')),
  }),
];

/**
 * One calendar serves every entry, so the dates agree with each other. flatMap joins the lists
 * that the writers return; map would leave lists within the list. The entries from elsewhere come
 * last. They also use days outside the festival, such as 9 and -362, and have a status or isActive
 * only where they set it: sunday-soup has neither, and no parentEvent. programme-first-fold and
 * programme-lantern-clinic both carry the bookingId 2401, so a booking id alone doesn't pick out
 * one document.
 */
export const programme = (calendar: Calendar): CmsDocument[] => [
  ...[...dayOne, ...dayTwo, ...dayThree].flatMap((write) => write(calendar)),
  ...elsewhere(calendar),
];
