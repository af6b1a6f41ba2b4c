import { notificationInboxService } from '../../services/inbox/notificationInboxService';
import type { RouteParams } from '../routeParams';

export const params: RouteParams = {
  NotificationDetail: async () => ({
    notification: (await notificationInboxService.fetchInbox('en')).notifications[0]!,
  }),
};
