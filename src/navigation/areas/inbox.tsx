/*
 * Maps the inbox routes to their screens, two of which get options built for a given text.
 */
import type { InboxRoutes } from '../../routing/routes/inbox';
import { ActionMenuScreen } from '../../screens/inbox/ActionMenuScreen';
import { NotificationDetailScreen } from '../../screens/inbox/NotificationDetailScreen';
import { NotificationListScreen } from '../../screens/inbox/NotificationListScreen';
import type { AreaScreens } from '../areaScreens';
import { inbox } from '../screenOptions';

/**
 * `inbox` is called here, while the module loads, so its argument is fixed and can't depend on
 * route parameters.
 */
export const inboxScreens: AreaScreens<InboxRoutes> = {
  Actions: { getComponent: () => ActionMenuScreen },
  Notifications: { getComponent: () => NotificationListScreen, options: inbox('Notifications') },
  NotificationDetail: {
    // The list passes the plural text and this screen the singular.
    getComponent: () => NotificationDetailScreen,
    options: inbox('Notification'),
  },
};
