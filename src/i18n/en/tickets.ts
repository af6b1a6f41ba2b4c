export const tickets = {
  title: 'Tickets',
  noTickets: 'No tickets available',
  viewTicket: 'View Ticket',
  download: 'Download',
  qrCode: 'QR Code',
};
