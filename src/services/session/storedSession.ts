import { STORAGE_KEYS } from '../../config/storageKeys';
import { storage } from '../../platform/storage';
import { createQueue } from '../../utils/createQueue';

/**
 * The session has a number. Every accepted sign-in, every sign-out, the change to guest mode and
 * every lost session starts a new one. Who waits for something remembers the number under which the
 * work began; under a later one it stores nothing, deletes nothing and reports nothing.
 */
let current = 0;

/** The number that the visitor's own last decision started: everything but a lost session. */
let decided = 0;

export const currentSession = (): number => current;

export const isCurrentSession = (session: number): boolean => session === current;

export function startNewSession(): number {
  current += 1;
  decided = current;
  return current;
}

/** A session that ended by itself: a sign-in that is under way goes on. */
export function loseSession(): number {
  current += 1;
  return current;
}

/** Whether the visitor has signed in, signed out or gone on as a guest since then. */
export const hasDecidedSince = (session: number): boolean => decided > session;

const oneByOne = createQueue();

/**
 * Changes the stored tokens and user. Changes run one after the other, each whole, and only under
 * the session that they belong to; tells whether this one ran. A change can't wait for another.
 */
export function changeStoredSession(
  session: number,
  change: () => Promise<void>,
): Promise<boolean> {
  return oneByOne(async () => {
    if (!isCurrentSession(session)) return false;
    await change();
    return true;
  });
}

export const SESSION_KEYS = [
  STORAGE_KEYS.ACCESS_TOKEN,
  STORAGE_KEYS.ID_TOKEN,
  STORAGE_KEYS.REFRESH_TOKEN,
  STORAGE_KEYS.USER_DATA,
] as const;

/** Deletes entries of the secure store. Tries each, and fails with the first failure at the end. */
export async function deleteEntries(keys: readonly string[]): Promise<void> {
  const outcomes = await Promise.allSettled(keys.map((key) => storage.deleteItemAsync(key)));
  const failure = outcomes.find((outcome) => outcome.status === 'rejected');
  if (failure) throw failure.reason;
}

/** Forgets who is signed in. Tells whether it did. */
export const dropStoredSession = (session: number): Promise<boolean> =>
  changeStoredSession(session, () =>
    deleteEntries([STORAGE_KEYS.ACCESS_TOKEN, STORAGE_KEYS.REFRESH_TOKEN, STORAGE_KEYS.USER_DATA]),
  );

export interface StoredTokens {
  accessToken?: string;
  idToken?: string;
  refreshToken?: string;
}

/** Writes the tokens that are given; the others stay. Part of a change of the stored session. */
export async function writeTokens(tokens: StoredTokens): Promise<void> {
  const entries = [
    // First, as the app may be ended half way: a new access token in use ends the old refresh token.
    [STORAGE_KEYS.REFRESH_TOKEN, tokens.refreshToken],
    [STORAGE_KEYS.ACCESS_TOKEN, tokens.accessToken],
    [STORAGE_KEYS.ID_TOKEN, tokens.idToken],
  ] as const;
  for (const [key, token] of entries) {
    if (token !== undefined && token !== '') await storage.setItemAsync(key, token);
  }
}
