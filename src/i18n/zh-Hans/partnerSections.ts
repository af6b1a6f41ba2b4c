/**
 * Heads the partner groups in Simplified Chinese; the keys use snake case.
 */
export const partnerSections = {
  category_partners: '品类合作伙伴',
  partners: '合作伙伴',
  project_grant: '项目资助',
};
