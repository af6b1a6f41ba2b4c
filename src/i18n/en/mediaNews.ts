export const mediaNews = {
  noNews: 'No news available.',
};
