import AsyncStorage from '@react-native-async-storage/async-storage';
import { focusManager, onlineManager } from '@tanstack/react-query';
import { AppState } from 'react-native';

import { queryClient } from '../config/queryClient';
import { STORAGE_KEYS } from '../config/storageKeys';
import { loadFontsAsync } from '../platform/fonts';
import { watchNetwork } from '../platform/network';
import { cacheStorage, storage } from '../platform/storage';
import { sanityService } from '../services/content/sanityService';
import { installReferrerTracker } from '../services/links/installReferrerTracker';
import { readHandoffs } from '../services/session/handoffs';
import { initializeApp } from './initializeApp';

jest.mock('../platform/fonts', () => ({ loadFontsAsync: jest.fn(async () => {}) }));

const { ACCESS_TOKEN, APP_VERSION, IS_FIRST_LAUNCH } = STORAGE_KEYS;
const clearContent = jest.spyOn(sanityService, 'clearAllCaches').mockResolvedValue();
const track = jest.spyOn(installReferrerTracker, 'trackInstallReferrer').mockResolvedValue(null);
jest.spyOn(console, 'warn').mockImplementation(() => {});
const errors = jest.spyOn(console, 'error').mockImplementation(() => {});

beforeEach(async () => {
  jest.clearAllMocks();
  await AsyncStorage.clear();
  for (const key of [ACCESS_TOKEN, APP_VERSION, IS_FIRST_LAUNCH])
    await storage.deleteItemAsync(key);
  queryClient.setQueryData(['tickets'], 'cached');
});

afterAll(() => queryClient.clear());

it('clears cached content only when another version stored it', async () => {
  await initializeApp();
  expect(clearContent).not.toHaveBeenCalled();

  await storage.setItemAsync(APP_VERSION, '0.9.0');
  await initializeApp();
  expect(clearContent).toHaveBeenCalledTimes(1);
  expect(queryClient.getQueryData(['tickets'])).toBeUndefined();
  expect(await storage.getItemAsync(APP_VERSION)).not.toBe('0.9.0');
});

it('deletes a session that is left from before a reinstall, but keeps it after an update', async () => {
  await storage.setItemAsync(ACCESS_TOKEN, 'left over');
  await initializeApp();
  expect(await storage.getItemAsync(ACCESS_TOKEN)).toBeNull();
  expect(await cacheStorage.getItemAsync(IS_FIRST_LAUNCH)).toBe('false');

  await AsyncStorage.clear();
  await cacheStorage.setItemAsync('user_favorites', '[]');
  await storage.setItemAsync(IS_FIRST_LAUNCH, 'false');
  await storage.setItemAsync(ACCESS_TOKEN, 'in use');
  await initializeApp();
  expect(await storage.getItemAsync(ACCESS_TOKEN)).toBe('in use');
});

it('doesn’t wait for the deferred deep link, and keeps its claim', async () => {
  let answer = (_destination: string) => {};
  track.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
  await initializeApp();
  answer('https://fair.example/tickets/claim/ab12');

  await initializeApp();
  expect(track).toHaveBeenCalledTimes(1);
  expect(await readHandoffs()).toEqual([{ kind: 'claim', token: 'ab12' }]);
});

it('tells the queries when the network goes and returns', async () => {
  await initializeApp();
  for (const isOnline of [false, true]) {
    jest.mocked(watchNetwork).mock.lastCall?.[0](isOnline);
    expect(onlineManager.isOnline()).toBe(isOnline);
  }
});

it('tells the queries when the user returns to the app, but never that it was left', async () => {
  const watch = jest.spyOn(AppState, 'addEventListener');
  await initializeApp();
  const report = jest.fn();
  const unsubscribe = focusManager.subscribe(report);
  for (const state of ['background', 'active'] as const) watch.mock.lastCall?.[1](state);
  unsubscribe();
  expect(report.mock.calls).toEqual([[true]]);
});

it('goes on after a step that failed', async () => {
  jest.mocked(loadFontsAsync).mockRejectedValueOnce(new Error('no files'));
  await storage.setItemAsync(APP_VERSION, '0.9.0');
  clearContent.mockRejectedValueOnce(new Error('no store'));
  await initializeApp();
  expect(errors.mock.calls.map(([line]) => line)).toEqual([
    'Font loading failed:',
    '❌ [App] Error checking app version:',
  ]);
  expect(await cacheStorage.getItemAsync(IS_FIRST_LAUNCH)).toBe('false');
});
