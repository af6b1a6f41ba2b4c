export const notifications = {
  title: 'Notifications',
  titleSingular: 'Notification',
  markAllRead: 'Mark all as read',
  empty: 'No notifications yet',
  emptyDescription: "You'll see your notifications here",
  justNow: 'Just Now',
  minutesAgo: '{{count}} min. ago',
  hoursAgo: '{{count}} hours. ago',
  daysAgo: '{{count}} days. ago',
  unread: 'Unread',
  viewDetails: 'View Details',
  permissionDenied: 'Notifications are turned off. You can turn them on in your device settings.',
};
