import { STORAGE_KEYS } from '../../config/storageKeys';
import { storage } from '../../platform/storage';
import { logError } from '../../utils/logError';
import { changeStoredSession, currentSession } from './storedSession';

/**
 * The sign-out after a deletion waits until the visitor has read the notice. If the app is closed
 * before, the next start finds this mark and signs out. Never fails.
 */
export async function markAccountAsDeleted(): Promise<void> {
  try {
    await changeStoredSession(currentSession(), () =>
      storage.setItemAsync(STORAGE_KEYS.ACCOUNT_DELETED, 'true'),
    );
  } catch (error) {
    logError('[Session] Failed to mark the account as deleted:', error);
  }
}

/** Never fails: a mark that can't be read now is found by a later start. */
export async function isAccountDeleted(): Promise<boolean> {
  try {
    return (await storage.getItemAsync(STORAGE_KEYS.ACCOUNT_DELETED)) !== null;
  } catch (error) {
    logError('[Session] Failed to read whether the account was deleted:', error);
    return false;
  }
}
