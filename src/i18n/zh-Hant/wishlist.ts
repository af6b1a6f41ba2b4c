/**
 * Words the wishlists in Traditional Chinese. `productsSelected` starts with a measure word, so it
 * follows a number.
 */
export const wishlist = {
  title: '我的願望清單',
  upcoming: '現有',
  past: '過往',
  productsSelected: '件已選商品',
  noUpcomingWishlists: '暫無願望清單，立即前往商品預覽建立願望清單！',
  preview: '前往商品預覽',
  timeHint: '願望清單紀錄只會在此保留 24 小時',
  noPastWishlists: '沒有過往的願望清單',
  defaultCollectionTitle: '禮品店',
};
