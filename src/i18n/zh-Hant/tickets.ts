/**
 * Labels the ticket list and its actions in Traditional Chinese.
 */
export const tickets = {
  title: '門票',
  noTickets: '暫無門票',
  viewTicket: '查看門票',
  download: '下載',
  qrCode: '二維碼',
};
