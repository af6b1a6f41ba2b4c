import { CURRENT_AUTH_SCHEMA_VERSION, STORAGE_KEYS } from '../config/storageKeys';
import { cacheStorage } from '../platform/storage';
import {
  clearAllAuthData,
  ensureAuthSchemaVersion,
  validateStoredTokens,
} from '../services/session/authData';
import { authService } from '../services/session/authService';
import { isAccountDeleted } from '../services/session/deletedAccount';
import { validateEnvironment } from '../services/session/environment';
import { settleFirstLaunch } from '../services/session/firstLaunch';
import {
  currentSession,
  hasDecidedSince,
  isCurrentSession,
} from '../services/session/storedSession';
import type { SessionUser } from '../services/session/sessionUser';
import { holdsOwnData, updateStoredUser } from '../services/session/storedUser';
import { runEach, sweepFormerVisitor } from '../services/session/visitorData';
import { languageService } from '../services/user/languageService';
import { errorFacts, logError } from '../utils/logError';
import { signOut } from './sessionSignOut';
import { EXPIRED, messageOf, type SetSession, SIGNED_OUT } from './sessionState';

/** A session in a layout that this version doesn't know can't be read; one without a stamp can. */
async function settleLayout(): Promise<void> {
  const stamp = await cacheStorage.getItemAsync(STORAGE_KEYS.AUTH_SCHEMA_VERSION).catch(() => null);
  if (stamp === CURRENT_AUTH_SCHEMA_VERSION) return;
  if (stamp !== null) await clearAllAuthData();
  await ensureAuthSchemaVersion();
}

/** The sweep at this visitor's sign-in may have failed: the phone then keeps nothing for them. */
async function finishSweep(user: SessionUser): Promise<void> {
  if (await holdsOwnData()) return;
  await sweepFormerVisitor();
  await runEach({ 'Taking over the phone': () => updateStoredUser(user) });
}

/**
 * Shows the visitor of last time at once, also without a network, and then asks the back end who it
 * is. Never fails: a session that can't be trusted ends on the sign-in stack.
 */
export async function restoreSession(set: SetSession): Promise<void> {
  set({ isLoading: true });
  try {
    // The restore then finds nobody, and says what the screens show.
    if (await isAccountDeleted()) await signOut(() => undefined);
    await settleLayout();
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
      console.warn('[AuthStore] The stored user is unreadable');
      return;
    }
    await finishSweep(user);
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

/** Behind the screens that already show the stored user. */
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
