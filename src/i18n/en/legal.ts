export const legal = {
  termsAndConditions: 'Terms of Use',
  privacyPolicy: 'Privacy Policy',
  tavoTokensTerms: 'Tavo tokens terms',
  cookiesPolicy: 'Cookies Policy',
  noContentAvailable: 'No content available at this time.',
};
