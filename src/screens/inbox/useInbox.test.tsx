import { act, renderHook, waitFor } from '@testing-library/react-native';

import { push } from '../../platform/push';
import { apiClient } from '../../services/api/apiClient';
import { useNotificationStore } from '../../stores/NotificationStore';
import { answerWith, type FakeAnswer } from '../../testing/fakeBackEnd';
import { TestProviders } from '../../testing/renderScreen';
import { useInbox } from './useInbox';

const rows = (from: number, to: number) =>
  Array.from({ length: to - from + 1 }, (_, index) => ({ id: from + index, isRead: index > 1 }));
const pageOf = (notifications: unknown[], total: number) => ({ body: { notifications, total } });

async function openInbox() {
  jest.spyOn(console, 'error').mockReturnValue();
  jest.spyOn(console, 'warn').mockReturnValue();
  const backEnd: Record<string, FakeAnswer> = {
    inbox: pageOf(rows(1, 20), 24),
    'unread-count': { body: { unreadCount: 2 } },
  };
  const sent = answerWith(apiClient, ({ url }) => backEnd[url.split('/').at(-1) ?? '']);
  const { result } = await renderHook(() => ({ ...useInbox(), ...useNotificationStore() }), {
    wrapper: TestProviders,
  });
  await waitFor(() => expect(result.current.unreadCount).toBe(2));
  return { backEnd, sent, result };
}

it('lists a notice from two pages once, retries after a failure, and stops at the end', async () => {
  const { backEnd, sent, result } = await openInbox();
  backEnd.inbox = { body: {} };
  await act(() => result.current.loadMore());
  expect(result.current.items).toHaveLength(20);

  backEnd.inbox = pageOf([...rows(20, 23), null], 25);
  await act(() => result.current.loadMore());
  expect(result.current.items.map(({ id }) => Number(id))).toEqual(rows(1, 23).map(({ id }) => id));

  sent.length = 0;
  await act(() => result.current.loadMore());
  expect(sent).toEqual([]);
});

it.each<[string, FakeAnswer, number]>([
  ['succeeds', { body: { success: true } }, 0],
  ['is refused', { body: { success: false } }, 2],
  ['gets no answer', undefined, 2],
])('shows the right unread count when marking all as read %s', async (_, answer, unread) => {
  const setBadge = jest.spyOn(push, 'setBadge');
  const { backEnd, result } = await openInbox();
  backEnd['read-all'] = answer;
  await act(() => result.current.markAllRead());

  await waitFor(() => expect(result.current.unreadCount).toBe(unread));
  expect(result.current.items.filter(({ isRead }) => !isRead)).toHaveLength(unread);
  expect(setBadge).toHaveBeenLastCalledWith(unread);
});

it('keeps the unread count if the answer has none', async () => {
  const { backEnd, result } = await openInbox();
  backEnd['unread-count'] = { body: {} };
  await act(() => result.current.refreshUnreadCount());
  expect(result.current.unreadCount).toBe(2);
});
