import AsyncStorage from '@react-native-async-storage/async-storage';

import { STORAGE_KEYS } from '../../config/storageKeys';
import { cacheStorage, storage } from '../../platform/storage';
import { logError } from '../../utils/logError';
import { clearAllAuthData } from './authData';

const { ACCESS_TOKEN, IS_FIRST_LAUNCH, REFRESH_TOKEN } = STORAGE_KEYS;

/**
 * Older versions kept this flag in the secure store, so an update from one isn't a first launch.
 */
async function markAsStarted(): Promise<{ wasMarked: boolean }> {
  if ((await cacheStorage.getItemAsync(IS_FIRST_LAUNCH)) !== null) return { wasMarked: true };

  const oldMark = await storage.getItemAsync(IS_FIRST_LAUNCH);
  const wasMarked = oldMark !== null && (await AsyncStorage.getAllKeys()).length > 0;
  await cacheStorage.setItemAsync(IS_FIRST_LAUNCH, 'false');
  await storage.deleteItemAsync(IS_FIRST_LAUNCH).catch(() => {});
  return { wasMarked };
}

/**
 * Tells whether this is the first launch after an installation, and records the launch. The secure
 * store can survive an uninstall, so a session that is still in it is deleted at the first launch.
 */
export async function settleFirstLaunch(): Promise<boolean> {
  try {
    if ((await markAsStarted()).wasMarked) return false;
  } catch (error) {
    // An error of the plain store (full or broken) doesn't mean a new installation. The flag is
    // kept in the secure store, so that the next launch isn't taken for the first one either.
    logError('[Session] The first-launch mark is out of reach:', error);
    await storage.setItemAsync(IS_FIRST_LAUNCH, 'false').catch(() => {});
    return false;
  }

  const tokens = await Promise.all(
    [ACCESS_TOKEN, REFRESH_TOKEN].map((key) => storage.getItemAsync(key)),
  );
  if (tokens.some((token) => token !== null)) {
    await clearAllAuthData('left by a former installation');
  }
  return true;
}
