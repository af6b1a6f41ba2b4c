import { renderHook } from '@testing-library/react-native';

import { STORAGE_KEYS } from '../../config/storageKeys';
import { push } from '../../platform/push';
import type { PushPermission } from '../../platform/push.types';
import { storage } from '../../platform/storage';
import { answerWith, type FakeAnswer, type SentRequest } from '../../testing/fakeBackEnd';
import { apiClient } from '../api/apiClient';
import type { SessionUser } from '../session/sessionUser';
import { deleteEntries, startNewSession } from '../session/storedSession';
import { PushNotificationService, pushNotificationService } from './pushNotificationService';
import { usePushTokenSync } from './usePushTokenSync';

const { FCM_TOKEN, FORMER_PUSH_TOKEN, PUSH_NOTIFICATION_PROMPTED } = STORAGE_KEYS;

let service: PushNotificationService;
let permission: PushPermission;
let respond: () => FakeAnswer;
let sent: SentRequest[];
const calls = () => sent.map(({ url, body }) => [url.split('/').at(-1), body]);
const REGISTER = ['register', { fcmToken: 'this-phone', platform: 'android' }];

beforeEach(async () => {
  jest.restoreAllMocks();
  jest.spyOn(console, 'error').mockReturnValue();
  jest.spyOn(push, 'isConfigured').mockReturnValue(true);
  jest.spyOn(push, 'getPermission').mockImplementation(async () => permission);
  jest.spyOn(push, 'requestPermission').mockImplementation(async () => permission);
  permission = 'granted';
  respond = () => ({});
  sent = answerWith(apiClient, () => respond());
  service = new PushNotificationService();
  await deleteEntries([FCM_TOKEN, FORMER_PUSH_TOKEN, PUSH_NOTIFICATION_PROMPTED]);
});

it.each<[string | null, PushPermission, unknown[], string | null]>([
  [null, 'granted', [], null],
  ['older', 'granted', [REGISTER], 'this-phone'],
  ['older', 'denied', [['unregister', { fcmToken: 'older' }]], null],
])('synchronises the token %s with permission %s', async (before, given, requests, after) => {
  if (before !== null) await service.storeToken(before);
  permission = given;
  const isOn = after !== null;
  expect(await service.syncPushToken()).toEqual({ permissionGranted: isOn, tokenRegistered: isOn });
  expect([calls(), await service.getStoredToken()]).toEqual([requests, after]);
});

it('waits for the visitor to come back from the settings with permission', async () => {
  service.markPendingSettingsEnable();
  permission = 'denied';
  expect((await service.syncPushToken()).tokenRegistered).toBe(false);
  permission = 'granted';
  expect((await service.syncPushToken()).enabledFromSettings).toBe(true);
  expect((await service.syncPushToken()).enabledFromSettings).toBeUndefined();
});

it.each<[PushPermission, unknown[]]>([
  ['granted', [REGISTER, ['notification-opt-in', { notificationOptIn: true }]]],
  ['denied', []],
])('asks only once when the answer is "%s"', async (given, requests) => {
  permission = given;
  await service.promptIfFirstTime('c1');
  await storage.deleteItemAsync(FCM_TOKEN);
  await service.promptIfFirstTime('c1');
  expect(push.requestPermission).toHaveBeenCalledTimes(1);
  expect(calls()).toEqual(requests);
});

it('sends one request for two registrations at once', async () => {
  await Promise.all([1, 2].map(() => service.registerTokenOnBackend('this-phone')));
  expect(calls()).toEqual([REGISTER]);
});

it.each<[string, () => FakeAnswer]>([
  ['fails', () => ({ status: 500 })],
  ['is answered after the next sign-in', () => ({ body: { session: startNewSession() } })],
])('keeps the token when unregistering %s', async (_, answer) => {
  await service.storeToken('this-phone');
  respond = answer;
  await service.unregisterToken('bearer');
  expect(await service.getStoredToken()).toBe('this-phone');
});

it('registers nothing for an account that has opted out, or has left meanwhile', async () => {
  await service.reconnectAfterLogin(false);
  const late = service.reconnectAfterLogin();
  startNewSession();
  await late;
  expect([calls(), await service.getStoredToken()]).toEqual([[], null]);
});

it('registers the next visitor while a former one’s token is still being deleted, and after', async () => {
  let token = 'former';
  let endDeletion = () => {};
  jest.spyOn(push, 'getToken').mockImplementation(async () => token);
  jest
    .spyOn(push, 'deleteToken')
    .mockReturnValue(new Promise((resolve) => (endDeletion = resolve)));
  await storage.setItemAsync(FORMER_PUSH_TOKEN, 'true');

  jest.useFakeTimers();
  const registration = service.reconnectAfterLogin();
  await jest.advanceTimersByTimeAsync(3000);
  jest.useRealTimers();
  await registration;
  expect(calls()).toMatchObject([['register', { fcmToken: 'former' }]]);

  token = 'next';
  endDeletion();
  await new Promise(setImmediate);
  expect(calls()[1]).toMatchObject(['register', { fcmToken: 'next' }]);
  expect(await service.getStoredToken()).toBe('next');
});

it('reports a message in the foreground even if it can’t be shown', async () => {
  const watch = jest.spyOn(push, 'watchMessages');
  jest.spyOn(push, 'showNotice').mockRejectedValue(new Error('No channel'));
  await new Promise<void>((told) => {
    service.setupForegroundHandler(told);
    watch.mock.calls[0]?.[0]({ title: 'Rain', body: '', data: {} });
  });
  expect(push.showNotice).toHaveBeenCalledWith({ title: 'Rain', body: '', data: {} });
});

it('reconnects once for each person', async () => {
  const reconnect = jest.spyOn(pushNotificationService, 'reconnectAfterLogin').mockResolvedValue();
  const { rerender } = await renderHook(
    (user: Partial<SessionUser> | null) => usePushTokenSync(user as SessionUser | null, false),
    { initialProps: null },
  );
  for (const [user, times] of [
    [{ id: 'mei' }, 1],
    [{ id: 'mei', _sfId: 'c1', notificationOptIn: true }, 1],
    [{ id: 'mei' }, 1],
    [{ id: 'ken', _sfId: 'c2' }, 2],
    [null, 2],
    [{ id: 'ken', _sfId: 'c2' }, 3],
  ] as const) {
    await rerender(user);
    expect(reconnect).toHaveBeenCalledTimes(times);
  }
});
