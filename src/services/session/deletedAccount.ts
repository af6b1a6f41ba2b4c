import { STORAGE_KEYS } from '../../config/storageKeys';
import { storage } from '../../platform/storage';
import { logError } from '../../utils/logError';
import { changeStoredSession, currentSession } from './storedSession';

/**
 * Stores that the account was deleted. The sign-out only runs once the user has read the notice. If
 * the app is closed before, the next start finds this entry and signs out. Never rejects.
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

/** Never rejects. If the entry can't be read, a later start will find it. */
export async function isAccountDeleted(): Promise<boolean> {
  try {
    return (await storage.getItemAsync(STORAGE_KEYS.ACCOUNT_DELETED)) !== null;
  } catch (error) {
    logError('[Session] Failed to read whether the account was deleted:', error);
    return false;
  }
}
