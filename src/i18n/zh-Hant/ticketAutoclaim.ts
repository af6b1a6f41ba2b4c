/**
 * Announces an added ticket in Traditional Chinese, with or without an event name.
 */
export const ticketAutoclaim = {
  title: '票券已成功加入錢包',
  subtitle: '您的 {{eventName}} 票券已存入錢包，立即查看！',
  subtitleNoEvent: '您的票券已存入錢包，立即查看！',
  viewNow: '立即查看',
  close: '關閉',
};
