/**
 * Holds the Traditional Chinese line for an empty news list.
 */
export const mediaNews = {
  noNews: '暫無新聞。',
};
