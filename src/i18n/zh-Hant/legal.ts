/**
 * Titles the legal documents in Traditional Chinese, with a line for missing content.
 */
export const legal = {
  termsAndConditions: '使用條款',
  privacyPolicy: '私隱政策',
  tavoTokensTerms: 'TAVO Tokens 條款及細則',
  cookiesPolicy: 'Cookie 政策',
  noContentAvailable: '暫無內容。',
};
