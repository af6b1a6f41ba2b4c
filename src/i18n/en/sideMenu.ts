export const sideMenu = {
  mediaAndNews: 'Media & News',
  faq: 'FAQ',
  theExperience: 'The Experience',
  noContent: 'No content available',
};
