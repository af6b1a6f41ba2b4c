import AsyncStorage from '@react-native-async-storage/async-storage';

import { STORAGE_KEYS } from '../../config/storageKeys';
import { cacheStorage, storage } from '../../platform/storage';
import { logError } from '../../utils/logError';
import { clearAllAuthData } from './authData';

const { ACCESS_TOKEN, IS_FIRST_LAUNCH, REFRESH_TOKEN } = STORAGE_KEYS;

/** Older builds kept the mark in the secure store; an update from one is no first start. */
async function markAsStarted(): Promise<{ wasMarked: boolean }> {
  if ((await cacheStorage.getItemAsync(IS_FIRST_LAUNCH)) !== null) return { wasMarked: true };

  const oldMark = await storage.getItemAsync(IS_FIRST_LAUNCH);
  const wasMarked = oldMark !== null && (await AsyncStorage.getAllKeys()).length > 0;
  await cacheStorage.setItemAsync(IS_FIRST_LAUNCH, 'false');
  await storage.deleteItemAsync(IS_FIRST_LAUNCH).catch(() => {});
  return { wasMarked };
}

/**
 * Tells whether this is the first start of an install, and marks it as started. The secure store
 * can outlive the app: after a reinstall it may still hold a session that nobody expects, which goes.
 */
export async function settleFirstLaunch(): Promise<boolean> {
  try {
    if ((await markAsStarted()).wasMarked) return false;
  } catch (error) {
    // A plain store that is full or broken is no sign of a reinstall, now or once it works again.
    logError('[Session] The first-launch mark is out of reach:', error);
    await storage.setItemAsync(IS_FIRST_LAUNCH, 'false').catch(() => {});
    return false;
  }

  const tokens = await Promise.all(
    [ACCESS_TOKEN, REFRESH_TOKEN].map((key) => storage.getItemAsync(key)),
  );
  if (tokens.some((token) => token !== null)) await clearAllAuthData();
  return true;
}
