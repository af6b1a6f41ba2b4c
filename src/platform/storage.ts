import AsyncStorage from '@react-native-async-storage/async-storage';

import { secureStore } from './secureStore';
import type { KeyValueStore } from './storage.types';

/**
 * The secure store: tokens, the user, hand-offs, the device key's state, offline QR payloads, open
 * payments.
 */
export const storage: KeyValueStore = secureStore;

/**
 * The plain store, for flags and copies that need no protection. It wraps `AsyncStorage`, which
 * code that lists or removes many keys uses directly.
 */
export const cacheStorage: KeyValueStore = {
  getItemAsync: (key) => AsyncStorage.getItem(key),
  setItemAsync: (key, value) => AsyncStorage.setItem(key, value),
  deleteItemAsync: (key) => AsyncStorage.removeItem(key),
};
