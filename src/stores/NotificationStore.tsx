/*
 * Shares the number of unread notifications and keeps it equal to the icon's badge. Every change
 * goes through `set` in the counter, which updates its own count, the React state and the badge.
 * Clearing the state registry resets the count to 0.
 */
import { createContext, type ReactNode, useContext, useEffect, useMemo, useState } from 'react';

import { push } from '../platform/push';
import { notificationInboxService } from '../services/inbox/notificationInboxService';
import { stateRegistry } from '../services/session/stateRegistry';
import { currentSession, isCurrentSession } from '../services/session/storedSession';
import { errorFacts } from '../utils/logError';

/** Keeps the unread count of the bell in sync with the badge on the app's icon. */
function createCounter(show: (count: number) => void) {
  // Kept outside React's state, so that two decrements before a render count twice: 3 becomes 1,
  // not 2.
  let count = 0;
  function set(next: number) {
    count = next;
    show(next);
    // A badge that cannot be set does not affect the count in the app.
    push.setBadge(next).catch(() => undefined);
  }

  return {
    /** Never rejects. */
    async refreshUnreadCount(): Promise<void> {
      // Remembered before the request, so that an answer arriving after a change of session is
      // dropped instead of showing the previous user's count.
      const session = currentSession();
      try {
        const unread = await notificationInboxService.fetchUnreadCount();
        if (isCurrentSession(session)) set(unread);
      } catch (error) {
        console.warn('📬 [Notification] Failed to fetch unread count:', errorFacts(error));
      }
    },
    // Stops at 0, as the count may already have been reset.
    decrementUnreadCount: () => set(Math.max(0, count - 1)),
    resetUnreadCount: () => set(0),
  };
}

type NotificationStore = { unreadCount: number } & ReturnType<typeof createCounter>;

const NotificationContext = createContext<NotificationStore | null>(null);

export function NotificationProvider({ children }: { children: ReactNode }) {
  const [unreadCount, setUnreadCount] = useState(0);
  const [counter] = useState(() => createCounter(setUnreadCount));

  useEffect(
    () => stateRegistry.register('Notification', async () => counter.resetUnreadCount()),
    [counter],
  );

  const value = useMemo(() => ({ unreadCount, ...counter }), [unreadCount, counter]);
  return <NotificationContext value={value}>{children}</NotificationContext>;
}

export function useNotificationStore(): NotificationStore {
  const store = useContext(NotificationContext);
  if (!store) throw new Error('useNotificationStore must be used within NotificationProvider');
  return store;
}
