/**
 * Labels the navigation in Simplified Chinese, including quick actions, menu and the way back to
 * the top.
 */
export const navigation = {
  home: '首页',
  myWallet: '我的钱包',
  profile: '个人资料',
  quickActions: '快捷操作',
  scanQRCode: '扫描',
  upgradeTicket: '加购 / 升级门票',
  merchPreview: '商品预览',
  nameYourPrice: '为票出价',
  support: '支持',
  close: '关闭',
  menu: '菜单',
  toTop: '回到顶部',
};
