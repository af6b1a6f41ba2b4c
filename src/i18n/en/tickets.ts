export const tickets = {
  title: 'Title',
  noTickets: 'No tickets',
  viewTicket: 'View ticket',
  download: 'Download',
  qrCode: 'Qr code',
};
