/** @jest-environment node */
import { createPublicKey, verify } from 'node:crypto';

import { deviceKeys } from './deviceKey.web';

jest.unmock('./deviceKey.web');

/** Node has no IndexedDB, so this object store keeps its entries in a map. */
const mockEntries = new Map<string, CryptoKeyPair>();
// The fake store returns plain values instead of requests, so `requestResult` only has to pass
// them through. The real signing and encoding code still runs.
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
  // Non-extractable: WebCrypto refuses to export this key.
  expect(mockEntries.get('one')?.privateKey.extractable).toBe(false);

  const key = createPublicKey({
    key: Buffer.from(publicKey, 'base64'),
    format: 'der',
    type: 'spki',
  });
  // Enough signatures to include numbers with leading zeros, and numbers that need a zero in front.
  for (let round = 0; round < 600; round += 1) {
    // The first character takes several bytes in UTF-8, so a different encoding of the text would
    // fail the check.
    const text = `潮 ${round}`;
    const { signature } = await deviceKeys.sign(text, 'one');
    // Node expects DER by default, so the two bare numbers of WebCrypto would not verify. About 1
    // number in 256 starts with a zero byte, which makes some 5 among these 1200.
    expect(verify('sha256', Buffer.from(text), key, Buffer.from(signature, 'base64'))).toBe(true);
  }
});

test('replaces, forgets and misses keys by name', async () => {
  const first = await deviceKeys.generateKeyPair('two');
  const second = await deviceKeys.generateKeyPair('two');
  // The second pair took the place of the first under the same alias.
  expect(first.publicKey).not.toBe(second.publicKey);
  expect(await deviceKeys.keyExists('two')).toBe(true);
  await deviceKeys.deleteKey('two');
  expect(await deviceKeys.keyExists('two')).toBe(false);
  // After the deletion, signing must fail instead of making a new key.
  await expect(deviceKeys.sign('', 'two')).rejects.toThrow('There is no device key');
});
