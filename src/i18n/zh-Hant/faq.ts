/**
 * Covers the loading, failed and empty states of the questions in Traditional Chinese.
 */
export const faq = {
  title: '常見問題',
  subtitle: '為您解答常見疑問',
  loading: '正在載入常見問題...',
  error: '未能載入常見問題',
  errorSubtitle: '請稍後再試',
  noFaqs: '暫無常見問題',
  noFaqsSubtitle: '請稍後再來查看',
};
