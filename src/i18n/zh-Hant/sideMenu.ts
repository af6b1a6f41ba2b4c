/**
 * Labels the side menu's entries and its empty state in Traditional Chinese.
 */
export const sideMenu = {
  mediaAndNews: '媒體與新聞',
  faq: '常見問題',
  theExperience: '精彩體驗',
  noContent: '暫無內容',
};
