export const tutorial = {
  payByPoints: {
    title: 'Saltgrove TAVO Tokens',
    desc: 'Use the "Pay with TAVO Tokens" button to scan a food booth QR code and pay with your TAVO Tokens during Saltgrove Food Fest Hong Kong.',
  },
  topNav: {
    title: 'Top Navigation',
    desc: 'Access your personalised features',
    topUp: {
      label: 'Top Up TAVO Tokens',
      text: 'Top Up TAVO Tokens here',
    },
    upgrade: {
      label: 'Add On / Upgrade Ticket',
      text: 'Add On / Upgrade Ticket to access more privileges here',
    },
    history: {
      label: 'View TAVO Tokens History',
      text: 'View your TAVO Tokens history here',
    },
  },
  discoverEvents: {
    title: 'Discover Events',
    desc: 'Click into the latest event, learn more and buy tickets!',
  },
  home: {
    title: 'Home',
    desc: 'See what is on and everything you can do here',
    tabLabel: 'Home',
  },
  wallet: {
    title: 'My Wallet',
    desc: 'Check your tickets, vouchers, bookings and name your price status here',
    tabLabel: 'My Wallet',
  },
  quickAccess: {
    title: 'Quick Access',
    desc: 'Gain quick access to these features',
    upgrade: {
      label: 'Add On / Upgrade Ticket',
      text: 'Add On / Upgrade Ticket to access more privileges here',
    },
    scan: {
      label: 'Scan',
      text: 'Scan Voucher or Vendor QR Code',
    },
    merch: {
      label: 'Merch Preview',
      text: 'Preview Merch and submit your wishlists here!',
    },
  },
  schedule: {
    title: 'Schedule',
    desc: 'Browse through the event schedule in Saltgrove Food Fest Hong Kong, and reserve your slot early.',
    tabLabel: 'Schedule',
  },
  profile: {
    title: 'Profile',
    desc: 'View your profile and account features here',
    tabLabel: 'Profile',
  },
  buttons: {
    next: 'Next',
    okay: 'Okay',
  },
};
