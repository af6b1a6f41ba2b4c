import type { DeviceKeys } from './deviceKey.types';
import { openDatabase, requestResult } from './indexedDb.web';

/**
 * The key pairs are stored in IndexedDB as non-extractable keys: not even this page can read the
 * private one.
 */
const PAIRS = 'pairs';

const store = async (mode: IDBTransactionMode) =>
  (await openDatabase('device-keys', PAIRS)).transaction(PAIRS, mode).objectStore(PAIRS);

const readPair = async (alias: string) =>
  requestResult<CryptoKeyPair | undefined>((await store('readonly')).get(alias));

const toBase64 = (bytes: Iterable<number>) => btoa(String.fromCharCode(...bytes));

/**
 * A DER integer: without leading zeros, but with one where the first bit would make it negative.
 */
function derInteger(bytes: Uint8Array): number[] {
  const start = bytes.findIndex((byte) => byte !== 0);
  const digits = [...bytes.slice(start)];
  if ((digits[0] ?? 0) > 127) digits.unshift(0);
  return [0x02, digits.length, ...digits];
}

/**
 * Converts a signature of WebCrypto, which is two numbers in a row, to DER, which Android and the
 * gates use.
 */
export function toDer(signature: Uint8Array): number[] {
  const half = signature.length / 2;
  const numbers = [signature.slice(0, half), signature.slice(half)].flatMap(derInteger);
  return [0x30, numbers.length, ...numbers];
}

export const deviceKeys: DeviceKeys = {
  async keyExists(alias) {
    return (await readPair(alias)) !== undefined;
  },
  /** WebCrypto exists on secure pages only: over HTTPS, or on localhost. */
  async isSecureElementAvailable() {
    return (globalThis.crypto as Partial<Crypto> | undefined)?.subtle !== undefined;
  },
  async generateKeyPair(alias) {
    const algorithm = { name: 'ECDSA', namedCurve: 'P-256' };
    const pair = await crypto.subtle.generateKey(algorithm, false, ['sign', 'verify']);
    const publicKey = await crypto.subtle.exportKey('spki', pair.publicKey);
    await requestResult((await store('readwrite')).put(pair, alias));
    return {
      publicKey: toBase64(new Uint8Array(publicKey)),
      keyAlias: alias,
      isHardwareBacked: false,
    };
  },
  async sign(text, alias) {
    const pair = await readPair(alias);
    if (!pair) throw new Error('There is no device key');
    const algorithm = { name: 'ECDSA', hash: 'SHA-256' };
    const bytes = new TextEncoder().encode(text);
    const signature = await crypto.subtle.sign(algorithm, pair.privateKey, bytes);
    return { signature: toBase64(toDer(new Uint8Array(signature))) };
  },
  async deleteKey(alias) {
    await requestResult((await store('readwrite')).delete(alias));
    return true;
  },
};
