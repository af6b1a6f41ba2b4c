import * as SecureStore from 'expo-secure-store';

import type { KeyValueStore } from './storage.types';

/**
 * The entries that were read or written since the start. The phone decrypts an entry each time it
 * is read, one after the other, which takes some phones long.
 */
const known = new Map<string, Promise<string | null>>();

/** An entry that couldn't be read is read again. */
function remember(key: string, entry: Promise<string | null>): Promise<string | null> {
  known.set(key, entry);
  entry.catch(() => known.get(key) === entry && known.delete(key));
  return entry;
}

/** A read waits for the latest write. If that fails, the phone is asked what it holds. */
function write(key: string, value: string | null, writing: Promise<void>): Promise<void> {
  const settle = async () => {
    try {
      await writing;
      return value;
    } catch {
      return SecureStore.getItemAsync(key);
    }
  };
  void remember(key, settle());
  return writing;
}

export const secureStore: KeyValueStore = {
  getItemAsync: (key) => known.get(key) ?? remember(key, SecureStore.getItemAsync(key)),
  setItemAsync: (key, value) => write(key, value, SecureStore.setItemAsync(key, value)),
  deleteItemAsync: (key) => write(key, null, SecureStore.deleteItemAsync(key)),
};
