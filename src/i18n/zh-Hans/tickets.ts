/**
 * Labels the ticket list and its actions in Simplified Chinese.
 */
export const tickets = {
  title: '门票',
  noTickets: '暂无门票',
  viewTicket: '查看门票',
  download: '下载',
  qrCode: '二维码',
};
