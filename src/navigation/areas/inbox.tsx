import type { InboxRoutes } from '../../routing/routes/inbox';
import { PlaceholderScreen } from '../../screens/PlaceholderScreen';
import type { AreaScreens } from '../areaScreens';
import { inbox } from '../screenOptions';

export const inboxScreens: AreaScreens<InboxRoutes> = {
  Actions: { getComponent: () => PlaceholderScreen },
  Notifications: { getComponent: () => PlaceholderScreen, options: inbox('Notifications') },
  NotificationDetail: { getComponent: () => PlaceholderScreen, options: inbox('Notification') },
};
