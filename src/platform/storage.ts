import AsyncStorage from '@react-native-async-storage/async-storage';

import { secureStore } from './secureStore';
import type { KeyValueStore } from './storage.types';

/** The secure store: tokens, the user, hand-offs, device-key state, offline QR payloads. */
export const storage: KeyValueStore = secureStore;

/**
 * The plain store, for markers and copies that need no protection. It writes into `AsyncStorage`,
 * which code that lists or sweeps keys uses directly.
 */
export const cacheStorage: KeyValueStore = {
  getItemAsync: (key) => AsyncStorage.getItem(key),
  setItemAsync: (key, value) => AsyncStorage.setItem(key, value),
  deleteItemAsync: (key) => AsyncStorage.removeItem(key),
};
