import { useEffect, useEffectEvent, useRef, useState } from 'react';

import {
  INBOX_PAGE_SIZE,
  type InboxNotification,
  notificationInboxService,
} from '../../services/inbox/notificationInboxService';
import { languageService } from '../../services/user/languageService';
import { useRequireAuth } from '../../stores/AuthStore';
import { useNotificationStore } from '../../stores/NotificationStore';
import { logError } from '../../utils/logError';

interface Pages {
  items: InboxNotification[];
  last: number;
  hasMore: boolean;
}

/** If a notice arrives between two page requests, the last one of the first page is sent again. */
const withoutRepeats = (items: InboxNotification[]) => [
  ...new Map(items.map((item) => [item.id, item])).values(),
];

/** The paginated list of the inbox. It keeps the unread count of the header's bell up to date. */
export function useInbox() {
  const hasAccount = useRequireAuth();
  const counter = useNotificationStore();
  const [pages, setPages] = useState<Pages>({ items: [], last: 1, hasMore: false });
  const [isLoading, setLoading] = useState(hasAccount);
  const [isLoadingMore, setLoadingMore] = useState(false);
  const [isMarking, setMarking] = useState(false);
  const isAsking = useRef(false);

  /** Ignores calls while a request is running. */
  function loadPage(page: number): Promise<void> {
    if (isAsking.current) return Promise.resolve();
    isAsking.current = true;
    return notificationInboxService
      .fetchInbox(languageService.getCurrentLanguage(), page)
      .then(({ notifications, total }) =>
        setPages(({ items }) => ({
          items: withoutRepeats(page === 1 ? notifications : [...items, ...notifications]),
          last: page,
          // Counts requested rows, because `total` includes repeated and invalid ones.
          hasMore: page * INBOX_PAGE_SIZE < total,
        })),
      )
      .catch((error: unknown) => logError('📬 [NotificationList] Fetch failed:', error))
      .finally(() => (isAsking.current = false));
  }

  async function reload(): Promise<void> {
    if (!hasAccount) return;
    await loadPage(1);
    void counter.refreshUnreadCount();
  }

  async function loadMore(): Promise<void> {
    if (!pages.hasMore || isAsking.current) return;
    setLoadingMore(true);
    await loadPage(pages.last + 1);
    setLoadingMore(false);
  }

  const start = useEffectEvent(reload);
  useEffect(() => {
    void start().then(() => setLoading(false));
  }, []);

  const mark = (chosen: InboxNotification[], isRead: boolean) =>
    setPages((now) => ({
      ...now,
      items: now.items.map((item) =>
        chosen.some(({ id }) => id === item.id) ? { ...item, isRead } : item,
      ),
    }));

  /** Updates the list only. The notice's own screen reports it as read to the back end. */
  function markOpened(item: InboxNotification): void {
    if (item.isRead) return;
    mark([item], true);
    counter.decrementUnreadCount();
  }

  const { items } = pages;
  const unread = items.filter(({ isRead }) => !isRead);
  const hasUnread = unread.length > 0 || (items.length > 0 && counter.unreadCount > 0);

  async function markAllRead(): Promise<void> {
    if (isMarking || !hasUnread) return;
    setMarking(true);
    mark(unread, true);
    counter.resetUnreadCount();
    try {
      await notificationInboxService.markAllAsRead();
    } catch (error) {
      logError('📬 [NotificationList] Mark all as read failed:', error);
      mark(unread, false);
      void counter.refreshUnreadCount();
    }
    setMarking(false);
  }

  const state = { items, hasUnread, isLoading, isLoadingMore, isMarking };
  return { ...state, reload, loadMore, markOpened, markAllRead };
}
