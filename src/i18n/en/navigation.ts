export const navigation = {
  home: 'Home',
  myWallet: 'My Wallet',
  profile: 'Profile',
  quickActions: 'Quick Actions',
  scanQRCode: 'Scan',
  upgradeTicket: 'Add On / Upgrade Ticket',
  merchPreview: 'Merch Preview',
  nameYourPrice: 'Name your Price',
  support: 'Support',
  close: 'Close',
  menu: 'Menu',
  toTop: 'Back to top',
};
