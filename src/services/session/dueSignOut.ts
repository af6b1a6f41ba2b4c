import { STORAGE_KEYS } from '../../config/storageKeys';
import { storage } from '../../platform/storage';
import { logError } from '../../utils/logError';
import {
  changeStoredSession,
  currentSession,
  deleteEntries,
  startNewSession,
} from './storedSession';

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
 * Ends the session of a deleted account, while its notice is still shown. The back end refuses the
 * tokens from now on, and other calls would report that as an expired session. Never rejects.
 */
export async function endDeletedSession(): Promise<void> {
  const session = startNewSession();
  await markSignOutAsDue();
  try {
    const tokens = [STORAGE_KEYS.ACCESS_TOKEN, STORAGE_KEYS.REFRESH_TOKEN];
    await changeStoredSession(session, () => deleteEntries(tokens));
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
