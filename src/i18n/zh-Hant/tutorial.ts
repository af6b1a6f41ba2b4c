/**
 * Holds the tutorial's Traditional Chinese texts, grouped by step. Steps about a tab carry a
 * `tabLabel` beside `title` and `desc`, and steps that explain several buttons nest a `label` and
 * `text` for each. The paths through the groups are the translation keys, and `tables.test.ts`
 * compares them with English, so a row added, renamed or moved here needs the same change in the
 * English table.
 */
export const tutorial = {
  payByPoints: {
    title: 'Saltgrove TAVO Tokens',
    desc: '在 Saltgrove 香港美食節期間，按「以 TAVO Tokens 付款」並掃描美食攤位的 QR Code，即可使用您的 TAVO Tokens 付款。',
  },
  topNav: {
    title: '頂部導覽',
    desc: '使用您的個人化功能',
    topUp: {
      label: '儲值 TAVO Tokens',
      text: '在此儲值 TAVO Tokens',
    },
    upgrade: {
      label: '加購 / 升級門票',
      text: '在此加購 / 升級門票，享受更多禮遇',
    },
    history: {
      label: '查看 TAVO Tokens 紀錄',
      text: '在此查看您的 TAVO Tokens 紀錄',
    },
  },
  discoverEvents: {
    title: '探索活動',
    desc: '查看最新活動，了解詳情並購票！',
  },
  home: {
    title: '首頁',
    desc: '在此查看最新動態及各項功能',
    tabLabel: '首頁',
  },
  wallet: {
    title: '我的錢包',
    desc: '在此查看您的門票、優惠券、預約及為票出價狀態',
    tabLabel: '我的錢包',
  },
  quickAccess: {
    title: '快捷操作',
    desc: '快速使用以下功能',
    upgrade: {
      label: '加購 / 升級門票',
      text: '在此加購 / 升級門票，享受更多禮遇',
    },
    scan: {
      label: '掃描',
      text: '掃描優惠券或商戶二維碼',
    },
    merch: {
      label: '商品預覽',
      text: '在此預覽商品並提交願望清單！',
    },
  },
  schedule: {
    title: '日程',
    desc: '瀏覽 Saltgrove 香港美食節的活動日程，盡早預約時段。',
    tabLabel: '日程',
  },
  profile: {
    title: '個人資料',
    desc: '在此查看您的個人資料及帳戶功能',
    tabLabel: '個人資料',
  },
  buttons: {
    next: '下一步',
    okay: '好的',
  },
};
