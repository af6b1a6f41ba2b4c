export const cookies = {
  agreementText:
    '我们的移动应用和网站仅为实现应用和服务功能而使用 Cookie，不会在应用中使用 Cookie 跟踪用户。\n\n详情请参阅我们的政策：',
  learnMore: '了解更多',
  agree: '同意',
  rejectAll: '拒绝',
};
