/*
 * Turns a list of topics into FAQ categories and questions for the active edition, then adds a
 * fixed set of documents for testing what stays hidden. For each topic `faq` writes the category
 * first and its questions after it, and ties them together through the id from `topicId`. Ids and
 * sort orders are derived from the topic's name and the positions in the lists, so reordering the
 * data changes the documents. Nothing here depends on a date, so `faq` takes no calendar.
 */
import { draft, to, translated, type CmsDocument, type Told } from './cms.ts';
import { EDITIONS } from './editions.ts';
import { prose } from './prose.ts';

/**
 * The short form in which topics are written down, not the shape of a CMS document. `faq` adds
 * what is the same for each of them, such as `isActive` and the link to the active edition. There
 * is no field for the order, because the place in `TOPICS` supplies it: `tokens` has index 2 and
 * so gets `sortOrder` 3.
 */
interface Topic {
  /**
   * Ends up in three places: the category's document id, its `value`, and the ids of its
   * questions. `tickets` gives `faq-category-tickets`, `tickets`, and `faq-tickets-1` to
   * `faq-tickets-4`. It must be unique, also among the hidden categories `first-salt`, `house`,
   * `karaoke` and `weather`, or two categories would share an id. The draft question about the
   * moon names `eating` by hand and has to follow if that topic is renamed.
   */
  id: string;
  /**
   * Written twice into the category: whole, as `title`, and again as the separate fields
   * `titleZhHans` and `titleZhHant`. A topic without one of the Chinese texts would leave the
   * matching field undefined. The hidden categories don't set the two separate fields, so code
   * that reads those must cope without them.
   */
  title: Told;
  /**
   * The position gives both the sort order and the document id, counted from 1: the question about
   * giving a ticket to a friend is third, hence `faq-tickets-3`. Inserting one before it moves it
   * to `faq-tickets-4`, so add at the end where ids should stay the same. Only the answer goes
   * through `prose`; Markdown in a question would stay plain characters. An empty list gives a
   * category without questions.
   */
  questions: { question: Told; answer: Told }[];
}

/**
 * Longer answers start at the left margin, since indentation would become part of the Markdown.
 * Between them the answers use lists, emphasis, struck-out text, a quotation, a mail link and a
 * `screen:` link, whose target `termsTicketing` is also a footer target in `editions.ts`. Cutting
 * an answer can remove the sample's only case of one of these. The question about the dog has no
 * `hans` text and the one about Gerald has English only. The ferry times and the walk from the
 * station also appear in the pier's directions and should agree with them.
 */
const TOPICS: readonly Topic[] = [
  {
    id: 'getting-here',
    title: { en: 'Getting here', hans: '如何前往', hant: '如何前往' },
    questions: [
      {
        question: {
          en: 'How do I get to Egret Pier?',
          hans: '怎么去白鹭码头？',
          hant: '怎樣前往白鷺碼頭？',
        },
        answer: {
          en: `
Three ways, in order of romance:

1. **By ferry.** The night boats land at the end of the quay every half hour.
2. **On foot.** Ten minutes from East Reach Station, exit C. Follow the lanterns.
3. **By bus.** Any bus to *East Reach Market*; then follow your nose.
`,
          hans: `
三种方式，按浪漫程度排列：

1. **渡轮。**夜间渡轮每半小时停靠码头尽头一次。
2. **步行。**从东湾站 C 出口走十分钟，跟着灯笼走。
3. **巴士。**坐到*东湾街市*，然后跟着鼻子走。
`,
          hant: `
三種方法，按浪漫程度排列：

1. **小輪。**夜航小輪每半小時停泊碼頭盡頭一次。
2. **步行。**由東灣站 C 出口走十分鐘，跟着燈籠走。
3. **巴士。**坐到*東灣街市*，然後跟着鼻子走。
`,
        },
      },
      {
        question: {
          en: 'Is the pier step-free?',
          hans: '码头有无障碍通道吗？',
          hant: '碼頭有無障礙通道嗎？',
        },
        answer: {
          en: 'Yes, all of it, the Front Deck included. Wheelchairs can be borrowed at the **Token Desk**, and the **Quiet Room** is open day and night.',
          hans: '有，全场都有，前甲板也不例外。**代币服务台**可借用轮椅，**静音室**日夜开放。',
          hant: '有，全場都有，前甲板亦不例外。**代幣服務站**可借用輪椅，**靜音室**日夜開放。',
        },
      },
      {
        question: { en: 'What if it rains?', hans: '下雨怎么办？', hant: '下雨怎麼辦？' },
        answer: {
          en: `
We carry on; the sheds have roofs and the soup is hot.

If a typhoon signal No. 8 or a black rainstorm warning goes up, the pier closes and your day moves to the next dry one. The app will tell you first.
`,
          hans: `
照常进行：仓库有屋顶，汤是热的。

如悬挂八号台风信号或发出黑色暴雨警告，码头会关闭，入场日顺延至下一个晴天。应用会第一时间通知你。
`,
          hant: `
照常舉行：貨倉有瓦遮頭，湯是熱的。

如懸掛八號風球或發出黑色暴雨警告，碼頭會關閉，入場日順延至下一個好天日。應用程式會第一時間通知你。
`,
        },
      },
    ],
  },
  {
    id: 'tickets',
    title: { en: 'Tickets', hans: '门票', hant: '門票' },
    questions: [
      {
        question: {
          en: 'Can I leave and come back?',
          hans: '可以中途离场再回来吗？',
          hant: '可以中途離場再回來嗎？',
        },
        answer: {
          en: 'As often as you like, at any hour. Your wristband opens the gate until your ticket ends.',
          hans: '随时都可以，次数不限。门票到期前，手环都能开门。',
          hant: '隨時都可以，次數不限。門票到期前，手帶都能開閘。',
        },
      },
      {
        question: {
          en: 'Does my QR code work without a signal?',
          hans: '没有网络时二维码能用吗？',
          hant: '沒有網絡時二維碼用得到嗎？',
        },
        answer: {
          en: 'Yes. Open the app once while you still have a connection, on the ferry for instance. After that the code keeps changing by itself, even in the middle of the crowd.',
          hans: '能。趁还有网络时打开一次应用，比如在渡轮上。之后即使在人群中央，二维码也会自行更新。',
          hant: '用得到。趁還有網絡時開啟一次應用程式，例如在小輪上。之後即使身處人群中央，二維碼也會自行更新。',
        },
      },
      {
        question: {
          en: 'How do I give a ticket to a friend?',
          hans: '怎样把门票送给朋友？',
          hant: '怎樣把門票送給朋友？',
        },
        answer: {
          en: `
- Open the ticket in your wallet and choose **Transfer**.
- Type your friend’s e-mail address. ~~A pigeon~~ A link is on its way.
- Until it is claimed you can take it back.

Once *you* have claimed a ticket, it is yours for good. See the [ticketing terms](screen:termsTicketing).
`,
          hans: `
- 在钱包里打开门票，选择**转让**。
- 输入朋友的电子邮箱。~~信鸽~~链接马上出发。
- 在对方领取之前，你可以收回。

一旦*你*领取了门票，它就永远属于你。请看[票务条款](screen:termsTicketing)。
`,
          hant: `
- 在錢包內開啟門票，選擇**轉讓**。
- 輸入朋友的電郵地址。~~信鴿~~連結馬上出發。
- 在對方領取之前，你可以收回。

一旦*你*領取了門票，它便永遠屬於你。請看[票務條款](screen:termsTicketing)。
`,
        },
      },
      {
        question: {
          en: 'Do children need a ticket?',
          hans: '小朋友需要门票吗？',
          hant: '小朋友需要門票嗎？',
        },
        answer: {
          en: 'Under-12s come in free with a grown-up. Very small people and their prams can use the side gate.',
          hans: '十二岁以下儿童可随同成人免费入场。婴儿车可使用侧门。',
          hant: '十二歲以下小朋友可隨同成人免費入場。嬰兒車可使用側閘。',
        },
      },
    ],
  },
  {
    id: 'tokens',
    title: { en: 'TAVO Tokens', hans: 'TAVO Tokens', hant: 'TAVO Tokens' },
    questions: [
      {
        question: {
          en: 'How do I pay at a booth?',
          hans: '怎样在摊位付款？',
          hant: '怎樣在攤位付款？',
        },
        answer: {
          en: `
1. Order first, at the counter.
2. Scan the booth’s QR code in the app.
3. Enter the tokens and show the green screen to the cook.

One token is worth HK$20. Two booths, *Comet Churros* and *Star Anise Observatory*, still prefer cash.
`,
          hans: `
1. 先在柜台点单。
2. 用应用扫描摊位的二维码。
3. 输入代币数目，把绿色画面给厨师看。

1 个代币等于 20 港元。*Comet Churros* 和 *Star Anise Observatory* 两个摊位仍然偏爱现金。
`,
          hant: `
1. 先在櫃枱落單。
2. 用應用程式掃描攤位的二維碼。
3. 輸入代幣數目，把綠色畫面給廚師看。

1 個代幣等於 20 港元。*Comet Churros* 和*八角天文台*兩個攤位仍然偏好現金。
`,
        },
      },
      {
        question: {
          en: 'What happens to the tokens I don’t spend?',
          hans: '没花完的代币会怎样？',
          hant: '用剩的代幣會怎樣？',
        },
        answer: {
          en: 'They go to a charity after the last ferry. You choose which one, on the Home page. They can’t be changed back into money.',
          hans: '末班渡轮之后，它们会捐给慈善机构，由你在首页选择。代币不能换回现金。',
          hant: '尾班船過後，它們會捐給慈善機構，由你在主頁選擇。代幣不能換回現金。',
        },
      },
      {
        question: {
          en: 'Can I share my tokens?',
          hans: '可以和别人共用代币吗？',
          hant: '可以與別人共用代幣嗎？',
        },
        answer: {
          en: 'Share the dumplings instead. A card stays with the account that bought it.',
          hans: '不如分享饺子吧。代币卡只属于购买它的账户。',
          hant: '不如分享餃子吧。代幣卡只屬於購買它的帳戶。',
        },
      },
    ],
  },
  {
    id: 'eating',
    title: { en: 'Eating and drinking', hans: '吃喝', hant: '飲食' },
    questions: [
      {
        question: {
          en: 'I can’t eat everything. Will I find something?',
          hans: '我有忌口，能找到吃的吗？',
          hant: '我有戒口，找得到吃的嗎？',
        },
        answer: {
          en: `
Plenty. Every booth lists what is in its food, and every cook will tell you more than you asked for.

> If in doubt, ask twice. If still in doubt, have the corn.

Questions about allergies: [ahoy@saltgrove.example](mailto:ahoy@saltgrove.example)
`,
          hans: `
多得很。每个摊位都列明食材，每位厨师都会说得比你问的还多。

> 不确定就问两次。还不确定，就吃玉米。

过敏查询：[ahoy@saltgrove.example](mailto:ahoy@saltgrove.example)
`,
          hant: `
多的是。每個攤位都列明食材，每位廚師都會說得比你問的更多。

> 不肯定便問兩次。還是不肯定，便吃粟米。

過敏查詢：[ahoy@saltgrove.example](mailto:ahoy@saltgrove.example)
`,
        },
      },
      {
        question: {
          en: 'Is there really food at four in the morning?',
          hans: '凌晨四点真的有东西吃吗？',
          hant: '清晨四點真的有東西吃嗎？',
        },
        answer: {
          en: 'That is when it’s best. Not all booths are up at once, but never fewer than nine.',
          hans: '那是最好吃的时候。不是所有摊位都醒着，但从不少于九个。',
          hant: '那是最好吃的時候。不是所有攤位都醒着，但從不少於九個。',
        },
      },
      {
        question: { en: 'May I bring my dog?', hant: '可以帶狗入場嗎？' },
        answer: {
          en: 'On the quay, on a lead, and not between the dog and the skewers.',
          hant: '可以上碼頭，要拖繩，而且不要站在狗和串燒之間。',
        },
      },
      {
        question: { en: 'Who is Gerald?' },
        answer: { en: 'Ask Aunt Plum. Bring water.' },
      },
    ],
  },
];

/**
 * Used both to create a category and to link a question to it, so the two sides can't drift apart:
 * `eating` becomes `faq-category-eating` in either place. The hidden documents below use it too.
 * The moon question belongs to the visible `eating` category and the active edition, so being a
 * draft is all that sets it apart. The categories `first-salt` and `house` have `sortOrder` 1, the
 * same as `getting-here`, and would turn up beside the first topic if they were not filtered out.
 */
const topicId = (id: string) => `faq-category-${id}`;

/** The questions, by topic and in their order. */
export const faq = (): CmsDocument[] => [
  ...TOPICS.flatMap(({ id, title, questions }, topic) => [
    ...translated('faqCategory', topicId(id), {
      title,
      value: id,
      titleZhHans: title.hans,
      titleZhHant: title.hant,
      sortOrder: topic + 1,
      isActive: true,
      parentEvent: to(EDITIONS.active),
    }),
    ...questions.flatMap(({ question, answer }, index) =>
      translated('faq', `faq-${id}-${index + 1}`, {
        question,
        answer: prose(answer),
        category: to(topicId(id)),
        sortOrder: index + 1,
        isActive: true,
        parentEvent: to(EDITIONS.active),
      }),
    ),
  ]),

  // The app must hide all of these: another edition's, those without an edition, inactive ones and
  // drafts.
  ...translated('faqCategory', topicId('first-salt'), {
    title: { en: 'About First Salt' },
    value: 'first-salt',
    sortOrder: 1,
    isActive: true,
    parentEvent: to(EDITIONS.older),
  }),
  ...translated('faqCategory', topicId('house'), {
    title: { en: 'About the house', hans: '关于本店', hant: '關於本店' },
    value: 'house',
    sortOrder: 1,
    isActive: true,
  }),
  ...translated('faqCategory', topicId('karaoke'), {
    title: { en: 'Karaoke' },
    value: 'karaoke',
    isActive: false,
    parentEvent: to(EDITIONS.active),
  }),
  draft('faqCategory', topicId('weather'), {
    title: 'Weather, in general',
    value: 'weather',
    isActive: true,
    parentEvent: to(EDITIONS.active),
  }),
  ...translated('faq', 'faq-first-salt-queue', {
    question: { en: 'Is this the queue?' },
    answer: prose({ en: 'It was.' }),
    category: to(topicId('first-salt')),
    isActive: true,
    parentEvent: to(EDITIONS.older),
  }),
  ...translated('faq', 'faq-house-name', {
    question: { en: 'Why “Saltgrove”?' },
    answer: prose({ en: 'A saltworks, then trees, then us.' }),
    category: to(topicId('house')),
    isActive: true,
  }),
  ...translated('faq', 'faq-karaoke', {
    question: { en: 'When is the karaoke?' },
    answer: prose({ en: 'There is no karaoke.' }),
    category: to(topicId('karaoke')),
    isActive: false,
    parentEvent: to(EDITIONS.active),
  }),
  draft('faq', 'faq-moon', {
    question: 'Is the moon included?',
    answer: 'Weather permitting.',
    category: to(topicId('eating')),
    isActive: true,
    parentEvent: to(EDITIONS.active),
  }),
];
