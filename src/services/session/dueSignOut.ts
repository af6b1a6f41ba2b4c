import { STORAGE_KEYS } from '../../config/storageKeys';
import { storage } from '../../platform/storage';
import { logError } from '../../utils/logError';
import { changeStoredSession, currentSession, deleteEntries } from './storedSession';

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

/**
 * Marks the sign-out after the deletion of the account as due, and deletes the tokens. The back end
 * refuses them from now on, which other calls would report as an expired session. Never rejects.
 */
export async function markAccountAsDeleted(): Promise<void> {
  await markSignOutAsDue();
  try {
    const tokens = [STORAGE_KEYS.ACCESS_TOKEN, STORAGE_KEYS.REFRESH_TOKEN];
    await changeStoredSession(currentSession(), () => deleteEntries(tokens));
  } catch (error) {
    logError('[Session] Failed to delete the tokens of a deleted account:', error);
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
