import Constants from 'expo-constants';
import * as Notifications from 'expo-notifications';

import { asRecord } from '../utils/record';
import type { Push, PushPermission } from './push.types';

const CHANNEL = 'default';
/** Shows a banner and plays a sound. A number, since lint can't resolve the library's own enum. */
const HIGH_IMPORTANCE: Notifications.AndroidImportance.HIGH = 6;

/** Android 13 and newer ask for the permission only once the app has a notification channel. */
const openChannel = () =>
  Notifications.setNotificationChannelAsync(CHANNEL, {
    name: Constants.expoConfig?.name ?? CHANNEL,
    importance: HIGH_IMPORTANCE,
  });

/** True for a push message. The library reports the app's local notifications too. */
const isFromOutside = ({ request }: Notifications.Notification) =>
  asRecord(request.trigger).type === 'push';

function readPermission(answer: Notifications.NotificationPermissionsStatus): PushPermission {
  if (answer.granted) return 'granted';
  return answer.status === Notifications.PermissionStatus.DENIED ? 'denied' : 'undetermined';
}

export const push: Push = {
  isConfigured: () => Constants.expoConfig?.android?.googleServicesFile !== undefined,

  getPermission: async () => readPermission(await Notifications.getPermissionsAsync()),

  async requestPermission() {
    await openChannel();
    return readPermission(await Notifications.requestPermissionsAsync());
  },

  async getToken() {
    await openChannel();
    return String((await Notifications.getDevicePushTokenAsync()).data);
  },

  deleteToken: () => Notifications.unregisterForNotificationsAsync(),

  watchToken(report) {
    const watch = Notifications.addPushTokenListener(({ data }) => report(String(data)));
    return () => watch.remove();
  },

  watchMessages(report) {
    const watch = Notifications.addNotificationReceivedListener((notification) => {
      if (!isFromOutside(notification)) return;
      const { title, body, data } = notification.request.content;
      report({ title: title ?? '', body: body ?? '', data: asRecord(data) });
    });
    return () => watch.remove();
  },

  async showNotice(content) {
    const type = Notifications.SchedulableTriggerInputTypes.TIME_INTERVAL;
    await Notifications.scheduleNotificationAsync({
      content,
      trigger: { type, seconds: 1, channelId: CHANNEL },
    });
  },

  presentOwnNotices() {
    Notifications.setNotificationHandler({
      async handleNotification(notification) {
        // A push message is posted again as a local notification, so showing it here too would show
        // it twice.
        const shows = !isFromOutside(notification);
        return {
          shouldShowBanner: shows,
          shouldShowList: shows,
          shouldPlaySound: shows,
          shouldSetBadge: shows,
        };
      },
    });
  },

  watchTaps(report) {
    const take = ({ notification: { request } }: Notifications.NotificationResponse) => {
      Notifications.clearLastNotificationResponse();
      report({ messageId: request.identifier, ...asRecord(request.content.data) });
    };
    const waiting = Notifications.getLastNotificationResponse();
    if (waiting) take(waiting);
    const watch = Notifications.addNotificationResponseReceivedListener(take);
    return () => watch.remove();
  },

  async setBadge(count) {
    await Notifications.setBadgeCountAsync(count);
  },
};
