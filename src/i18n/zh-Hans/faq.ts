/**
 * Covers the loading, failed and empty states of the questions in Simplified Chinese.
 */
export const faq = {
  title: '常见问题',
  subtitle: '大家常问的问题',
  loading: '正在加载常见问题...',
  error: '常见问题加载失败',
  errorSubtitle: '请稍后再试',
  noFaqs: '暂无常见问题',
  noFaqsSubtitle: '请稍后再来看看',
};
