/**
 * Holds the tutorial's Simplified Chinese texts, grouped by step. A step has a `title` and a
 * `desc`; steps about a tab add a `tabLabel`, and steps that explain several buttons nest a
 * `label` and `text` for each. The nesting forms the dotted key, as in
 * `tutorial.topNav.topUp.label`, so moving or renaming a group changes the keys of all rows inside
 * it.
 */
export const tutorial = {
  payByPoints: {
    title: 'Saltgrove TAVO Tokens',
    desc: '在 Saltgrove 香港美食节期间，点击“使用 TAVO Tokens 支付”按钮扫描美食摊位的二维码，即可用 TAVO Tokens 付款。',
  },
  topNav: {
    title: '顶部导航',
    desc: '在这里使用您的专属功能',
    topUp: {
      label: '充值 TAVO Tokens',
      text: '在这里充值 TAVO Tokens',
    },
    upgrade: {
      label: '加购 / 升级门票',
      text: '在这里加购 / 升级门票，享受更多权益',
    },
    history: {
      label: '查看 TAVO Tokens 记录',
      text: '在这里查看您的 TAVO Tokens 记录',
    },
  },
  discoverEvents: {
    title: '发现活动',
    desc: '点击最新活动，了解详情并购买门票！',
  },
  home: {
    title: '首页',
    desc: '在这里查看最新活动和各项功能',
    tabLabel: '首页',
  },
  wallet: {
    title: '我的钱包',
    desc: '在这里查看门票、优惠券、预订和“为票出价”状态',
    tabLabel: '我的钱包',
  },
  quickAccess: {
    title: '快捷操作',
    desc: '快速使用以下功能',
    upgrade: {
      label: '加购 / 升级门票',
      text: '在这里加购 / 升级门票，享受更多权益',
    },
    scan: {
      label: '扫描',
      text: '扫描优惠券或商户二维码',
    },
    merch: {
      label: '商品预览',
      text: '在这里预览商品并提交愿望清单！',
    },
  },
  schedule: {
    title: '日程',
    desc: '浏览 Saltgrove 香港美食节的活动日程，提早预订时段。',
    tabLabel: '日程',
  },
  profile: {
    title: '个人资料',
    desc: '在这里查看个人资料和账户功能',
    tabLabel: '个人资料',
  },
  buttons: {
    next: '下一步',
    okay: '好的',
  },
};
