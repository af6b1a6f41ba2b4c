/**
 * Titles the legal documents in Simplified Chinese, with a line for missing content.
 */
export const legal = {
  termsAndConditions: '使用条款',
  privacyPolicy: '隐私政策',
  tavoTokensTerms: 'TAVO Tokens 条款与条件',
  cookiesPolicy: 'Cookie 政策',
  noContentAvailable: '暂无内容。',
};
