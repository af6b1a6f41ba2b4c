/** @jest-environment node */
import { createPublicKey, verify } from 'node:crypto';

import { deviceKeys } from './deviceKey.web';

jest.unmock('./deviceKey.web');

/** Neither Node nor the test browser has a database: an object store of a map. */
const mockEntries = new Map<string, CryptoKeyPair>();
jest.mock('./indexedDb.web', () => {
  const objectStore = () => ({
    get: (key: string) => mockEntries.get(key),
    put: (value: CryptoKeyPair, key: string) => mockEntries.set(key, value),
    delete: (key: string) => mockEntries.delete(key),
  });
  return {
    openDatabase: async () => ({ transaction: () => ({ objectStore }) }),
    requestResult: async (result: unknown) => result,
  };
});

test('signs as the phone does, with a key that nobody can read', async () => {
  const { publicKey } = await deviceKeys.generateKeyPair('one');
  expect(mockEntries.get('one')?.privateKey.extractable).toBe(false);

  const key = createPublicKey({
    key: Buffer.from(publicKey, 'base64'),
    format: 'der',
    type: 'spki',
  });
  // Enough to meet numbers that begin with a zero, and such that would look negative.
  for (let round = 0; round < 600; round += 1) {
    const text = `潮 ${round}`;
    const { signature } = await deviceKeys.sign(text, 'one');
    expect(verify('sha256', Buffer.from(text), key, Buffer.from(signature, 'base64'))).toBe(true);
  }
});

test('replaces, forgets and misses keys by name', async () => {
  const first = await deviceKeys.generateKeyPair('two');
  const second = await deviceKeys.generateKeyPair('two');
  expect(first.publicKey).not.toBe(second.publicKey);
  expect(await deviceKeys.keyExists('two')).toBe(true);
  await deviceKeys.deleteKey('two');
  expect(await deviceKeys.keyExists('two')).toBe(false);
  await expect(deviceKeys.sign('', 'two')).rejects.toThrow('There is no device key');
});
