/**
 * Names the categories in Simplified Chinese, with one row per category.
 */
export const categories = {
  art: '艺术',
  beauty: '美妆',
  fashion: '时尚',
  footwear: '鞋履',
  lifestyle: '生活方式',
  sports: '运动',
  tech: '科技',
  watches_jewellery: '腕表与珠宝',
};
