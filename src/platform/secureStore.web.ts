import { openDatabase, requestResult } from './indexedDb.web';
import type { KeyValueStore } from './storage.types';

/**
 * In a browser the secure entries are in IndexedDB and not with the plain ones in local storage: a
 * sign-out clears those by listing all keys, and would delete the language and the device key's
 * state.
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
