/**
 * Labels the side menu's entries and its empty state in Simplified Chinese.
 */
export const sideMenu = {
  mediaAndNews: '媒体与新闻',
  faq: '常见问题',
  theExperience: '精彩体验',
  noContent: '暂无内容',
};
