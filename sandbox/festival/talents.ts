/*
 * Keeps the festival's performers, cooks and teachers in one table and turns each entry into CMS
 * documents of type talent. The table's keys drive the rest: they give the type of valid names,
 * the document ids and the picture names. Other code can therefore point at a performer through
 * the id function without building the documents. English is the one language that each entry
 * fills in throughout.
 */
import { keyed, picture, translated, type CmsDocument, type Told } from './cms.ts';

/**
 * The table is checked against this shape but not widened to it, so a missing role is a compile
 * error while the literal keys survive. Text may lack a language: Grandma Pandan has a Simplified
 * Chinese name and role but no such description, and nothing here fills the gap.
 */
interface Talent {
  name: Told;
  role: Told;
  description: Told;
  website?: string;
}

/** The performers, cooks and teachers. */
export const TALENTS = {
  choir: {
    name: { en: 'The Grandmothers’ Choir', hans: '东湾婆婆合唱团', hant: '東灣婆婆合唱團' },
    role: { en: 'Choir', hans: '合唱团', hant: '合唱團' },
    description: {
      en: 'Thirty-one sopranos who all think they’re altos. They rehearse while shelling peas.',
      hans: '三十一位女高音，个个都觉得自己是女中音。她们一边剥豌豆一边排练。',
      hant: '三十一位女高音，個個都覺得自己是女中音。她們一邊剝豆一邊綵排。',
    },
  },
  turntable: {
    name: { en: 'Auntie Turntable', hans: '碟姨', hant: '碟姨' },
    role: { en: 'DJ', hans: 'DJ', hant: 'DJ' },
    description: {
      en: 'Nine hundred records, two tables, one pair of house slippers. She takes requests, then plays what you need instead.',
      hans: '九百张唱片，两台唱机，一双拖鞋。你可以点歌，但她会放你真正需要的那首。',
      hant: '九百隻唱片，兩部唱機，一對拖鞋。你可以點歌，但她會播你真正需要的那一首。',
    },
    website: 'https://auntieturntable.example',
  },
  ferryLights: {
    name: { en: 'The Ferry Lights', hans: '渡轮灯火', hant: '渡輪燈火' },
    role: { en: 'Band', hans: '乐队', hant: '樂隊' },
    description: {
      en: 'Four deckhands who met on the last boat home and missed their stop for a whole summer. Guitars, brushes, and choruses that a pier can sing.',
      hans: '四个船员在末班船上相识，整个夏天都坐过了站。吉他、鼓刷，还有整个码头都会唱的副歌。',
      hant: '四個船員在尾班船上相識，整個夏天都坐過了站。結他、鼓掃，還有整個碼頭都懂得唱的副歌。',
    },
    website: 'https://ferrylights.example',
  },
  kettleBrass: {
    name: { en: 'Kettle Brass', hans: '铜壶管乐队', hant: '銅煲管樂隊' },
    role: { en: 'Marching band', hans: '行进乐队', hant: '步操樂隊' },
    description: {
      en: 'Two trumpets, a sousaphone, and a kettle that really whistles in B flat.',
      hans: '两把小号，一把苏萨号，还有一只真能吹出降 B 调的水壶。',
      hant: '兩支小號，一支蘇沙號，還有一個真的吹得出降 B 音的水煲。',
    },
  },
  typhoon: {
    name: { en: 'Little Typhoon', hans: '小台风', hant: '細風' },
    role: { en: 'Drums', hans: '鼓手', hant: '鼓手' },
    description: {
      en: 'Eleven years old, signal No. 9.',
      hans: '十一岁，九号风球。',
      hant: '十一歲，九號風球。',
    },
  },
  accordion: {
    name: { en: 'Salt & Accordion', hans: '盐与手风琴', hant: '鹽與手風琴' },
    role: { en: 'Duo', hans: '二重奏', hant: '二重奏' },
    description: {
      en: 'One plays, the other seasons. Waltzes for people carrying trays.',
      hans: '一个拉琴，一个撒盐。专为端着餐盘的人写的华尔兹。',
      hant: '一個拉琴，一個落鹽。專為捧着托盤的人而寫的華爾茲。',
    },
  },
  moth: {
    name: { en: 'Moth Lantern', hans: '飞蛾灯笼', hant: '燈蛾劇團' },
    role: { en: 'Shadow theatre', hans: '皮影戏', hant: '影偶戲' },
    description: {
      en: 'A bedsheet, a lamp and fourteen fish cut from biscuit tins.',
      hans: '一张床单，一盏灯，十四条用饼干罐剪成的鱼。',
      hant: '一張床單，一盞燈，十四條用餅罐剪成的魚。',
    },
  },
  bamboo: {
    name: { en: 'Brother Bamboo', hans: '竹哥', hant: '竹哥' },
    role: { en: 'Lion dancer', hans: '舞狮人', hant: '舞獅師傅' },
    description: {
      en: 'Front legs for twelve years, back legs for eight. Ask him which is harder and clear your evening.',
      hans: '当了十二年狮头，八年狮尾。想知道哪个更难，请先空出一个晚上。',
      hant: '做了十二年獅頭，八年獅尾。想知道哪樣更難，請先預留一個晚上。',
    },
  },
  auntPlum: {
    name: { en: 'Aunt Plum', hans: '梅姨', hant: '梅姨' },
    role: { en: 'Dumpling maker', hans: '饺子师傅', hant: '餃子師傅' },
    description: {
      en: 'Captain of the Dumpling Boat. Fastest fold on the quay, by her own count, which nobody dares to check.',
      hans: '饺子船船长。码头上包得最快的人，数是她自己数的，没人敢核对。',
      hant: '餃子船船長。碼頭上包得最快的人，數是她自己數的，沒有人敢核對。',
    },
  },
  dough: {
    name: { en: 'Doctor Dough', hans: '面团博士', hant: '麵團博士' },
    role: { en: 'Baker', hans: '面包师', hant: '麵包師傅' },
    description: {
      en: 'Holds surgery from three in the morning. Diagnosis: needs more time. It’s always more time.',
      hans: '凌晨三点开诊。诊断：需要更多时间。每次都是需要更多时间。',
      hant: '凌晨三點開診。診斷：需要多點時間。每次都是需要多點時間。',
    },
  },
  miso: {
    name: { en: 'Professor Miso', hans: '味噌教授', hant: '麵豉教授' },
    role: { en: 'Ferments', hans: '发酵研究者', hant: '發酵研究員' },
    description: {
      en: 'Keeps forty-three jars and can introduce you to each of them by first name.',
      hans: '养着四十三只坛子，每一只都能叫出名字介绍给你。',
      hant: '養着四十三個埕，每一個都叫得出名字介紹給你。',
    },
  },
  mrTide: {
    name: { en: 'Old Mr. Tide', hans: '潮伯', hant: '潮伯' },
    role: { en: 'Fisherman, storyteller', hans: '渔夫、说书人', hant: '漁夫，講古佬' },
    description: {
      en: 'Sixty years on the water. The fish in his stories are getting bigger, which he puts down to conservation.',
      hans: '在海上六十年。他故事里的鱼越来越大，他说这是生态保育的功劳。',
      hant: '出海六十年。他故事裏的魚愈來愈大，他說是生態保育的功勞。',
    },
  },
  pandan: {
    name: { en: 'Grandma Pandan', hans: '班兰婆婆', hant: '班蘭婆婆' },
    role: { en: 'Pastry cook', hans: '糕点师', hant: '糕點師傅' },
    description: { en: 'Measures by looking at you.', hant: '望你一眼便知道要落多少糖。' },
  },
  teaPostman: {
    name: { en: 'The Tea Postman' },
    role: { en: 'Tea merchant' },
    description: {
      en: 'Delivers one leaf at a time, with a letter. Answers are expected.',
    },
  },
} as const satisfies Record<string, Talent>;

/**
 * Follows the table, so a new entry extends this union by itself, and removing one turns leftover
 * uses of its name into type errors. With a Record annotation on the table, keyof would give plain
 * string and any spelling would pass.
 */
export type TalentName = keyof typeof TALENTS;

/**
 * Lower-cases the key, so mrTide becomes talent-mrtide. Build references through this function,
 * because the key's own spelling would miss the document. Two keys that differ only in capitals
 * would get the same id.
 */
export const talentId = (name: TalentName) => `talent-${name.toLowerCase()}`;

/**
 * The explicit type argument makes website readable on every entry, though only two have one.
 * Object.entries types its keys as string, hence the cast back to TalentName. flatMap is needed
 * because translated yields a list for each entry.
 */
export const talents = (): CmsDocument[] =>
  Object.entries<Talent>(TALENTS).flatMap(([key, { name, role, description, website }]) => {
    // The picture name keeps the key's capitals, unlike the id: mrTide asks for face_mrTide. This
    // one result serves as the photo and as the only image of the set. Below, the website fields
    // are spread in only when the entry has a site; spreading false adds nothing, so other
    // documents lack those keys instead of holding undefined.
    const photo = picture(`face_${key}`);
    return translated('talent', talentId(key as TalentName), {
      name,
      role,
      subtitle: role,
      description,
      bio: description,
      photo,
      imageSet: keyed('image', [photo]),
      ...(website !== undefined && { website, socialMedia: { website } }),
    });
  });
