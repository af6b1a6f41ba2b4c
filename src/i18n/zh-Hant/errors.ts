export const errors = {
  networkError: '網絡錯誤。請檢查您的網絡連接。',
  serverError: '伺服器錯誤。請稍後再試。',
  invalidInput: '輸入無效。請檢查後重試。',
  unauthorized: '您沒有權限執行此操作。',
  notFound: '找不到相關內容。',
  unknownError: '發生未知錯誤。',
};
