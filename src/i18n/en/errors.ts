export const errors = {
  networkError: 'Network error',
  serverError: 'Server error',
  invalidInput: 'Invalid input',
  unauthorized: 'Unauthorized',
  notFound: 'Not found',
  unknownError: 'An unknown error occurred.',
};
