export const partnerSections = {
  category_partners: 'Category Partners',
  partners: 'Partners',
  project_grant: 'Project Grant',
};
