import { openDatabase, requestResult } from './indexedDb.web';
import type { KeyValueStore } from './storage.types';

/**
 * In a browser the entries live in IndexedDB, away from the plain store: a sign-out lists and
 * removes every key there, and must not find the language or the device key's state.
 */
const ENTRIES = 'entries';

const store = async (mode: IDBTransactionMode) =>
  (await openDatabase('secure-store', ENTRIES)).transaction(ENTRIES, mode).objectStore(ENTRIES);

export const secureStore: KeyValueStore = {
  async getItemAsync(key) {
    const value: unknown = await requestResult((await store('readonly')).get(key));
    return typeof value === 'string' ? value : null;
  },
  async setItemAsync(key, value) {
    await requestResult((await store('readwrite')).put(value, key));
  },
  async deleteItemAsync(key) {
    await requestResult((await store('readwrite')).delete(key));
  },
};
