import { act, render } from '@testing-library/react-native';
import { AppState, type AppStateStatus } from 'react-native';

import { queryClient } from '../config/queryClient';
import { apiClient } from '../services/api/apiClient';
import { deviceKeyService } from '../services/device/deviceKeyService';
import { clearOfflineCopies } from '../services/session/visitorData';
import { answerWith } from '../testing/fakeBackEnd';
import { fakeCms, startAfresh } from '../testing/fakeCms';
import { type Surroundings, TestProviders } from '../testing/renderScreen';
import { OfflineCodes } from './OfflineCodes';

startAfresh();

const TICKETS = '/api/tickets/user-events';
const VOUCHERS = '/api/vouchers/my';
const CODES = '/api/tickets/batch-qr-payload';

/** Opens the app. `requests` waits, and returns what was sent since the last look. */
async function open(surroundings: Surroundings = {}) {
  fakeCms([]);
  await clearOfflineCopies();
  await deviceKeyService.initializeDeviceKey();
  const listeners: ((state: AppStateStatus) => void)[] = [];
  jest.spyOn(AppState, 'addEventListener').mockImplementation((_, listener) => {
    listeners.push(listener as (state: AppStateStatus) => void);
    return { remove: () => undefined };
  });
  const failing = new Set<string>();
  const sent = answerWith(apiClient, ({ url }) => {
    if (failing.has(url)) return undefined;
    if (url === TICKETS) return { body: { data: { upcoming: [{ ticketGuid: 'a' }] } } };
    if (url === VOUCHERS) return { body: { data: [] } };
    const data = { v: 'v3', t: 'a', dpk: 'key', u: Date.now() / 1000 + 86_400 };
    return { body: { results: [{ success: true, data }] } };
  });
  const requests = async (seconds = 1) => {
    await act(() => jest.advanceTimersByTimeAsync(seconds * 1000));
    return sent.splice(0).map(({ url }) => url);
  };
  jest.useFakeTimers();
  await render(
    <TestProviders {...surroundings}>
      <OfflineCodes />
    </TestProviders>,
  );
  const returnAfter = (minutes: number) => {
    jest.setSystemTime(Date.now() + minutes * 60_000);
    listeners.forEach((listen) => listen('active'));
    return requests();
  };
  return { requests, returnAfter, failing };
}

afterEach(() => jest.useRealTimers());

test('codes are fetched at the start, and an hour later on the return to the app', async () => {
  const { requests, returnAfter } = await open();
  expect((await requests()).sort()).toEqual([CODES, TICKETS, VOUCHERS]);
  expect(await returnAfter(50)).toEqual([]);
  expect((await returnAfter(20)).sort()).toEqual([CODES, TICKETS, VOUCHERS]);
});

test('the first screen loads before, but if it takes long, the codes don’t wait', async () => {
  void queryClient.prefetchQuery({ queryKey: ['screen'], queryFn: () => new Promise(() => {}) });
  const { requests } = await open();
  expect(await requests(4)).toEqual([]);
  expect(await requests(2)).toContain(CODES);
});

test.each([TICKETS, CODES])('after a failure of %s, the next return fetches again', async (url) => {
  jest.spyOn(console, 'error').mockImplementation();
  const { requests, returnAfter, failing } = await open();
  failing.add(url);
  expect(await requests()).toContain(url);
  failing.clear();
  expect(await returnAfter(1)).toEqual([TICKETS, CODES]);
});

test('nothing is fetched for a guest', async () => {
  const { requests, returnAfter } = await open({ user: null, session: { isGuest: true } });
  expect([...(await requests()), ...(await returnAfter(70))]).toEqual([]);
});
