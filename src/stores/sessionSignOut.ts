import AsyncStorage from '@react-native-async-storage/async-storage';

import { queryClient } from '../config/queryClient';
import { STORAGE_KEYS } from '../config/storageKeys';
import { storage } from '../platform/storage';
import { sanityService } from '../services/content/sanityService';
import { pushNotificationService } from '../services/push/pushNotificationService';
import { clearAllAuthData } from '../services/session/authData';
import { authService } from '../services/session/authService';
import { stateRegistry } from '../services/session/stateRegistry';
import {
  changeStoredSession,
  deleteEntries,
  hasDecidedSince,
  startNewSession,
} from '../services/session/storedSession';
import { clearOfflineCopies, runEach } from '../services/session/visitorData';
import { answerWithin } from '../utils/answerWithin';
import { errorFacts, logError } from '../utils/logError';
import { type SetSession, SIGNED_OUT } from './sessionState';

/** What in the plain store belongs to the phone and not to the visitor. Everything else goes. */
const KEPT_KEYS: string[] = [
  STORAGE_KEYS.DEVICE_ID,
  STORAGE_KEYS.IS_FIRST_LAUNCH,
  STORAGE_KEYS.APP_VERSION,
  STORAGE_KEYS.DEFERRED_LINK_CHECKED,
  STORAGE_KEYS.INSTALL_REFERRER,
  STORAGE_KEYS.LAST_LOGIN_IDENTIFIER,
  STORAGE_KEYS.AUTH_SCHEMA_VERSION,
];

/** How long the back end may keep a visitor who wants to leave. */
const SIGN_OUT_STEP_WAIT_MS = 5000;

/** Waits for a call, but not for ever: it ends by itself in the background. */
async function waitFor(name: string, call: Promise<void>): Promise<void> {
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

async function sweepPlainStore(): Promise<void> {
  const keys = (await AsyncStorage.getAllKeys()).filter((key) => !KEPT_KEYS.includes(key));
  if (keys.length > 0) await AsyncStorage.multiRemove(keys);
}

/** The session ends first, so that nothing is written behind the sweep. */
async function leaveNothing(session: number, set: SetSession): Promise<void> {
  const accessToken = await readToken(STORAGE_KEYS.ACCESS_TOKEN);
  const refreshToken = await readToken(STORAGE_KEYS.REFRESH_TOKEN);
  await clearAllAuthData(session).catch((error: unknown) =>
    logError('⚠️ [AuthStore] Local credential clear failed (continuing):', error),
  );
  set({ user: null, isGuest: false });

  // In this order: the back end no longer takes the access token once it knows of the sign-out.
  if (accessToken !== null) {
    await waitFor('Push unregister', pushNotificationService.unregisterToken(accessToken));
  }
  if (refreshToken !== null) await waitFor('Server logout', authService.logout(refreshToken));

  const isSwept = await runEach({
    'Sweeping the plain store': sweepPlainStore,
    'Clearing the query cache': () => queryClient.clear(),
    'Clearing the content caches': () => sanityService.clearAllCaches(),
    'Clearing the offline copies': clearOfflineCopies,
    'Clearing the stores': () => stateRegistry.clearAll(),
  });
  const entries = [
    STORAGE_KEYS.PENDING_COOKIE_CONSENT,
    // Left by an unregistration that failed, it would turn messages on for the next visitor.
    STORAGE_KEYS.FCM_TOKEN,
    // A sweep that failed leaves whose data the phone holds, and that a start has to sweep again.
    ...(isSwept ? [STORAGE_KEYS.DATA_OWNER, STORAGE_KEYS.ACCOUNT_DELETED] : []),
  ];
  await changeStoredSession(session, () => deleteEntries(entries));
}

/** Leaves nothing of the visitor on the phone, with a network or without. Never fails. */
export async function signOut(set: SetSession): Promise<void> {
  const session = startNewSession();
  set({ isLoading: true });
  try {
    await leaveNothing(session, set);
  } catch (error) {
    logError('❌ [AuthStore] Logout error:', error);
  }
  set(hasDecidedSince(session) ? { isLoading: false } : { ...SIGNED_OUT, isLoading: false });
}
