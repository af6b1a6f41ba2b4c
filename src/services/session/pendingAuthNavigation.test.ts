import { STORAGE_KEYS } from '../../config/storageKeys';
import { storage } from '../../platform/storage';
import { takePendingStep } from './pendingAuthNavigation';

const KEY = STORAGE_KEYS.PENDING_AUTH_NAVIGATION;
const record = (age: number) =>
  JSON.stringify({ screen: 'NEW_USER', user: { id: 'ann' }, timestamp: Date.now() - age });

beforeEach(() => {
  jest.useFakeTimers();
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
});

it.each([
  ['fresh', record(9_000), true],
  ['10 seconds old', record(10_000), false],
  ['without a visitor', JSON.stringify({ screen: 'NEW_USER', timestamp: Date.now() }), false],
  ['broken', '{"screen":', false],
])('takes a step that is %s, once', async (_, stored, isTaken) => {
  await storage.setItemAsync(KEY, stored);
  expect((await takePendingStep()) !== null).toBe(isTaken);
  expect(await storage.getItemAsync(KEY)).toBeNull();
});
