export const categories = {
  art: 'Art',
  beauty: 'Beauty',
  fashion: 'Fashion',
  footwear: 'Footwear',
  lifestyle: 'Lifestyle',
  sports: 'Sports',
  tech: 'Tech',
  watches_jewellery: 'Watches and Jewellery',
};
