import { CURRENT_AUTH_SCHEMA_VERSION, STORAGE_KEYS } from '../config/storageKeys';
import { cacheStorage } from '../platform/storage';
import {
  clearAllAuthData,
  ensureAuthSchemaVersion,
  validateStoredTokens,
} from '../services/session/authData';
import { authService } from '../services/session/authService';
import { isSignOutDue } from '../services/session/dueSignOut';
import { validateEnvironment } from '../services/session/environment';
import { settleFirstLaunch } from '../services/session/firstLaunch';
import type { SessionUser } from '../services/session/sessionUser';
import {
  currentSession,
  hasDecidedSince,
  isCurrentSession,
} from '../services/session/storedSession';
import { holdsDataOf, updateStoredUser } from '../services/session/storedUser';
import { deleteFormerCopies, runEach } from '../services/session/visitorData';
import { languageService } from '../services/user/languageService';
import { errorFacts, logError } from '../utils/logError';
import { signOut } from './sessionSignOut';
import { EXPIRED, messageOf, type SetSession, SIGNED_OUT } from './sessionState';

/**
 * Clears a session that was stored in a layout that this version can't read. One without a version
 * number is readable.
 */
async function clearOutdatedSession(): Promise<void> {
  const stamp = await cacheStorage.getItemAsync(STORAGE_KEYS.AUTH_SCHEMA_VERSION).catch(() => null);
  if (stamp === CURRENT_AUTH_SCHEMA_VERSION) return;
  if (stamp !== null) await clearAllAuthData(`stored in layout ${stamp}`);
  await ensureAuthSchemaVersion();
}

/**
 * Repeats the clean-up of the former user's data if it failed at the sign-in: until it has worked,
 * the phone stores nothing for this user.
 */
async function retryFormerVisitorCleanup(user: SessionUser): Promise<void> {
  // If the owner can't be read, these may be the user's own codes.
  if (await holdsDataOf(user).catch(() => true)) return;
  await deleteFormerCopies();
  await runEach({ 'Taking over the phone': () => updateStoredUser(user) });
}

/**
 * Restores the stored session, also offline, and then refreshes the user from the back end. Never
 * rejects: without a valid session, the sign-in shows.
 */
export async function restoreSession(set: SetSession): Promise<void> {
  set({ isLoading: true });
  try {
    // The last sign-out was interrupted, so it runs again. The rest of the restore then finds no
    // session, and updates the state itself.
    if (await isSignOutDue()) await signOut(() => undefined);
    await clearOutdatedSession();
    await settleFirstLaunch();
    const isSameEnvironment = await validateEnvironment();
    if (!isSameEnvironment || !(await validateStoredTokens())) {
      console.log(
        isSameEnvironment
          ? '❌ [AuthStore] No valid tokens'
          : '⚠️ [AuthStore] Environment changed - clearing state',
      );
      set(SIGNED_OUT);
      await languageService.initializeLanguage();
      return;
    }
    if (!(await authService.isAuthenticated())) {
      await languageService.initializeLanguage();
      return;
    }
    const user = await authService.getStoredUser();
    if (!user) {
      logError('[AuthStore]', 'The stored user is unreadable');
      return;
    }
    await retryFormerVisitorCleanup(user);
    set({ user });
    await languageService.reconcileAfterAuth(user.languagePreference);
  } catch (error) {
    logError('❌ [AuthStore] loadStoredAuth error:', error);
    set({ error: messageOf(error, 'Failed to load authentication') });
    return;
  } finally {
    set({ isLoading: false });
  }
  await refreshUser(set);
}

/** Runs in the background, while the screens show the stored user. */
async function refreshUser(set: SetSession): Promise<void> {
  const session = currentSession();
  try {
    const user = await authService.getCurrentUser();
    if (user) {
      if (!isCurrentSession(session)) return;
      set({ user: { ...user, languagePreference: languageService.getCurrentLanguage() } });
      await languageService.reconcileAfterAuth(user.languagePreference);
    } else if (!(await authService.isAuthenticated()) && !hasDecidedSince(session)) {
      set(EXPIRED);
    }
  } catch (error) {
    console.warn(
      '⚠️ [AuthStore] Failed to refresh user data (keeping stored data):',
      errorFacts(error),
    );
  }
}
