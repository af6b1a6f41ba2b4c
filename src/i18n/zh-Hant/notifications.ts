/**
 * Words the notification list in Traditional Chinese. The ages need `{{count}}`, and one row
 * serves singular and plural.
 */
export const notifications = {
  title: '通知',
  titleSingular: '通知',
  markAllRead: '全部標示為已讀',
  empty: '暫無通知',
  emptyDescription: '您的通知會在此顯示',
  justNow: '剛剛',
  minutesAgo: '{{count}} 分鐘前',
  hoursAgo: '{{count}} 小時前',
  daysAgo: '{{count}} 天前',
  unread: '未讀',
  viewDetails: '查看詳情',
  permissionDenied: '通知已關閉。您可在裝置設定中開啟通知。',
};
