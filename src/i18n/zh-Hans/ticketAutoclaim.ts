/**
 * Announces an added ticket in Simplified Chinese, with or without an event name.
 */
export const ticketAutoclaim = {
  title: '票券已成功添加到您的钱包',
  subtitle: '您的 {{eventName}} 票券已放入钱包，立即查看吧！',
  subtitleNoEvent: '您的票券已放入钱包，立即查看吧！',
  viewNow: '立即查看',
  close: '关闭',
};
