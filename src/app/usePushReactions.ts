import { useEffect, useLayoutEffect, useRef } from 'react';

import { useOnForeground } from '../platform/foreground';
import { push } from '../platform/push';
import { whenReachable } from '../routing/navigationRef';
import { pushNotificationService } from '../services/push/pushNotificationService';
import { getProfileGaps } from '../services/session/sessionUser';
import { currentSession } from '../services/session/storedSession';
import { userService } from '../services/user/userService';
import { useAuthStore } from '../stores/AuthStore';
import { useNotificationStore } from '../stores/NotificationStore';
import { errorFacts } from '../utils/logError';
import { isFilled } from '../utils/text';
import { handleNotificationNavigation } from './notificationTaps';

/**
 * While a user is signed in, this registers the push token, keeps the bell's unread count up to
 * date, and handles taps on messages.
 */
export function usePushReactions(): void {
  const { user, isAuthenticated, isGuest, isLoading, storeUser } = useAuthStore();
  const { refreshUnreadCount, resetUnreadCount } = useNotificationStore();
  const userId = user?.id;

  useEffect(() => {
    if (!isAuthenticated) return;
    void pushNotificationService.syncPushToken();
    return (
      pushNotificationService.setupForegroundHandler(() => void refreshUnreadCount()) ?? undefined
    );
  }, [isAuthenticated, userId, refreshUnreadCount]);

  // Depends on `user` too, since a new user record may belong to a new session, whose sign-in has
  // reset the count.
  const countedSession = useRef<number>(undefined);
  useEffect(() => {
    if (!isAuthenticated || countedSession.current === currentSession()) return;
    countedSession.current = currentSession();
    void refreshUnreadCount();
  }, [isAuthenticated, user, refreshUnreadCount]);

  // A session that expired doesn't reset the unread count, so it is done when the user becomes a
  // guest.
  useEffect(() => {
    if (isGuest) resetUnreadCount();
  }, [isGuest, resetUnreadCount]);

  const latestUser = useRef(user);
  useLayoutEffect(() => {
    latestUser.current = user;
  });
  async function syncAfterReturn() {
    const { enabledFromSettings } = await pushNotificationService.syncPushToken();
    const contactId = latestUser.current?._sfId;
    if (!enabledFromSettings || !isFilled(contactId)) return;
    await userService.updateNotificationOptIn(contactId, true);
    const current = latestUser.current;
    if (current?._sfId === contactId) await storeUser({ ...current, notificationOptIn: true });
  }
  useOnForeground(() => {
    if (!isAuthenticated) return;
    syncAfterReturn().catch((error: unknown) =>
      console.warn('[App] Failed to turn notifications on for the account', errorFacts(error)),
    );
    void refreshUnreadCount();
  });

  // Taps are handled once the profile is complete. Until then the system keeps the last one, which
  // may have started the app.
  const followsTaps = isAuthenticated && !isLoading && getProfileGaps(user).isComplete;
  useEffect(() => {
    if (!followsTaps) return;
    let stopWatching: (() => void) | undefined;
    const stopWaiting = whenReachable('Main', () => {
      stopWatching = push.watchTaps(handleNotificationNavigation);
    });
    return () => {
      stopWaiting();
      stopWatching?.();
    };
  }, [followsTaps]);
}
