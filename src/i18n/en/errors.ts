export const errors = {
  networkError: 'Network error. Please check your connection.',
  serverError: 'Server error. Please try again later.',
  invalidInput: 'Please check what you entered and try again.',
  unauthorized: "You don't have permission to do this.",
  notFound: "We couldn't find what you were looking for.",
  unknownError: 'An unknown error occurred.',
};
