/**
 * Words general failures in Simplified Chinese, with advice where retrying may help.
 */
export const errors = {
  networkError: '网络错误，请检查您的网络连接。',
  serverError: '服务器错误，请稍后再试。',
  invalidInput: '输入内容有误，请检查后重试。',
  unauthorized: '您没有权限执行此操作。',
  notFound: '未找到相关内容。',
  unknownError: '发生未知错误。',
};
