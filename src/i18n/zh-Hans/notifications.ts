/**
 * Words the notification list in Simplified Chinese. The ages need `{{count}}`, and one row serves
 * singular and plural.
 */
export const notifications = {
  title: '通知',
  titleSingular: '通知',
  markAllRead: '全部标为已读',
  empty: '暂无通知',
  emptyDescription: '您的通知会显示在这里',
  justNow: '刚刚',
  minutesAgo: '{{count}} 分钟前',
  hoursAgo: '{{count}} 小时前',
  daysAgo: '{{count}} 天前',
  unread: '未读',
  viewDetails: '查看详情',
  permissionDenied: '通知已关闭，您可以在设备设置中开启。',
};
