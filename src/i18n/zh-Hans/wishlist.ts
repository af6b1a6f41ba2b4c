/**
 * Words the wishlists in Simplified Chinese. `productsSelected` starts with a measure word, so it
 * follows a number.
 */
export const wishlist = {
  title: '我的愿望清单',
  upcoming: '有效',
  past: '已失效',
  productsSelected: '件商品已选',
  noUpcomingWishlists: '还没有愿望清单，前往愿望清单预览创建一个吧！',
  preview: '前往愿望清单预览',
  timeHint: '愿望清单记录仅在此显示 24 小时',
  noPastWishlists: '暂无已失效的愿望清单',
  defaultCollectionTitle: '礼品店',
};
