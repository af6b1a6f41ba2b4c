/**
 * Heads the partner groups in Traditional Chinese; the keys use snake case.
 */
export const partnerSections = {
  category_partners: '類別合作夥伴',
  partners: '合作夥伴',
  project_grant: '項目資助',
};
