export const dynamicPillar = {
  noScheduledEvents: '暫無已編排的活動。',
  noBrandsFound: '此類別沒有品牌。',
  noArticles: '暫無文章',
  contentNotFound: '找不到內容',
};
