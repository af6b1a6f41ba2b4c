export const faq = {
  title: 'FAQ',
  subtitle: 'Frequently asked questions',
  loading: 'Loading FAQs...',
  error: 'Failed to load FAQs',
  errorSubtitle: 'Please try again later',
  noFaqs: 'No FAQs available',
  noFaqsSubtitle: 'Check back later for updates',
};
