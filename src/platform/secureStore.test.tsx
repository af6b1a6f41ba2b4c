import * as SecureStore from 'expo-secure-store';

import { createQueue } from '../utils/createQueue';
import type { KeyValueStore } from './storage.types';

jest.unmock('./secureStore');
jest.mock('expo-secure-store');
const phone = jest.mocked(SecureStore);

const { secureStore } = jest.requireActual<typeof import('./secureStore')>('./secureStore');

/** Like the phone, this runs the calls one after the other. */
const enqueue = createQueue();
const entries = new Map<string, string>();
let isRefused = false;

function change(apply: () => unknown): Promise<void> {
  const fails = isRefused;
  return enqueue(async () => {
    if (fails) throw new Error('refused');
    apply();
  });
}

beforeEach(() => {
  phone.getItemAsync.mockImplementation((key) => enqueue(async () => entries.get(key) ?? null));
  phone.setItemAsync.mockImplementation((key, value) => change(() => entries.set(key, value)));
  phone.deleteItemAsync.mockImplementation((key) => change(() => entries.delete(key)));
});

test('an entry is decrypted once, however often it is read or written', async () => {
  entries.set('a', 'old');
  const read = () => secureStore.getItemAsync('a');
  expect(await Promise.all([read(), read()])).toEqual(['old', 'old']);
  await secureStore.setItemAsync('a', 'new');
  expect(await read()).toBe('new');
  await secureStore.deleteItemAsync('a');
  expect(await read()).toBeNull();
  expect(phone.getItemAsync).toHaveBeenCalledTimes(1);
});

test('an entry that couldn’t be read is read again', async () => {
  entries.set('b', 'old');
  phone.getItemAsync.mockRejectedValueOnce(new Error('busy'));
  await expect(secureStore.getItemAsync('b')).rejects.toThrow('busy');
  expect(await secureStore.getItemAsync('b')).toBe('old');
});

const STEPS = ['read', 'write', 'refused write', 'deletion', 'refused deletion'];
const sequencesOf = (length: number): string[][] =>
  length === 0
    ? [[]]
    : sequencesOf(length - 1).flatMap((steps) => STEPS.map((step) => [...steps, step]));

function run(store: KeyValueStore, key: string, step: string, value: string) {
  isRefused = step.startsWith('refused');
  if (step === 'read') return store.getItemAsync(key);
  return step.endsWith('write') ? store.setItemAsync(key, value) : store.deleteItemAsync(key);
}

test.each([
  ['each waits for the one before', true],
  ['all overlap', false],
])('a read gives what the phone holds after any four steps, if %s', async (_case, isInTurn) => {
  for (const steps of sequencesOf(4)) {
    const key = `${steps.join('-').replaceAll(' ', '_')}-${isInTurn}`;
    const outcomes = [secureStore, phone].map(async (store, place) => {
      const running: Promise<unknown>[] = [];
      for (const [index, step] of steps.entries()) {
        const outcome = run(store, `${key}${place}`, step, String(index)).catch(String);
        running.push(outcome);
        if (isInTurn) await outcome;
      }
      const last = await store.getItemAsync(`${key}${place}`);
      // While steps overlap, a read in between may give the value before or after the next one.
      return isInTurn ? [...(await Promise.all(running)), last] : last;
    });
    const [remembered, held] = await Promise.all(outcomes);
    expect([steps, remembered]).toEqual([steps, held]);
  }
});
