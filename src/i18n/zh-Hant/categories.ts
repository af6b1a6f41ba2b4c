/**
 * Names the categories in Traditional Chinese, with one row per category.
 */
export const categories = {
  art: '藝術',
  beauty: '美容',
  fashion: '時裝',
  footwear: '鞋履',
  lifestyle: '生活品味',
  sports: '運動',
  tech: '科技',
  watches_jewellery: '鐘錶珠寶',
};
