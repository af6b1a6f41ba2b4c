export const wishlist = {
  title: 'My Wishlist',
  upcoming: 'Upcoming',
  past: 'Past',
  productsSelected: 'product(s) selected',
  noUpcomingWishlists: 'No Wishlist available, go to wishlist preview to create your wishlist now!',
  preview: 'Go to Wishlist Preview',
  timeHint: 'Wishlist records are shown here for 24 hours only',
  noPastWishlists: 'No past wishlists',
  defaultCollectionTitle: 'Gift Shop',
  used: 'Used at the till',
  usedCanScanAgain: 'Used at the till · can be scanned again',
};
