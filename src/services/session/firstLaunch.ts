import AsyncStorage from '@react-native-async-storage/async-storage';

import { STORAGE_KEYS } from '../../config/storageKeys';
import { cacheStorage, storage } from '../../platform/storage';
import { clearAllAuthData } from './authData';

const { ACCESS_TOKEN, IS_FIRST_LAUNCH, REFRESH_TOKEN } = STORAGE_KEYS;

/**
 * Tells whether this is the first start of an install, and marks it as started. The secure store
 * can outlive the app: after a reinstall it may still hold a session that nobody expects, which
 * goes. Older builds kept the mark in the secure store; an update from one is no first start.
 */
export async function settleFirstLaunch(): Promise<boolean> {
  if ((await cacheStorage.getItemAsync(IS_FIRST_LAUNCH)) !== null) return false;

  const oldMark = await storage.getItemAsync(IS_FIRST_LAUNCH);
  if (oldMark !== null && (await AsyncStorage.getAllKeys()).length > 0) {
    await cacheStorage.setItemAsync(IS_FIRST_LAUNCH, oldMark);
    return false;
  }

  const tokens = await Promise.all(
    [ACCESS_TOKEN, REFRESH_TOKEN].map((key) => storage.getItemAsync(key)),
  );
  if (tokens.some((token) => token !== null)) await clearAllAuthData();
  await storage.deleteItemAsync(IS_FIRST_LAUNCH).catch(() => {});
  await cacheStorage.setItemAsync(IS_FIRST_LAUNCH, 'false');
  return true;
}
