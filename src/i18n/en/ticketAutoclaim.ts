export const ticketAutoclaim = {
  title: 'Tickets successfully added to your Wallet',
  subtitle: 'Your {{eventName}} tickets are now in your wallet, view your tickets now!',
  subtitleNoEvent: 'Your tickets are now in your wallet, view your tickets now!',
  viewNow: 'View Now',
  close: 'Close',
};
