export const cookies = {
  agreementText:
    'We use cookies on our mobile applications and websites only for app and service functionalities purposes only. We do not use cookies to track users in our mobile app.\n\nPlease see our policy for more details: ',
  learnMore: 'Learn More',
  agree: 'Agree',
  rejectAll: 'Reject',
};
