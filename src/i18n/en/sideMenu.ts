export const sideMenu = {
  mediaAndNews: 'Media & News',
  faq: 'FAQ',
  theExperience: 'The experience',
  noContent: 'No content',
};
