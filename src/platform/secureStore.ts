import * as SecureStore from 'expo-secure-store';

import type { KeyValueStore } from './storage.types';

/**
 * The entries that were read or written since the start. The phone decrypts an entry at each read,
 * and one after the other, which takes long on some phones.
 */
const known = new Map<string, Promise<string | null>>();

/** An entry that couldn't be read is read again. */
function remember(key: string, entry: Promise<string | null>): Promise<string | null> {
  known.set(key, entry);
  entry.catch(() => known.get(key) === entry && known.delete(key));
  return entry;
}

/** Reads wait for the last write. If it fails, the phone is asked what it holds. */
function write(key: string, value: string | null, writing: Promise<void>): Promise<void> {
  const readAgain = () => SecureStore.getItemAsync(key);
  void remember(
    key,
    writing.then(() => value, readAgain),
  );
  return writing;
}

export const secureStore: KeyValueStore = {
  getItemAsync: (key) => known.get(key) ?? remember(key, SecureStore.getItemAsync(key)),
  setItemAsync: (key, value) => write(key, value, SecureStore.setItemAsync(key, value)),
  deleteItemAsync: (key) => write(key, null, SecureStore.deleteItemAsync(key)),
};
