/**
 * Labels the navigation in Traditional Chinese, including quick actions, menu and the way back to
 * the top.
 */
export const navigation = {
  home: '首頁',
  myWallet: '我的錢包',
  profile: '個人資料',
  quickActions: '快捷操作',
  scanQRCode: '掃描',
  upgradeTicket: '加購 / 升級門票',
  merchPreview: '商品預覽',
  nameYourPrice: '為票出價',
  support: '支持',
  close: '關閉',
  menu: '選單',
  toTop: '回到頂部',
};
