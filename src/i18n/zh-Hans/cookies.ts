/**
 * Words the cookie notice and its answers in Simplified Chinese.
 */
export const cookies = {
  agreementText:
    '我们的应用和网站使用 Cookie，仅用于实现应用和服务功能，不会用来跟踪您在应用中的行为。\n\n详情请参阅我们的政策：',
  learnMore: '了解更多',
  agree: '同意',
  rejectAll: '拒绝',
};
