export const dynamicPillar = {
  noScheduledEvents: 'No scheduled events found.',
  noBrandsFound: 'No brands found in this category.',
  noArticles: 'No articles available',
  contentNotFound: 'Content not found',
};
