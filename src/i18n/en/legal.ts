export const legal = {
  termsAndConditions: 'Terms of Use',
  privacyPolicy: 'Privacy Policy',
  tavoTokensTerms: 'TAVO Tokens Terms and Conditions',
  cookiesPolicy: 'Cookies Policy',
  noContentAvailable: 'No content available at this time.',
};
