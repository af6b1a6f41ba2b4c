import type { RecordToCome } from '../recordToCome';

export type InboxRoutes = {
  Actions: undefined;
  Notifications: undefined;
  NotificationDetail: { notification: RecordToCome };
};
