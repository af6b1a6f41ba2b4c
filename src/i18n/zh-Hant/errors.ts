/**
 * Words general failures in Traditional Chinese, with advice where retrying may help.
 */
export const errors = {
  networkError: '網絡錯誤。請檢查您的網絡連接。',
  serverError: '伺服器錯誤。請稍後再試。',
  invalidInput: '請檢查您輸入的資料，然後重試。',
  unauthorized: '您沒有權限執行此操作。',
  notFound: '找不到您要的內容。',
  unknownError: '發生未知錯誤。',
};
