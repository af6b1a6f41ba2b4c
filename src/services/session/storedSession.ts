import { STORAGE_KEYS } from '../../config/storageKeys';
import { storage } from '../../platform/storage';
import { createQueue } from '../../utils/createQueue';
import { logError } from '../../utils/logError';

/**
 * The session number. It goes up with every sign-in, sign-out, change to guest mode and expired
 * session. Asynchronous work remembers the number at its start. If it has changed since, the work
 * belongs to a former session: it stores, deletes and reports nothing.
 */
let current = 0;

/**
 * The session number after the user's last own action, which is any of the above but an expired
 * session.
 */
let decided = 0;

export const currentSession = (): number => current;

export const isCurrentSession = (session: number): boolean => session === current;

export function startNewSession(): number {
  current += 1;
  decided = current;
  return current;
}

/**
 * Whether the user has signed in, signed out or continued as a guest since the given session
 * number.
 */
export const hasDecidedSince = (session: number): boolean => decided > session;

const enqueue = createQueue();

/**
 * Runs a change of the stored tokens and user. Changes run one at a time, and only if their session
 * is still the current one; the result tells whether this one ran. A change that awaits another
 * `changeStoredSession` would wait forever.
 */
export function changeStoredSession(
  session: number,
  change: () => Promise<void>,
): Promise<boolean> {
  return enqueue(async () => {
    if (!isCurrentSession(session)) return false;
    await change();
    return true;
  });
}

/** The entries without which nobody is signed in. */
export const SIGN_IN_KEYS = [
  STORAGE_KEYS.ACCESS_TOKEN,
  STORAGE_KEYS.REFRESH_TOKEN,
  STORAGE_KEYS.USER_DATA,
] as const;

export const SESSION_KEYS = [...SIGN_IN_KEYS, STORAGE_KEYS.ID_TOKEN] as const;

/**
 * Deletes entries of the secure store. It tries all of them, and then rejects with the first error.
 */
export async function deleteEntries(keys: readonly string[]): Promise<void> {
  const outcomes = await Promise.allSettled(keys.map((key) => storage.deleteItemAsync(key)));
  const failure = outcomes.find((outcome) => outcome.status === 'rejected');
  if (failure) throw failure.reason;
}

/**
 * Ends a session without the user's doing, and deletes the given entries. Unlike `startNewSession`,
 * it doesn't cancel a sign-in that is running. If somebody was signed in, the reason is logged as an
 * error, because a release logs nothing else.
 */
export async function loseSession(
  reason: unknown,
  keys: readonly string[] = SESSION_KEYS,
): Promise<void> {
  current += 1;
  await changeStoredSession(current, async () => {
    const wasSignedIn = await Promise.all(
      SIGN_IN_KEYS.map((key) => storage.getItemAsync(key)),
    ).then(
      (entries) => entries.some((entry) => entry !== null),
      () => true,
    );
    if (wasSignedIn) logError('[Session]', 'The session is lost:', reason);
    await deleteEntries(keys);
  });
}

export interface StoredTokens {
  accessToken?: string;
  idToken?: string;
  refreshToken?: string;
}

/** Stores the given tokens and leaves the others. Must be called inside `changeStoredSession`. */
export async function writeTokens(tokens: StoredTokens): Promise<void> {
  const entries = [
    // The refresh token is written first, since the app can be killed in between: once the new
    // access token is used, the old refresh token is invalid.
    [STORAGE_KEYS.REFRESH_TOKEN, tokens.refreshToken],
    [STORAGE_KEYS.ACCESS_TOKEN, tokens.accessToken],
    [STORAGE_KEYS.ID_TOKEN, tokens.idToken],
  ] as const;
  for (const [key, token] of entries) {
    if (token !== undefined && token !== '') await storage.setItemAsync(key, token);
  }
}

/**
 * Stores the tokens of a sign-in. If a former sign-out were still due, the next start would sign out
 * the new session. Must be called inside `changeStoredSession`.
 */
export async function writeNewSession(tokens: StoredTokens): Promise<void> {
  await storage.deleteItemAsync(STORAGE_KEYS.SIGN_OUT_DUE);
  await writeTokens(tokens);
}
