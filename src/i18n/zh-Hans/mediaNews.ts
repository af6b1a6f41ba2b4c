/**
 * Holds the Simplified Chinese line for an empty news list.
 */
export const mediaNews = {
  noNews: '暂无新闻。',
};
