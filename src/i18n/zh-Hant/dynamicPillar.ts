/**
 * Tells in Traditional Chinese that a list or page has no content.
 */
export const dynamicPillar = {
  noScheduledEvents: '暫無活動日程。',
  noBrandsFound: '此類別暫無品牌。',
  noArticles: '暫無文章',
  contentNotFound: '找不到內容',
};
