/*
 * Checks which queries a refresh reloads, and that it resolves even if a list fails or hangs.
 * Observed queries stand for lists on screen, while a query that only has data stands for one that
 * no screen shows. All tests use the app's shared query client, so it is emptied after each.
 */
import { QueryObserver } from '@tanstack/react-query';

import { queryClient } from '../../config/queryClient';
import { QUERY_KEYS } from '../../config/queryKeys';
import { refreshHoldings } from './refreshHoldings';

beforeEach(() => jest.useFakeTimers());
afterEach(() => {
  queryClient.clear();
  jest.useRealTimers();
});

/** Observes a query, as a screen does that shows it. */
function show(queryKey: readonly unknown[], queryFn: () => Promise<string>) {
  const list = new QueryObserver(queryClient, { queryKey, queryFn, initialData: 'old' });
  // Only a query with a subscriber counts as active, and invalidating refetches just the active
  // ones.
  list.subscribe(() => undefined);
  return () => list.getCurrentResult().data;
}

test('reloads the kinds that are named, and no others', async () => {
  const load = () => Promise.resolve('new');
  const cards = show(QUERY_KEYS.walletCards('mei', '7'), load);
  const tickets = show(QUERY_KEYS.tickets('mei'), load);
  // Nothing observes this query, so it is marked as invalidated but keeps its old data until a
  // screen uses it.
  queryClient.setQueryData(QUERY_KEYS.walletHistory('mei'), 'old');

  await refreshHoldings('walletCards', 'walletHistory');

  expect([cards(), tickets()]).toEqual(['new', 'old']);
  expect(queryClient.getQueryState(QUERY_KEYS.walletHistory('mei'))?.isInvalidated).toBe(true);
});

test.each([
  ['fails', () => Promise.reject(new Error('Network Error'))],
  ['never answers', () => new Promise<string>(() => undefined)],
])('a list that %s holds up neither the caller nor another list', async (_case, load) => {
  show(QUERY_KEYS.tickets('mei'), load);
  const cards = show(QUERY_KEYS.walletCards('mei'), () => Promise.resolve('new'));
  const done = jest.fn();

  void refreshHoldings('tickets', 'walletCards').then(done);
  // Equals the longest time that a refresh waits, so the list that never answers has been given up
  // on by now.
  await jest.advanceTimersByTimeAsync(2000);

  expect(done).toHaveBeenCalled();
  expect(cards()).toBe('new');
});
