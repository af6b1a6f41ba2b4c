/**
 * Words the cookie notice and its answers in Traditional Chinese.
 */
export const cookies = {
  agreementText:
    '我們的流動應用程式及網站使用 cookies，純粹為了提供應用程式及服務功能。我們不會在流動應用程式中以 cookies 追蹤用戶。\n\n詳情請參閱我們的政策：',
  learnMore: '了解更多',
  agree: '同意',
  rejectAll: '拒絕',
};
