export const detailScreen = {
  description: 'Description',
  featured: 'Featured',
  eventLocation: 'Event Location',
  about: 'About',
  socialMedia: 'Social Media',
  biography: 'Biography',
  noBiography: 'No biography available.',
  relatedTalents: 'Related Talents',
  relatedBrands: 'Related Brands',
  sitemapOf: 'Sitemap of',
  withLocationPin: 'with a location pin of the event here',
  withLocationPinBrand: 'with a location pin of the brand here',
};
