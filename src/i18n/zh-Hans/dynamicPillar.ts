/**
 * Tells in Simplified Chinese that a list or page has no content.
 */
export const dynamicPillar = {
  noScheduledEvents: '暂无活动安排。',
  noBrandsFound: '此分类下暂无品牌。',
  noArticles: '暂无文章',
  contentNotFound: '未找到内容',
};
