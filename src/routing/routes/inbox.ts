/*
 * Types the inbox screens; the detail receives the whole notification.
 */
import type { InboxNotification } from '../../services/inbox/notificationInboxService';

export type InboxRoutes = {
  Actions: undefined;
  Notifications: undefined;
  NotificationDetail: { notification: InboxNotification };
};
