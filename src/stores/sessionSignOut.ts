import AsyncStorage from '@react-native-async-storage/async-storage';

import { queryClient } from '../config/queryClient';
import { STORAGE_KEYS } from '../config/storageKeys';
import { storage } from '../platform/storage';
import { apiClient } from '../services/api/apiClient';
import { shouldRefreshToken } from '../services/api/tokens';
import { sanityService } from '../services/content/sanityService';
import { pushNotificationService } from '../services/push/pushNotificationService';
import { AUTH_DATA_KEYS } from '../services/session/authData';
import { authService } from '../services/session/authService';
import { markSignOutAsDue } from '../services/session/dueSignOut';
import { stateRegistry } from '../services/session/stateRegistry';
import {
  changeStoredSession,
  deleteEntries,
  hasDecidedSince,
  isCurrentSession,
  startNewSession,
} from '../services/session/storedSession';
import { clearOfflineCopies, deleteOpenPayments, runEach } from '../services/session/visitorData';
import { answerWithin } from '../utils/answerWithin';
import { errorFacts, logError } from '../utils/logError';
import { type SetSession, SIGNED_OUT } from './sessionState';

/**
 * The keys that a sign-out keeps in the plain store, since they belong to the phone and not to the
 * user.
 */
const KEPT_KEYS: string[] = [
  STORAGE_KEYS.DEVICE_ID,
  STORAGE_KEYS.IS_FIRST_LAUNCH,
  STORAGE_KEYS.APP_VERSION,
  STORAGE_KEYS.DEFERRED_LINK_CHECKED,
  STORAGE_KEYS.INSTALL_REFERRER,
  STORAGE_KEYS.LAST_LOGIN_IDENTIFIER,
  STORAGE_KEYS.AUTH_SCHEMA_VERSION,
];

/** The longest that a sign-out waits for each call to the back end. */
const SIGN_OUT_STEP_WAIT_MS = 5000;

/** Waits for a call, but only up to the timeout. The call then continues in the background. */
async function waitWithTimeout(name: string, call: Promise<void>): Promise<void> {
  const end = call
    .catch((error: unknown) =>
      console.warn(`${name} failed (continuing with local cleanup)`, errorFacts(error)),
    )
    .then(() => true);
  if ((await answerWithin(end, SIGN_OUT_STEP_WAIT_MS)) === true) return;
  console.warn(
    `⚠️ [AuthStore] ${name} timed out after ${SIGN_OUT_STEP_WAIT_MS}ms — continuing logout`,
  );
}

const readToken = (key: string) => storage.getItemAsync(key).catch(() => null);

interface Tokens {
  accessToken: string | null;
  refreshToken: string | null;
}

/**
 * Renews an expired access token, since the back end would refuse to unregister the phone. The new
 * tokens are only used for the sign-out. If there are none, the old ones may still be accepted.
 */
async function renewIfDue(tokens: Tokens): Promise<Tokens> {
  const { accessToken, refreshToken } = tokens;
  if (refreshToken === null || (accessToken !== null && !shouldRefreshToken(accessToken))) {
    return tokens;
  }
  try {
    const renewed = await apiClient.exchangeToken(refreshToken);
    return { ...renewed, refreshToken: renewed.refreshToken ?? refreshToken };
  } catch (error) {
    console.warn('Token renewal failed (continuing with the old tokens)', errorFacts(error));
    return tokens;
  }
}

async function sweepPlainStore(): Promise<void> {
  const keys = (await AsyncStorage.getAllKeys()).filter((key) => !KEPT_KEYS.includes(key));
  if (keys.length > 0) await AsyncStorage.multiRemove(keys);
}

/** Deletes the stored session first, so that nothing is written after the clean-up. */
async function clearUserData(session: number, set: SetSession): Promise<void> {
  let tokens: Tokens = {
    accessToken: await readToken(STORAGE_KEYS.ACCESS_TOKEN),
    refreshToken: await readToken(STORAGE_KEYS.REFRESH_TOKEN),
  };
  const isSessionGone = await changeStoredSession(session, () =>
    deleteEntries(AUTH_DATA_KEYS),
  ).catch((error: unknown) => {
    logError('⚠️ [AuthStore] Local credential clear failed (continuing):', error);
    return false;
  });
  set({ user: null, isGuest: false });

  async function unregisterPush() {
    tokens = await renewIfDue(tokens);
    // After a slow renewal, the phone may be registered for the next user.
    if (tokens.accessToken === null || !isCurrentSession(session)) return;
    await pushNotificationService.unregisterToken(tokens.accessToken);
  }
  // The push token goes first: after the logout, the back end no longer accepts the access token.
  await waitWithTimeout('Push unregister', unregisterPush());
  if (tokens.refreshToken !== null) {
    await waitWithTimeout('Server logout', authService.logout(tokens.refreshToken, session));
  }

  const steps = {
    'Sweeping the plain store': sweepPlainStore,
    'Clearing the query cache': () => queryClient.clear(),
    'Clearing the content caches': () => sanityService.clearAllCaches(),
    'Clearing the offline copies': clearOfflineCopies,
    'Clearing the stores': () => stateRegistry.clearAll(),
    'Clearing the open payments': deleteOpenPayments,
    'Clearing the cookie consent': () => deleteEntries([STORAGE_KEYS.PENDING_COOKIE_CONSENT]),
    // Only still there if the back end has refused to unregister the phone, or was too slow.
    'Forgetting the push token': () => pushNotificationService.forgetToken(),
  };
  // If somebody signs in meanwhile, their sign-in does the rest.
  const isSwept = await runEach(steps, () => isCurrentSession(session));
  // After a failure these entries stay: the next start repeats the sign-out, and until then nobody
  // else is shown what is left.
  if (!isSessionGone || !isSwept) return;
  await changeStoredSession(session, async () => {
    await storage.deleteItemAsync(STORAGE_KEYS.DATA_OWNER);
    await storage.deleteItemAsync(STORAGE_KEYS.SIGN_OUT_DUE);
  });
}

/** Signs out and deletes all data of the user from the phone, also offline. Never rejects. */
export async function signOut(set: SetSession): Promise<void> {
  const session = startNewSession();
  set({ isLoading: true });
  try {
    await markSignOutAsDue();
    await clearUserData(session, set);
  } catch (error) {
    logError('❌ [AuthStore] Logout error:', error);
  }
  set(hasDecidedSince(session) ? { isLoading: false } : { ...SIGNED_OUT, isLoading: false });
}
