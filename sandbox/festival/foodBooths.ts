/*
 * Builds the CMS documents of the food booths, together with the catalogue they are made from. The
 * catalogue is a constant list, written with small helpers that give names, dishes and captions
 * one shape. foodBooths runs every entry through boothDocuments, which derives the document id,
 * the picture ids, the account and the map pin from the entry's key, number and menu. It then
 * appends hand-written documents for cases that the catalogue doesn't express: a booth of the
 * older edition, an inactive booth and a draft. The catalogue is only read here, so no state is
 * carried from one call to the next.
 */
import {
  draft,
  keyed,
  picture,
  to,
  toAll,
  translated,
  type CmsDocument,
  type PictureId,
  type Told,
} from './cms.ts';
import { EDITIONS } from './editions.ts';
import { atBooth } from './grounds.ts';

/** An item of a booth's menu. Items with a picture also have a caption. */
export interface Dish {
  /**
   * Neither the name nor the price reaches the CMS documents: boothDocuments takes only the
   * drawing and the caption from a dish. A change to either shows up only in code that reads
   * BOOTHS directly. The name may lack a language, as with the dishes of Star Anise Observatory,
   * which have no hans.
   */
  name: Told;
  /** The price in TAVO Tokens. */
  tokens: number;
  /**
   * The picture's id without its prefix: 'laksa' becomes dish_laksa in the booth's photos. The id
   * doesn't contain the booth's key, so a drawing has to be unique across all the menus, or two
   * dishes would show the same picture. A dish without a drawing is left out of the photos
   * altogether.
   */
  drawing?: string;
  /**
   * Becomes the description of the photo. The type lets a drawing stand without a caption, and the
   * description would then be undefined; using pride avoids that, because it requires both. A
   * caption without a drawing has no effect on the documents, since the dish is skipped.
   */
  caption?: Told;
}

/**
 * The key and the number have separate roles. The key names things: the document, the sign, the
 * menu pictures and the exceptions in accountOf and takesPoints. The number places the booth on
 * the map and, except for The Patient Pig, goes into its account. Giving a booth another number
 * therefore moves its pin and usually changes its account, while its document id and pictures stay
 * the same.
 */
export interface Booth {
  /**
   * Must be unique, in lower case with underscores. Only the document id swaps these for hyphens:
   * noodle_weather gives booth-noodle-weather, but sign_noodle_weather and menu_noodle_weather_en.
   * When a key is renamed, the pictures have to follow, and so do the literal keys compared in
   * accountOf and takesPoints, which the compiler can't check because this is a plain string.
   */
  key: string;
  /** The booth's number on the map. The Wandering Wok has none. */
  number?: string;
  /**
   * Its languages also decide which menu pictures the document refers to, because boothDocuments
   * passes the name to inEach as the model. Adding a translation here therefore calls for a menu
   * picture in that language too.
   */
  name: Told;
  /**
   * A booth can have several, and they are copied into the document in the order given here. The
   * list may be empty, as it is for The Wandering Wok, but it can't be left out. The closed set of
   * values turns a misspelt cuisine into a compile error.
   */
  cuisines: ('east_asian' | 'south_east_asian' | 'western' | 'drinks' | 'dessert')[];
  /**
   * Handed over as it is, not through prose as the legal texts are, so no markup is converted
   * here. A paragraph break is written as two newlines, as in the introduction of the first booth.
   */
  introduction: Told;
  /**
   * The order counts, because the photos keep it. Dishes with and without a picture can be mixed
   * freely; the latter simply leave no gap. An empty menu would be valid and would give an empty
   * list of photos.
   */
  menu: Dish[];
  /**
   * The property names are those of the CMS document, since boothDocuments spreads this object
   * straight into the fields. It is spread last, so a property added here with the name of another
   * field would replace that field. Spreading undefined adds nothing, so a booth without links
   * needs no special case.
   */
  links?: {
    /**
     * Copied verbatim, without being parsed or normalised. The values differ in form: Noodle
     * Weather's is in capitals and Smoke Signal Flatbread's has no scheme, so whatever reads the
     * document can't count on one uniform spelling.
     */
    websiteUrl?: string;
    facebookUrl?: string;
    instagramUrl?: string;
    redNoteUrl?: string;
  };
}

/**
 * Makes a text from positional arguments and leaves out the key of a language that isn't given.
 * Spreading false adds no property, so told('Comet Churros') is just an object with en, not one
 * with hans and hant set to undefined. To skip only Simplified Chinese, pass undefined in its
 * place, as Star Anise Observatory does: the third argument is still taken as hant. The order en,
 * hans, hant matters, because all three are strings and the compiler wouldn't notice a swap.
 */
const told = (en: string, hans?: string, hant?: string): Told => ({
  en,
  ...(hans !== undefined && { hans }),
  ...(hant !== undefined && { hant }),
});

/**
 * The price comes first so that the rest can be passed on to told unchanged; borrowing its
 * parameter types keeps the two in step. For example, dish(1, 'Orange sugar twists') gives tokens
 * 1 and a name with en only. The result has no drawing, so it yields no photo unless it is wrapped
 * in pride, which copies it and adds the picture and the caption.
 */
const dish = (tokens: number, ...name: Parameters<typeof told>): Dish => ({
  tokens,
  name: told(...name),
});

/** A special dish, with a picture and a caption. */
const pride = (drawing: string, caption: Told, line: Dish): Dish => ({ ...line, drawing, caption });

/**
 * The 24 numbered booths fill the lanes in LANES exactly: A1 to A6, B1 to B4, C1 to C5, D1 to D5
 * and E1 to E4. Nothing enforces this, so a new booth needs a free number and, if its lane is
 * full, a larger count there. The letter must be one of those lanes: boothSpot doesn't reject an
 * unknown one but gets row -1, which puts the pin above the first lane at y = 190 - 148 = 42. The
 * order of the entries is the order of the documents that foodBooths returns.
 */
export const BOOTHS: readonly Booth[] = [
  {
    key: 'plum_boat',
    number: 'A1',
    name: told('Aunt Plum’s Dumpling Boat', '梅姨饺子船', '梅姨餃子船'),
    cuisines: ['east_asian'],
    introduction: told(
      'Aunt Plum folds eleven dumplings a minute and has a story for each of them. She learned in a sampan kitchen no wider than a bed, so nothing here is ever more than an arm’s length from the pot.\n\nThe chilli oil has a name. Ask for Gerald.',
      '梅姨一分钟能包十一只饺子，每一只都有一个故事。她的手艺是在一条舢板的厨房里学来的，那厨房还没一张床宽，所以这里的一切离锅都不超过一臂之遥。\n\n辣油有名字，叫阿旺。点菜时记得叫它。',
      '梅姨一分鐘可以包十一隻餃子，每一隻都有一個故事。她的手藝是在舢舨廚房裏學回來的，那廚房還不及一張床闊，所以這裏的一切離鑊都不過一臂之遙。\n\n辣油有名字，叫阿旺。落單時記得叫它。',
    ),
    menu: [
      pride(
        'boiled_dumplings',
        told(
          'Eight to a plate. Nobody has ever left one.',
          '一盘八只，从来没有人剩下过。',
          '一碟八隻，從來沒有人吃剩。',
        ),
        dish(2, 'Pork and chive dumplings', '韭菜猪肉水饺', '韭菜豬肉餃子'),
      ),
      pride(
        'chilli_wontons',
        told(
          'Prawn wontons, introduced to Gerald.',
          '鲜虾云吞，遇上阿旺。',
          '鮮蝦雲吞，遇上阿旺。',
        ),
        dish(3, 'Prawn wontons in chilli oil', '红油鲜虾抄手', '紅油鮮蝦抄手'),
      ),
      dish(2, 'Pan-fried pork buns', '生煎包', '生煎包'),
      dish(1, 'Ginger broth', '姜汤', '薑湯'),
    ],
    links: {
      websiteUrl: 'https://plumboat.example',
      instagramUrl: 'https://instagram.example/plumboat',
      redNoteUrl: 'https://rednote.example/plumboat',
    },
  },
  {
    key: 'third_kettle',
    number: 'A2',
    name: told('Third Kettle Congee', '第三锅粥', '第三煲粥'),
    cuisines: ['east_asian'],
    introduction: told(
      'The first kettle is for the cooks and the second for the neighbours. The third is yours. It has been whispering on the stove since yesterday.',
      '第一锅留给厨师，第二锅留给街坊，第三锅是你的。它从昨天起就在炉子上轻声细语。',
      '第一煲留給廚師，第二煲留給街坊，第三煲是你的。它由昨日起便在爐上細細聲滾着。',
    ),
    menu: [
      pride(
        'century_congee',
        told(
          'Best between two and five in the morning.',
          '凌晨两点到五点之间最好喝。',
          '凌晨兩點至五點之間最好喝。',
        ),
        dish(2, 'Century egg and pork congee', '皮蛋瘦肉粥', '皮蛋瘦肉粥'),
      ),
      pride(
        'dough_sticks',
        told('Tear, dunk, repeat.', '撕开，蘸粥，再来一次。', '撕開，點粥，再來一次。'),
        dish(1, 'Golden dough sticks', '油条', '油炸鬼'),
      ),
      dish(3, 'Fish belly congee', '鱼腩粥', '魚腩粥'),
      dish(1, 'Soy-braised peanuts', '卤水花生', '滷水花生'),
    ],
  },
  {
    key: 'cloud_ladle',
    number: 'A3',
    name: told('Cloud & Ladle', '云与勺', '雲與勺'),
    cuisines: ['east_asian'],
    introduction: told(
      'Everything here is cooked by a cloud. Lift the lid, wait for your glasses to clear, and mind the soup inside.',
      '这里的一切都由一朵云煮熟。掀开盖子，等眼镜上的雾散去，再小心里面的汤汁。',
      '這裏的一切都由一朵雲煮熟。掀開蓋子，等眼鏡的霧氣散去，再小心裏面的湯汁。',
    ),
    menu: [
      pride(
        'soup_dumplings',
        told(
          'Bite a small hole. Drink. Then eat.',
          '先咬一个小口，喝汤，再吃。',
          '先咬一個小口，喝湯，再吃。',
        ),
        dish(3, 'Soup dumplings', '小笼包', '小籠包'),
      ),
      pride(
        'steamed_egg',
        told(
          'As still as the harbour at five.',
          '像清晨五点的海面一样平静。',
          '像清晨五點的海面一樣平靜。',
        ),
        dish(2, 'Steamed egg with clams', '花蛤蒸蛋', '蜆肉蒸水蛋'),
      ),
      dish(3, 'Lotus-leaf chicken rice', '荷叶糯米鸡', '荷葉糯米雞'),
    ],
    links: { instagramUrl: 'https://instagram.example/cloudandladle' },
  },
  {
    key: 'morning_crane',
    number: 'A4',
    name: told('Morning Crane Dim Sum', '晨鹤点心', '晨鶴點心'),
    cuisines: ['east_asian'],
    introduction: told(
      'Two sisters, one trolley with a squeaking wheel. You will hear breakfast before you see it.',
      '两姐妹，一辆轮子吱吱响的点心车。早餐总是先被听见，才被看见。',
      '兩姊妹，一架車轆吱吱作響的點心車。早餐總是先聽到，後看到。',
    ),
    menu: [
      pride(
        'siu_mai',
        told(
          'Four in a basket, gone in three minutes.',
          '一笼四粒，三分钟吃完。',
          '一籠四粒，三分鐘食完。',
        ),
        dish(2, 'Pork and prawn siu mai', '干蒸烧卖', '乾蒸燒賣'),
      ),
      pride(
        'pork_buns',
        told(
          'They split because they are happy.',
          '包子开口笑，是因为心情好。',
          '包子開口笑，是因為心情好。',
        ),
        dish(2, 'Barbecue pork buns', '叉烧包', '叉燒包'),
      ),
      dish(2, 'Rice rolls with prawns', '鲜虾肠粉', '鮮蝦腸粉'),
      dish(1, 'Turnip cake', '萝卜糕', '蘿蔔糕'),
    ],
  },
  {
    key: 'siu_mun',
    number: 'A5',
    name: told('小滿豆腐', '小满豆腐', '小滿豆腐'),
    cuisines: ['east_asian', 'dessert'],
    introduction: told(
      'Siu Mun has made tofu the same way every morning since her grandmother stopped correcting her. Soft with ginger syrup, or hot enough to make you ring the bell.',
      '自从外婆不再纠正她，小满每天早上都用同一个方法做豆腐。可以配姜糖水，软软的；也可以辣到让你敲钟求救。',
      '自從婆婆不再更正她，小滿每朝都用同一個方法做豆腐。可以配薑汁糖水，滑捋捋；也可以辣到要你敲鐘求救。',
    ),
    menu: [
      pride(
        'tofu_pudding',
        told('Warm, wobbling, gone.', '温热，颤动，没了。', '暖笠笠，震騰騰，轉眼便沒有了。'),
        dish(1, 'Tofu pudding with ginger syrup', '姜汁豆腐花', '薑汁豆腐花'),
      ),
      pride(
        'mapo_tofu',
        told('Ring the bell for more rice.', '敲钟就加饭。', '敲鐘便加飯。'),
        dish(3, 'Mapo tofu on rice', '麻婆豆腐饭', '麻婆豆腐飯'),
      ),
      dish(1, 'Cold soy milk', '冰豆浆', '凍豆漿'),
    ],
  },
  {
    key: 'noodle_weather',
    number: 'A6',
    name: told('Noodle Weather', '面面俱到', '麵麵俱到'),
    cuisines: ['east_asian'],
    introduction: told(
      'Outlook for tonight: strong beef broth from the north, scattered spring onion, noodles pulled to order. Bring a bib.',
      '今晚天气：北方有浓郁牛肉汤，局部地区有葱花，面条即叫即拉。请自备围兜。',
      '今晚天氣：北面有濃郁牛肉湯，局部地區有葱花，麵條即叫即拉。請自備圍裙。',
    ),
    menu: [
      pride(
        'beef_noodles',
        told(
          'Eight hours in the pot, eight minutes in the bowl.',
          '锅里八小时，碗里八分钟。',
          '煲裏八小時，碗裏八分鐘。',
        ),
        dish(3, 'Hand-pulled noodles in beef broth', '牛肉汤拉面', '牛肉湯手拉麵'),
      ),
      pride(
        'sesame_noodles',
        told(
          'For evenings above 28 degrees.',
          '适合二十八度以上的夜晚。',
          '適合二十八度以上的晚上。',
        ),
        dish(2, 'Cold sesame noodles', '麻酱凉面', '麻醬涼麵'),
      ),
      dish(1, 'Smashed cucumber', '拍黄瓜', '拍青瓜'),
    ],
    links: { websiteUrl: 'HTTPS://NOODLEWEATHER.EXAMPLE' },
  },
  {
    key: 'ember_oar',
    number: 'B1',
    name: told('Ember & Oar', '炭与桨', '炭與槳'),
    cuisines: ['east_asian', 'western'],
    introduction: told(
      'The boat ties up at four, the charcoal is ready at five. What lies between is nobody’s business but the cook’s.',
      '船四点靠岸，炭五点烧红。中间那一小时，只有厨师知道。',
      '船四點泊岸，炭五點燒紅。中間那一小時，只有廚師知道。',
    ),
    menu: [
      pride(
        'grilled_squid',
        told(
          'Scored, scorched, gone with a squeeze of lime.',
          '切花，炙烤，挤上青柠。',
          '界花，炭燒，擠上青檸。',
        ),
        dish(3, 'Whole squid over charcoal', '炭烤鱿鱼', '炭燒魷魚'),
      ),
      pride(
        'garlic_scallops',
        told(
          'Three shells, one very loud garlic.',
          '三只贝壳，一把大声的蒜。',
          '三隻貝殼，一把很大聲的蒜。',
        ),
        dish(3, 'Scallops with garlic and glass noodles', '蒜蓉粉丝蒸扇贝', '蒜蓉粉絲蒸扇貝'),
      ),
      dish(4, 'Fish of the day, no questions asked', '今日鲜鱼，不许多问', '是日鮮魚，不准多問'),
    ],
    links: { facebookUrl: 'https://facebook.example/emberandoar' },
  },
  {
    key: 'patient_pig',
    number: 'B2',
    name: told('The Patient Pig', '慢慢猪', '慢慢豬'),
    cuisines: ['east_asian', 'western'],
    introduction: told(
      'Nine hours over lychee wood. We start before you wake up, and we can’t be hurried.',
      '荔枝木慢烤九小时。你还没醒，我们已经生火；催也没有用。',
      '荔枝木慢燒九小時。你還未起床，我們已經生火；催也沒有用。',
    ),
    menu: [
      pride(
        'crackling_roll',
        told('You can hear people eat it.', '听得见别人在吃。', '聽得到別人在吃。'),
        dish(3, 'Crackling roll with pickled mustard', '脆皮烧肉包', '脆皮燒肉包'),
      ),
      pride(
        'roast_pork_rice',
        told(
          'With the sauce that nobody may write down.',
          '配那个谁都不许写下来的酱汁。',
          '配那個誰都不准寫下來的醬汁。',
        ),
        dish(3, 'Roast pork on rice', '烧肉饭', '燒肉飯'),
      ),
      dish(1, 'Pickled daikon', '腌萝卜', '醃蘿蔔'),
    ],
  },
  {
    key: 'seven_sparks',
    number: 'B3',
    name: told('7 Sparks Grill', '七点星火', '七點星火'),
    cuisines: ['east_asian'],
    introduction: told(
      'Seven skewers, seven spices, seven seats. If they’re taken, eat standing: it’s better for the digestion.',
      '七串，七种香料，七个座位。坐满了就站着吃，对消化更好。',
      '七串，七款香料，七個座位。坐滿了便站着吃，對消化更好。',
    ),
    menu: [
      pride(
        'skewers',
        told(
          'Cumin on one side, moonlight on the other.',
          '一面孜然，一面月光。',
          '一面孜然，一面月光。',
        ),
        dish(2, 'Lamb and cumin skewers', '孜然羊肉串', '孜然羊肉串'),
      ),
      pride(
        'miso_corn',
        told(
          'Butter, miso, smoke. In that order.',
          '黄油、味噌、烟火，按此顺序。',
          '牛油、麵豉、煙火，按此次序。',
        ),
        dish(1, 'Corn with miso butter', '味噌黄油玉米', '麵豉牛油粟米'),
      ),
      dish(2, 'King oyster mushroom skewers', '杏鲍菇串', '杏鮑菇串'),
    ],
  },
  {
    key: 'smoke_signal',
    number: 'B4',
    name: told('Smoke Signal Flatbread', '烽烟薄饼', '烽煙薄餅'),
    cuisines: ['western'],
    introduction: told(
      'One puff: nearly ready. Two puffs: ready. Three puffs: we’re sorry about the basil.',
      '冒一阵烟：快好了。冒两阵烟：好了。冒三阵烟：罗勒，对不起。',
      '一陣煙：差不多了。兩陣煙：得了。三陣煙：羅勒，對不起。',
    ),
    menu: [
      pride(
        'mushroom_flatbread',
        told('Ninety seconds in the fire.', '火里九十秒。', '火裏九十秒。'),
        dish(3, 'Mushroom and thyme flatbread', '蘑菇百里香薄饼', '蘑菇百里香薄餅'),
      ),
      pride(
        'tomato_flatbread',
        told(
          'Burnt on purpose, here and there.',
          '这里那里，故意烤焦一点。',
          '這裏那裏，刻意燒燶一點。',
        ),
        dish(3, 'Blistered tomato flatbread', '炙烤番茄薄饼', '火炙番茄薄餅'),
      ),
      dish(2, 'Smoked aubergine dip', '烟熏茄子酱', '煙燻茄子醬'),
    ],
    links: { websiteUrl: 'smokesignal.example' },
  },
  {
    key: 'laksa_lagoon',
    number: 'C1',
    name: told('Laksa Lagoon', '叻沙湾', '叻沙灣'),
    cuisines: ['south_east_asian'],
    introduction: told(
      'Orange, deep, and warm at all hours. Shirts have been lost here. We sell bibs, and we’re not sorry.',
      '橙色，很深，全天温暖。曾有衬衫在此牺牲。我们卖围兜，而且毫无歉意。',
      '橙色，很深，全日溫暖。曾有恤衫在此犧牲。我們有圍裙出售，而且毫無歉意。',
    ),
    menu: [
      pride(
        'laksa',
        told('Wade in.', '请下水。', '請落水。'),
        dish(3, 'Prawn laksa', '鲜虾叻沙', '鮮蝦叻沙'),
      ),
      pride(
        'otak',
        told(
          'Fish, coconut and patience, in a leaf.',
          '鱼、椰子和耐心，包在叶子里。',
          '魚、椰子和耐性，包在葉子裏。',
        ),
        dish(2, 'Grilled fish in banana leaf', '蕉叶烤鱼饼', '蕉葉燒魚餅'),
      ),
      dish(1, 'Tofu puffs for the soup', '加豆卜', '加豆卜'),
    ],
  },
  {
    key: 'grandma_pandan',
    number: 'C2',
    name: told('Grandma Pandan', '班兰婆婆', '班蘭婆婆'),
    cuisines: ['south_east_asian', 'dessert'],
    introduction: told(
      'Everything is green and everything is sweet. She will ask whether you’ve eaten. There is only one right answer.',
      '什么都是绿的，什么都是甜的。她会问你吃饱了没有，正确答案只有一个。',
      '甚麼都是綠色的，甚麼都是甜的。她會問你吃飽了沒有，正確答案只有一個。',
    ),
    menu: [
      pride(
        'kaya_toast',
        told(
          'Two slices, one slab of cold butter.',
          '两片吐司，一块冰黄油。',
          '兩片多士，一塊凍牛油。',
        ),
        dish(2, 'Kaya toast with a soft egg', '咖椰吐司配溏心蛋', '咖央多士配溏心蛋'),
      ),
      pride(
        'pandan_cake',
        told('Taller than it has any right to be.', '高得不合常理。', '高得不合常理。'),
        dish(2, 'Pandan chiffon cake', '班兰戚风蛋糕', '班蘭戚風蛋糕'),
      ),
      dish(1, 'Coconut jelly', '椰子冻', '椰子凍'),
    ],
    links: { redNoteUrl: 'https://rednote.example/grandmapandan' },
  },
  {
    key: 'papaya_radio',
    number: 'C3',
    name: told('Green Papaya Radio', '青木瓜电台', '青木瓜電台'),
    cuisines: ['south_east_asian'],
    introduction: told(
      'The mortar keeps the beat; the radio does the rest. Say how many chillies. Be honest.',
      '石臼打拍子，其余交给收音机。说清楚要几只辣椒，别逞强。',
      '石舂打拍子，其餘交給收音機。講明要幾多隻辣椒，不要逞強。',
    ),
    menu: [
      pride(
        'papaya_salad',
        told(
          'One chilli: a tune. Five: an opera.',
          '一只辣椒是小调，五只是歌剧。',
          '一隻辣椒是小調，五隻是歌劇。',
        ),
        dish(2, 'Green papaya salad', '青木瓜沙拉', '青木瓜沙律'),
      ),
      pride(
        'sticky_rice_chicken',
        told(
          'Eat with your fingers; the station approves.',
          '用手吃，电台批准了。',
          '用手吃，電台批准了。',
        ),
        dish(3, 'Grilled chicken and sticky rice', '烤鸡配糯米饭', '燒雞配糯米飯'),
      ),
      dish(1, 'Iced lime cordial', '冰青柠水', '凍青檸水'),
    ],
  },
  {
    key: 'banana_post',
    number: 'C4',
    name: told('Banana Leaf Post Office', '蕉叶邮局', '蕉葉郵局'),
    cuisines: ['south_east_asian'],
    introduction: told(
      'Every parcel is folded, tied and stamped with a grill. No returns have been received to date.',
      '每件包裹都会折好、扎好，再用烤架盖上邮戳。至今未收到任何退件。',
      '每件包裹都會摺好、紮好，再用燒烤架蓋上郵戳。至今未收過任何退件。',
    ),
    menu: [
      pride(
        'rendang',
        told(
          'Posted yesterday, delivered tonight.',
          '昨天寄出，今晚送达。',
          '昨日寄出，今晚送抵。',
        ),
        dish(3, 'Beef rendang with rice', '仁当牛肉饭', '巴東牛肉飯'),
      ),
      pride(
        'leaf_parcel',
        told('Handle with appetite.', '小心轻放，大口吃掉。', '小心輕放，大啖食掉。'),
        dish(2, 'Coconut rice parcel', '椰浆饭包裹', '椰漿飯包裹'),
      ),
      dish(1, 'Prawn crackers by airmail', '航空虾片', '空郵蝦片'),
    ],
  },
  {
    // This booth has no translation into Simplified Chinese.
    key: 'star_anise',
    number: 'C5',
    name: told('Star Anise Observatory', undefined, '八角天文台'),
    cuisines: ['south_east_asian'],
    introduction: told(
      'On clear nights you can see all eight points of the star in your bowl. On cloudy nights, stir.',
      undefined,
      '天朗氣清的晚上，可以在碗裏看到八角的每一隻角。多雲的晚上，攪一攪。',
    ),
    menu: [
      pride(
        'pho',
        told('Herbs to the east, lime to the west.', undefined, '東面香草，西面青檸。'),
        dish(3, 'Rare beef noodle soup', undefined, '生牛肉湯粉'),
      ),
      pride(
        'summer_rolls',
        told(
          'A salad that has learned to hold itself together.',
          undefined,
          '學會了自我管理的沙律。',
        ),
        dish(2, 'Summer rolls', undefined, '米紙卷'),
      ),
      dish(1, 'Drip coffee with condensed milk', undefined, '滴漏煉奶咖啡'),
    ],
  },
  {
    key: 'waffle_works',
    number: 'D1',
    name: told('Bubble Waffle Works', '鸡蛋仔工厂', '雞蛋仔工場'),
    cuisines: ['dessert', 'east_asian'],
    introduction: told(
      'Thirty bubbles a minute, inspected by hand, nose and small children.',
      '每分钟三十颗泡泡，由人手、鼻子和小朋友逐一检验。',
      '每分鐘三十粒，由人手、鼻子和小朋友逐一檢驗。',
    ),
    menu: [
      pride(
        'egg_waffle',
        told(
          'Tear off a bubble. Then be generous.',
          '先撕一颗，再学会分享。',
          '先撕一粒，再學會分享。',
        ),
        dish(1, 'Bubble waffle, plain', '原味鸡蛋仔', '原味雞蛋仔'),
      ),
      pride(
        'waffle_cone',
        told('The night shift’s favourite.', '夜班同事的最爱。', '夜更同事的最愛。'),
        dish(2, 'Waffle cone with black tea ice cream', '鸡蛋仔配红茶冰淇淋', '雞蛋仔配紅茶雪糕'),
      ),
      dish(2, 'Waffle with spring onion and cheese', '葱花芝士鸡蛋仔', '葱花芝士雞蛋仔'),
    ],
    links: { instagramUrl: 'https://instagram.example/bubblewaffleworks' },
  },
  {
    key: 'half_moon',
    number: 'D2',
    name: told('Half Moon Bakery', '半月饼店', '半月餅店'),
    cuisines: ['dessert', 'east_asian'],
    introduction: told(
      'The oven door opens at three in the morning. So do the neighbours’ windows.',
      '凌晨三点，烤箱门打开，邻居的窗户也打开。',
      '凌晨三點，焗爐門打開，鄰居的窗也打開。',
    ),
    menu: [
      pride(
        'egg_tarts',
        told(
          'Wait a minute. No, a whole minute.',
          '等一分钟。不，是完整的一分钟。',
          '等一分鐘。不，是足足一分鐘。',
        ),
        dish(1, 'Egg tarts, a pair', '蛋挞两只', '蛋撻一對'),
      ),
      pride(
        'pineapple_bun',
        told(
          'No pineapple. Plenty of butter.',
          '没有菠萝，但有很多黄油。',
          '沒有菠蘿，但有很多牛油。',
        ),
        dish(1, 'Pineapple bun with cold butter', '冰火菠萝油', '冰火菠蘿油'),
      ),
      dish(1, 'Coconut twist', '椰丝卷', '雞尾包'),
    ],
  },
  {
    key: 'snowmelt',
    number: 'D3',
    name: told('Snowmelt Ices', '融雪冰室', '融雪冰室'),
    cuisines: ['dessert'],
    introduction: told(
      'It hasn’t snowed on the pier in living memory. We do what we can, one bowl at a time.',
      '码头上从来没有人见过下雪。我们尽力而为，一碗一碗地下。',
      '碼頭上從來沒有人見過落雪。我們盡力而為，一碗一碗地落。',
    ),
    menu: [
      pride(
        'mango_ice',
        told(
          'A mountain for two, or for one with plans.',
          '两个人的山，或者一个有志向的人。',
          '兩個人的山，或者一個有志向的人。',
        ),
        dish(3, 'Shaved ice with mango', '芒果刨冰', '芒果刨冰'),
      ),
      pride(
        'red_bean_ice',
        told('The one your parents mean.', '爸妈说的就是这一杯。', '爸媽說的便是這一杯。'),
        dish(2, 'Red bean ice', '红豆冰', '紅豆冰'),
      ),
      dish(2, 'Lychee granita', '荔枝沙冰', '荔枝沙冰'),
    ],
  },
  {
    key: 'sesame_engine',
    number: 'D4',
    name: told('The Sesame Engine', '芝麻引擎', '芝麻引擎'),
    cuisines: ['dessert', 'east_asian'],
    introduction: told(
      'A stone mill, a retired ferry motor, and the blackest, smoothest soup on the quay.',
      '一座石磨，一台退休的渡轮马达，磨出码头上最黑、最滑的糖水。',
      '一座石磨，一部退休的渡輪摩打，磨出碼頭上最黑、最滑的糖水。',
    ),
    menu: [
      pride(
        'sesame_soup',
        told('Smile carefully afterwards.', '喝完要小心微笑。', '喝完要小心微笑。'),
        dish(1, 'Black sesame soup', '黑芝麻糊', '芝麻糊'),
      ),
      pride(
        'glutinous_balls',
        told(
          'They float when they’re ready. So will you.',
          '熟了会浮起来，你也会。',
          '熟了便會浮起，你也會。',
        ),
        dish(2, 'Glutinous rice balls in ginger', '姜汁汤圆', '薑汁湯圓'),
      ),
      dish(1, 'Walnut soup', '核桃露', '合桃露'),
    ],
  },
  {
    key: 'comet_churros',
    number: 'D5',
    name: told('Comet Churros'),
    cuisines: ['dessert', 'western'],
    introduction: told('Long tail, sugar trail, seen from the pier every fourteen minutes.'),
    menu: [
      pride(
        'churros',
        told('Chocolate below, stars above.'),
        dish(2, 'Churros with dark chocolate'),
      ),
      dish(1, 'Orange sugar twists'),
      dish(2, 'Hot chocolate, thick as harbour fog'),
    ],
  },
  {
    key: 'lemon_ferry',
    number: 'E1',
    name: told('Lemon Ferry', '柠檬小轮', '檸檬小輪'),
    cuisines: ['drinks'],
    introduction: told(
      'Fourteen stabs with a long spoon: that is the timetable. Departures every two minutes.',
      '长勺戳十四下，这就是时刻表。每两分钟开出一班。',
      '長匙篤十四下，這便是班次表。每兩分鐘開出一班。',
    ),
    menu: [
      pride(
        'lemon_tea',
        told('Five slices of lemon, no mercy.', '五片柠檬，毫不留情。', '五片檸檬，絕不留情。'),
        dish(1, 'Iced lemon tea', '冻柠茶', '凍檸茶'),
      ),
      dish(1, 'Salted kumquat soda', '咸金桔苏打', '鹹柑桔梳打'),
      dish(1, 'Hot lemon and honey', '热柠蜜', '熱檸蜜'),
    ],
  },
  {
    key: 'ten_pulls',
    number: 'E2',
    name: told('Ten Pulls Milk Tea', '十冲奶茶', '十撞奶茶'),
    cuisines: ['drinks', 'east_asian'],
    introduction: told(
      'Poured from high to low ten times, by a man who has never spilled a drop and never will, if you stop talking to him.',
      '从高处往低处冲十次。师傅从未洒出一滴，以后也不会，只要你别跟他说话。',
      '由高處向低處撞十次。師傅從未漏出一滴，以後也不會，只要你不跟他說話。',
    ),
    menu: [
      pride(
        'milk_tea',
        told('Strong enough to hold up the cup.', '浓得能把杯子撑住。', '濃到可以撐起隻杯。'),
        dish(1, 'Milk tea, hot or iced', '奶茶（热 / 冰）', '奶茶（熱 / 凍）'),
      ),
      dish(1, 'Coffee and tea, married', '鸳鸯', '鴛鴦'),
      dish(2, 'French toast with peanut butter', '西多士', '西多士'),
    ],
  },
  {
    key: 'salt_customs',
    number: 'E3',
    name: told('Salt Customs Coffee', '海盐咖啡关', '海鹽咖啡關'),
    cuisines: ['drinks', 'western'],
    introduction: told(
      'Anything to declare? Only that we roast on the pier and finish every cup with a pinch of the bay.',
      '有什么要申报吗？只有一件：我们在码头烘豆，每杯最后都撒一撮海湾的盐。',
      '有甚麼要申報？只有一件：我們在碼頭烘豆，每杯最後都撒一撮海灣的鹽。',
    ),
    menu: [
      pride(
        'salt_coffee',
        told('Sip through the cloud.', '隔着云喝。', '隔着雲喝。'),
        dish(2, 'Sea-salt cream coffee', '海盐奶盖咖啡', '海鹽奶蓋咖啡'),
      ),
      dish(2, 'Espresso and tonic', '浓缩汤力', '特濃湯力'),
      dish(1, 'Night-shift filter', '夜班手冲', '夜更手沖'),
    ],
    links: {
      websiteUrl: 'https://saltcustoms.example',
      facebookUrl: 'https://facebook.example/saltcustoms',
      instagramUrl: 'https://instagram.example/saltcustoms',
      redNoteUrl: 'https://rednote.example/saltcustoms',
    },
  },
  {
    key: 'plum_rain',
    number: 'E4',
    name: told('Plum Rain Bar', '梅雨吧', '梅雨吧'),
    cuisines: ['drinks'],
    introduction: told(
      'No spirits, high spirits. Everything is pickled, smoked, steeped or shaken, and you’ll remember all of it.',
      '没有酒精，只有好心情。腌的、熏的、泡的、摇的，明天你全都记得。',
      '沒有酒精，只有好心情。醃的、燻的、浸的、搖的，明日你全部記得。',
    ),
    menu: [
      pride(
        'plum_soda',
        told('Listen to it.', '听它说话。', '聽它說話。'),
        dish(1, 'Salted plum soda', '话梅苏打', '話梅梳打'),
      ),
      dish(
        2,
        'Smoked pear highball, no alcohol',
        '烟熏梨气泡饮（无酒精）',
        '煙燻啤梨梳打（無酒精）',
      ),
      dish(2, 'Basil and green mango cooler', '罗勒青芒冰饮', '羅勒青芒凍飲'),
    ],
  },
  {
    // This booth moves around, and belongs to no edition.
    key: 'wandering_wok',
    name: told('The Wandering Wok', '流浪铁锅', '流浪鑊'),
    cuisines: [],
    introduction: told(
      'A tricycle, a flame and a bell. You can’t find it. It finds you, usually when you’ve just sat down.',
      '一辆三轮车，一团火，一个铃铛。你找不到它，它会来找你，通常在你刚坐下的时候。',
      '一架三輪車，一團火，一個鈴。你找不到它，它會來找你，通常在你剛剛坐下的時候。',
    ),
    menu: [
      pride(
        'fried_rice',
        told(
          'Last seen near the Lantern Steps.',
          '最后一次出现在灯笼阶附近。',
          '最後一次在燈籠級附近出現。',
        ),
        dish(2, 'Egg fried rice', '蛋炒饭', '蛋炒飯'),
      ),
      dish(3, 'Whatever is left, with noodles', '剩什么炒什么面', '剩甚麼炒甚麼麵'),
    ],
  },
];

/** The booth's account in the back end. Two booths of the same family share one. */
export const accountOf = ({ key, number = 'W1' }: Booth) =>
  `001SGNT0000000${key === 'patient_pig' ? 'B1' : number}AA`;

/** Two booths don't accept points. */
export const takesPoints = ({ key }: Booth) => key !== 'comet_churros' && key !== 'star_anise';

/**
 * Makes one picture for each language that the model text has, in an object with the same keys as
 * a Told. Only the presence of hans and hant in the model matters, not their wording; en is always
 * made. For Star Anise Observatory the results are menu_star_anise_en and menu_star_anise_hant,
 * and for Comet Churros only menu_comet_churros_en. Without these checks the document would refer
 * to menus in languages that the booth isn't translated into.
 */
const inEach = (make: (language: string) => PictureId, like: Told) => ({
  en: picture(make('en')),
  ...(like.hans !== undefined && { hans: picture(make('hans')) }),
  ...(like.hant !== undefined && { hant: picture(make('hant')) }),
});

/** The id of the booth's English document in the CMS. */
export const boothId = ({ key }: Booth) => `booth-${key.replaceAll('_', '-')}`;

/**
 * Turns one entry into its documents. For plum_boat the id is booth-plum-boat, the logo
 * sign_plum_boat and the account 001SGNT0000000A1AA. Booth A1 has its centre at 165, 190 on the
 * map, which atBooth scales to a pin at 110, 131. Two of its four dishes have a drawing, so there
 * are two photos; flatMap drops the others by returning an empty list for them. Logo, edition and
 * location depend on the number together, so The Wandering Wok gets none of them. The W1 that
 * accountOf assumes for it never becomes a location.
 */
const boothDocuments = (booth: Booth): CmsDocument[] =>
  translated('brand', boothId(booth), {
    name: booth.name,
    introduction: booth.introduction,
    // The Wandering Wok has no sign of its own, so the app shows the pillar's picture.
    ...(booth.number !== undefined && {
      logo: picture(`sign_${booth.key}`),
      parentEvent: to(EDITIONS.active),
      location: atBooth(booth.number),
    }),
    foodMenuImage: inEach((language) => `menu_${booth.key}_${language}`, booth.name),
    photos: keyed(
      'photo',
      booth.menu.flatMap(({ drawing, caption }) =>
        drawing === undefined ? [] : [{ image: picture(`dish_${drawing}`), description: caption }],
      ),
    ),
    cuisines: booth.cuisines,
    isExhibitor: takesPoints(booth),
    sfAccountId: accountOf(booth),
    contentPillars: toAll('pillar-food'),
    ...booth.links,
  });

/**
 * Returns the catalogue's documents first, then the special cases. The ids of the special cases
 * are written by hand and must be kept in line with boothId: the suffix in
 * booth-plum-boat-first-salt keeps last year's booth apart from booth-plum-boat, whereas the draft
 * deliberately has the id that boothId gives for lemon_ferry. Both Plum Boat documents share the
 * account ending in A1AA although the older one stands at A3, so an account alone doesn't identify
 * an edition's booth. The draft's name is a plain string, not a text by language, because draft
 * takes a single document's fields.
 */
export const foodBooths = (): CmsDocument[] => [
  ...BOOTHS.flatMap(boothDocuments),

  // This booth was at last year's festival too, with another number.
  ...translated('brand', 'booth-plum-boat-first-salt', {
    name: { en: 'Aunt Plum’s Dumpling Boat', hans: '梅姨饺子船', hant: '梅姨餃子船' },
    introduction: { en: 'The first boat to tie up.' },
    logo: picture('sign_plum_boat'),
    cuisines: ['east_asian'],
    isExhibitor: true,
    sfAccountId: '001SGNT0000000A1AA',
    parentEvent: to(EDITIONS.older),
    location: atBooth('A3'),
    contentPillars: toAll('pillar-food-first-salt'),
  }),
  ...translated('brand', 'booth-fog-and-fennel', {
    name: { en: 'Fog & Fennel' },
    introduction: { en: 'Sunk by a permit. Back next year.' },
    cuisines: ['western'],
    isExhibitor: true,
    sfAccountId: '001SGNT0000000X1AA',
    isActive: false,
    parentEvent: to(EDITIONS.active),
    contentPillars: toAll('pillar-food'),
  }),
  // This draft has the same account as the published booth, so a query that included drafts would
  // find both.
  draft('brand', 'booth-lemon-ferry', {
    name: 'Lemon Ferry (new sign?)',
    isExhibitor: true,
    sfAccountId: '001SGNT0000000E1AA',
    parentEvent: to(EDITIONS.active),
    location: atBooth('E1'),
  }),
];
