import { STORAGE_KEYS } from '../../config/storageKeys';
import { storage } from '../../platform/storage';
import { logError } from '../../utils/logError';
import { changeStoredSession, currentSession } from './storedSession';

/**
 * Stores that a sign-out has begun, or that the account was deleted and its notice is still shown.
 * If the app is closed before the end, the next start finds this entry and signs out. Never rejects.
 */
export async function markSignOutAsDue(): Promise<void> {
  try {
    await changeStoredSession(currentSession(), () =>
      storage.setItemAsync(STORAGE_KEYS.SIGN_OUT_DUE, 'true'),
    );
  } catch (error) {
    logError('[Session] Failed to mark the sign-out as due:', error);
  }
}

/** Never rejects. If the entry can't be read, a later start will find it. */
export async function isSignOutDue(): Promise<boolean> {
  try {
    return (await storage.getItemAsync(STORAGE_KEYS.SIGN_OUT_DUE)) !== null;
  } catch (error) {
    logError('[Session] Failed to read whether a sign-out is due:', error);
    return false;
  }
}
