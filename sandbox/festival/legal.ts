/*
 * Produces the festival's terms and privacy policies for the CMS, in up to three languages and
 * with dates computed by the calendar passed in. A local helper fills in the fields that the
 * published documents share, and two bound forms of it fix the document type, so that each entry
 * states only its id, kind, title, text and departures from the defaults. Published texts go
 * through prose as light markup, while the two drafts are built directly from plain strings.
 * Besides the current texts, the set has an earlier version, retired documents, some of the older
 * edition and some that belong to no edition.
 */
import type { Calendar } from './calendar.ts';
import { draft, to, translated, type CmsDocument, type Told } from './cms.ts';
import { EDITIONS } from './editions.ts';
import { blocks, prose } from './prose.ts';

/** The legal documents. */
export const legal = ({ date }: Calendar): CmsDocument[] => {
  // The last argument is spread at the end, so it can override any shared field. It replaces the
  // default as a whole and isn't merged with it: an entry that changes only a date must repeat
  // parentEvent, and passing {} is how a document gets no edition. For terms-ticketing-first,
  // version becomes 1.0 and effectiveDate date(-200), while lastUpdated stays date(-60). An
  // undefined documentType leaves the field out. Title and text should have the same languages. As
  // date is taken out of the calendar, it is called without its object and mustn't rely on this.
  const paper = (
    type: 'termsAndConditions' | 'privacyPolicy',
    id: string,
    documentType: string | undefined,
    title: Told,
    text: Told,
    rest: Record<string, unknown> = { parentEvent: to(EDITIONS.active) },
  ) =>
    translated(type, id, {
      ...(documentType !== undefined && { documentType }),
      title,
      content: prose(text),
      version: '2.0',
      effectiveDate: date(-60),
      lastUpdated: date(-60),
      isActive: true,
      ...rest,
    });
  // Fixes only the first argument, so the calls below start with the id, and leaving out the last
  // argument still gives the active edition. The null has no effect, because paper is an arrow
  // function and has no this of its own. The texts are template literals, which keep every space:
  // they start at the left margin on purpose, and the two spaces before the nested items of
  // terms-manners are part of the text. Backticks inside a text need a backslash, or they would
  // end the literal.
  const terms = paper.bind(null, 'termsAndConditions');
  // Works like terms, but for the other type, so a documentType such as 'general' can occur in
  // both without the two being mixed up. The cookies policies differ in two ways at once:
  // privacy-cookies is active and has no edition, while privacy-retired is inactive and belongs to
  // the active edition. A search by edition and documentType alone would therefore find only the
  // retired one. Code that reads these documents has to check isActive as well before it turns to
  // those without an edition.
  const privacy = paper.bind(null, 'privacyPolicy');

  // Several entries differ from another in just a few fields, and those differences are the point
  // of them. For the active edition there are two active ticketing terms, told apart by
  // effectiveDate and version. There are also two published general terms, of which the retired
  // one has the later date, date(0) against date(-60), so picking the latest without looking at
  // isActive would choose the wrong one. The drafts reuse the ids terms-general and
  // privacy-general, and must be renamed along with them. They bypass paper, so they have no
  // version or lastUpdated, and their titles are plain strings.
  return [
    ...terms(
      'terms-general',
      'general',
      { en: 'Terms of Use', hans: '使用条款', hant: '使用條款' },
      {
        en: `
#### What this is

This app is your companion on Egret Pier. By using it you agree to what follows; it isn’t long.

#### Your account

- One person, one account. Keep your sign-in codes to yourself.
- Your selfie is shown to the gate crew only, so that nobody else can walk in as you.
- You can delete your account in the profile at any time.

#### Fair winds

Don’t copy tickets, don’t resell them above their price, and don’t test the app’s patience with robots. We may close accounts that do.

#### If something goes wrong

Write to [ahoy@saltgrove.example](mailto:ahoy@saltgrove.example). We answer within two tides. These terms are governed by the laws of Hong Kong.
`,
        hans: `
#### 这是什么

这个应用是你在白鹭码头的同伴。使用它即表示你同意以下内容，不长。

#### 你的账户

- 一人一个账户，请勿把登录验证码告诉别人。
- 你的自拍照只会给入口工作人员看，以免别人冒充你入场。
- 你可以随时在个人资料中删除账户。

#### 顺风顺水

请勿复制门票，请勿高价转售，也别用机器人考验应用的耐心。违规账户可能会被关闭。

#### 如果出了问题

请写信到 [ahoy@saltgrove.example](mailto:ahoy@saltgrove.example)，我们会在两次潮汐之内回复。本条款受香港法律管辖。
`,
        hant: `
#### 這是甚麼

這個應用程式是你在白鷺碼頭的同伴。使用它即表示你同意以下內容，不長。

#### 你的帳戶

- 一人一個帳戶，請勿把登入驗證碼告訴別人。
- 你的自拍照只會給入口職員看，以免別人冒充你入場。
- 你可以隨時在個人檔案中刪除帳戶。

#### 順風順水

請勿複製門票，請勿炒賣，也別用機械人考驗應用程式的耐性。違規帳戶可能會被關閉。

#### 如果出了問題

請寫信至 [ahoy@saltgrove.example](mailto:ahoy@saltgrove.example)，我們會在兩次潮汐之內回覆。本條款受香港法律管轄。
`,
      },
    ),
    ...terms(
      'terms-ticketing',
      'ticketing',
      { en: 'Ticketing Terms and Conditions', hans: '票务条款及细则', hant: '票務條款及細則' },
      {
        en: `
#### Your ticket

1. A ticket admits the person who claimed it, from the time printed on it.
2. Until it is claimed it can be transferred in the app. A handling fee may apply from the second transfer on; you’ll see it before you confirm.
3. Claimed tickets can’t be transferred or returned.

#### At the gate

Show the QR code **in the app**. It changes every few minutes, so a screenshot won’t open the gate.

#### Weather

If the pier has to close, your ticket moves to the next day that it is open. If there is none, you get your money back within 14 days.
`,
        hans: `
#### 你的门票

1. 门票供领取者本人使用，自票面时间起生效。
2. 领取之前可在应用内转让。从第二次转让起可能收取手续费，确认前会显示金额。
3. 已领取的门票不可转让或退回。

#### 入场

请出示**应用内**的二维码。它每隔几分钟更新一次，截图无法入场。

#### 天气

如码头需要关闭，门票会顺延至下一个开放日。如没有，款项会在 14 天内退回。
`,
        hant: `
#### 你的門票

1. 門票供領取者本人使用，由票面時間起生效。
2. 領取之前可在應用程式內轉讓。由第二次轉讓起可能收取手續費，確認前會顯示金額。
3. 已領取的門票不可轉讓或退回。

#### 入場

請出示**應用程式內**的二維碼。它每隔幾分鐘更新一次，截圖不能入場。

#### 天氣

如碼頭需要關閉，門票會順延至下一個開放日。如沒有，款項會在 14 日內退回。
`,
      },
    ),
    // The first version of the same document. It is still in force, but no longer the latest.
    ...terms(
      'terms-ticketing-first',
      'ticketing',
      { en: 'Ticketing Terms (first version)' },
      { en: 'A ticket is a ticket.' },
      { parentEvent: to(EDITIONS.active), effectiveDate: date(-200), version: '1.0' },
    ),
    ...terms(
      'terms-merch',
      'merch',
      { en: 'Merch Terms and Conditions', hans: '商品条款及细则', hant: '商品條款及細則' },
      {
        en: `
- A wishlist is a note to yourself, not a reservation: things are sold in the order in which people reach the till.
- Unworn pieces can be exchanged at the Dock Shop until the last ferry.
- Lanterns are sold without fire.
`,
        hans: `
- 愿望清单是写给自己的备忘，不是预留：商品按到达收银台的先后出售。
- 未使用的商品可在末班渡轮之前到码头小店更换。
- 灯笼不附火。
`,
        hant: `
- 願望清單是寫給自己的備忘，不是留貨：商品按到達收銀處的先後出售。
- 未使用的商品可在尾班船之前到碼頭小店更換。
- 燈籠不連火。
`,
      },
    ),
    ...terms(
      'terms-coralmere',
      'coralmereETickets',
      { en: 'Coralmere E-Tickets', hans: 'Coralmere 电子门票', hant: 'Coralmere 電子門票' },
      {
        en: `
Some passes include a visit to our neighbours at Coralmere. That e-ticket is theirs:

- It is valid on one day of your choice within 30 days.
- Show it at **their** gate, not at ours.
- Opening times, fish included, are up to them.
`,
        hans: `
部分通行证包含到邻居 Coralmere 参观一次。该电子门票由对方提供：

- 30 天内任选一天有效。
- 请在**对方**入口出示，而不是我们的入口。
- 开放时间（包括鱼的作息）由对方决定。
`,
        hant: `
部分通行證包括到鄰居 Coralmere 參觀一次。該電子門票由對方提供：

- 30 日內任選一日有效。
- 請在**對方**入口出示，而不是我們的入口。
- 開放時間（包括魚的作息）由對方決定。
`,
      },
    ),
    // This page has every kind of formatting that editors can use.
    ...terms(
      'terms-manners',
      'custom',
      { en: 'Night-Market Manners', hans: '夜市礼仪', hant: '夜市禮儀' },
      {
        en: `
# Welcome

## The short version

Be kind, be hungry, **bring your bowl back**. {relaxed}

### The longer version

#### In the queue

- The queue begins *behind* the last person.
- Friends may join you. ~~All of them.~~ Two of them.
  - Grandmothers go first.
  - Anybody carrying soup goes firster.
- If the wok finds you, __you are the queue__.

##### At the table

1. Sit where there is a seat.
2. Say hello.
3. Pass the chilli oil.

> Nobody was ever sorry that they shared their dumplings. {normal}

[Large hunger](size:larger), [larger portions](size:large), [small talk](size:body): all welcome. [What is green is go](colour:success), [what is blue is a link](colour:accent), [what is grey can wait](colour:secondary). {compact}

Lost something? Give the Token Desk this code: \`QUAY-LOST-AND-LOVED\`.

Read on: [the festival’s page](https://saltgrove.example/manners), [a letter to the captain](mailto:ahoy@saltgrove.example), [the token terms](screen:termsTavoTokens).
`,
        hans: `
# 欢迎

## 简短版

待人和善，空着肚子来，**记得还碗**。 {relaxed}

### 详细版

- 队伍从最后一个人*后面*开始。
- 婆婆优先。

> 从来没有人后悔分享自己的饺子。

遗失物品？请到代币服务台报上代码：\`QUAY-LOST-AND-LOVED\`。
`,
        hant: `
# 歡迎

## 簡短版

待人和善，空肚前來，**記得還碗**。 {relaxed}

### 詳細版

- 隊伍由最後一個人*後面*開始。
- 婆婆優先。

> 從來沒有人後悔分享自己的餃子。

遺失物件？請到代幣服務站報上代碼：\`QUAY-LOST-AND-LOVED\`。
`,
      },
    ),
    // The tokens stay valid after an edition, so their terms belong to none.
    ...terms(
      'terms-tokens',
      'tavoTokens',
      {
        en: 'TAVO Tokens Terms and Conditions',
        hans: 'TAVO Tokens 条款及细则',
        hant: 'TAVO Tokens 條款及細則',
      },
      {
        en: `
- One TAVO Token is worth **HK$20** at every booth with the lantern sign.
- Tokens are added to your account as soon as the payment is confirmed.
- They can’t be changed back into money or moved to another account.
- Whatever is left after the festival is donated to the charity that you vote for; if you don’t vote, we choose one.
`,
        hans: `
- 在所有挂有灯笼标志的摊位，1 个 TAVO Token 等于 **20 港元**。
- 付款确认后，代币会立即存入你的账户。
- 代币不可兑换现金，也不可转至其他账户。
- 美食节结束后剩余的代币，会捐给你投票选出的慈善机构；如未投票，则由我们代选。
`,
        hant: `
- 在所有掛有燈籠標誌的攤位，1 個 TAVO Token 等於 **20 港元**。
- 付款確認後，代幣會立即存入你的帳戶。
- 代幣不可兌換現金，也不可轉移至其他帳戶。
- 美食節結束後剩餘的代幣，會捐給你投票選出的慈善機構；如未投票，則由我們代選。
`,
      },
      {},
    ),
    ...terms(
      'terms-merch-first-salt',
      'merch',
      { en: 'First Salt: Merch Terms' },
      { en: 'Everything is sold as seen, by lantern light.' },
      { parentEvent: to(EDITIONS.older) },
    ),
    ...terms(
      'terms-retired',
      'general',
      { en: 'Terms of Use (retired)' },
      { en: 'These no longer apply.' },
      { parentEvent: to(EDITIONS.active), isActive: false, effectiveDate: date(0) },
    ),
    draft('termsAndConditions', 'terms-general', {
      documentType: 'general',
      title: 'Terms of Use (with the lawyer)',
      content: blocks('Under review.'),
      effectiveDate: date(0),
      isActive: true,
      parentEvent: to(EDITIONS.active),
    }),
    // The app falls back on these if an edition has no such document.
    ...terms(
      'terms-of-the-house',
      undefined,
      { en: 'Terms of the House', hans: '本店条款', hant: '本店條款' },
      {
        en: 'Where an edition has no terms of its own, these hold: be fair, and we will be too.',
        hans: '如某届活动没有自己的条款，则以此为准：你讲道理，我们也讲道理。',
        hant: '如某屆活動沒有自己的條款，則以此為準：你講道理，我們也講道理。',
      },
      {},
    ),

    ...privacy(
      'privacy-general',
      'general',
      { en: 'Privacy Policy', hans: '隐私政策', hant: '私隱政策' },
      {
        en: `
#### What we keep

- Your name, e-mail address or phone number, so that your tickets find you.
- Your selfie, for the gate crew. It is deleted 30 days after the festival.
- What you bought and which charity you chose. Not what you ate.

#### Who sees it

The operator of the gates, the payment provider, and nobody else. We sell dumplings, not data.

#### Your rights

You can see, correct and delete what we keep: in your profile, or by writing to [ahoy@saltgrove.example](mailto:ahoy@saltgrove.example).
`,
        hans: `
#### 我们保存什么

- 你的姓名、电子邮箱或电话号码，好让门票找到你。
- 你的自拍照，供入口工作人员核对。美食节结束 30 天后删除。
- 你买了什么、选了哪间慈善机构。不包括你吃了什么。

#### 谁会看到

入场系统营运商、支付服务商，再没有别人。我们卖饺子，不卖数据。

#### 你的权利

你可以在个人资料中查看、更正和删除我们保存的内容，也可以写信到 [ahoy@saltgrove.example](mailto:ahoy@saltgrove.example)。
`,
        hant: `
#### 我們保存甚麼

- 你的姓名、電郵地址或電話號碼，好讓門票找到你。
- 你的自拍照，供入口職員核對。美食節結束 30 日後刪除。
- 你買了甚麼、選了哪間慈善機構。不包括你吃了甚麼。

#### 誰會看到

入場系統營運商、付款服務商，再沒有別人。我們賣餃子，不賣資料。

#### 你的權利

你可以在個人檔案中查閱、更正和刪除我們保存的內容，也可以寫信至 [ahoy@saltgrove.example](mailto:ahoy@saltgrove.example)。
`,
      },
    ),
    ...privacy(
      'privacy-cookies',
      'cookies',
      { en: 'Cookies Policy', hant: 'Cookies 政策' },
      {
        en: 'The app remembers your language, your sign-in and your answer to the cookie question. The edible kind is at Half Moon Bakery, D2.',
        hant: '應用程式會記住你的語言、登入狀態，以及你對 Cookies 問題的答案。可以吃的那種，請到半月餅店 D2。',
      },
      {},
    ),
    ...privacy(
      'privacy-first-salt',
      'general',
      { en: 'First Salt: Privacy' },
      { en: 'We kept a notebook. We have burnt it.' },
      { parentEvent: to(EDITIONS.older) },
    ),
    ...privacy(
      'privacy-retired',
      'cookies',
      { en: 'Cookies (retired)' },
      { en: 'These no longer apply.' },
      { parentEvent: to(EDITIONS.active), isActive: false },
    ),
    draft('privacyPolicy', 'privacy-general', {
      documentType: 'general',
      title: 'Privacy Policy (draft)',
      content: blocks('Under review.'),
      effectiveDate: date(0),
      isActive: true,
      parentEvent: to(EDITIONS.active),
    }),
    ...privacy(
      'privacy-of-the-house',
      undefined,
      { en: 'Privacy of the House', hans: '本店隐私政策', hant: '本店私隱政策' },
      {
        en: 'We keep what your ticket needs and nothing else.',
        hans: '我们只保存门票需要的资料，别无其他。',
        hant: '我們只保存門票需要的資料，別無其他。',
      },
      {},
    ),
  ];
};
