import { STORAGE_KEYS } from '../../config/storageKeys';
import { storage } from '../../platform/storage';
import { logError } from '../../utils/logError';
import { readUser } from './authAnswers';
import { mergeSessionUser, personId, type SessionUser, toPersistableUser } from './sessionUser';
import { changeStoredSession, currentSession } from './storedSession';

/** Rejects if the record can't be read. */
export async function readStoredUser(): Promise<SessionUser | null> {
  const stored = await storage.getItemAsync(STORAGE_KEYS.USER_DATA);
  return stored === null ? null : (readUser(JSON.parse(stored)) ?? null);
}

/**
 * Stores the user and records them as the owner of the data on the phone, unless data of a former
 * user is still there. Must be called inside `changeStoredSession`.
 */
export async function writeUser(user: SessionUser): Promise<void> {
  // A new account has no id when it is first stored, so the former record is compared too.
  const before = await readStoredUser().catch(() => null);
  const isOwner = (await holdsDataOf(user)) || (before !== null && (await holdsDataOf(before)));
  await storage.setItemAsync(STORAGE_KEYS.USER_DATA, JSON.stringify(toPersistableUser(user)));
  if (isOwner) await storage.setItemAsync(STORAGE_KEYS.DATA_OWNER, personId(user));
}

/**
 * Whether the data on the phone belongs to this person, or has no known owner. Offline copies are
 * only shown then: after an interrupted clean-up the entry still holds the former user's id.
 */
export async function holdsDataOf(user: Partial<SessionUser> | null | undefined): Promise<boolean> {
  const owner = await storage.getItemAsync(STORAGE_KEYS.DATA_OWNER);
  return owner === null || owner === personId(user);
}

/**
 * Like `holdsDataOf`, for the signed-in user. False if it can't be determined, so that another
 * person's data never shows.
 */
export async function holdsOwnData(): Promise<boolean> {
  try {
    return await holdsDataOf(await readStoredUser());
  } catch (error) {
    logError('[Session] Failed to read whose data the phone holds:', error);
    return false;
  }
}

/**
 * Stores a changed user. Returns false and stores nothing if the user has signed out meanwhile, or
 * another one is signed in.
 */
export async function updateStoredUser(user: SessionUser): Promise<boolean> {
  let isSignedIn = false;
  await changeStoredSession(currentSession(), async () => {
    const tokens = await Promise.all([
      storage.getItemAsync(STORAGE_KEYS.ACCESS_TOKEN),
      storage.getItemAsync(STORAGE_KEYS.REFRESH_TOKEN),
    ]);
    const ids = [personId(await readStoredUser()), personId(user)];
    isSignedIn = tokens.some((token) => token !== null) && (ids.includes('') || ids[0] === ids[1]);
    if (isSignedIn) await writeUser(user);
  });
  return isSignedIn;
}

/** Merges the back end's record into the stored user. Returns null if the session has ended. */
export async function mergeIntoStoredUser(
  session: number,
  server: SessionUser,
): Promise<SessionUser | null> {
  let merged: SessionUser | null = null;
  await changeStoredSession(session, async () => {
    const stored = await readStoredUser().catch((error: unknown) => {
      logError('[AuthService] Failed to read the stored user:', error);
      return null;
    });
    merged = mergeSessionUser(stored, server);
    await writeUser(merged);
  });
  return merged;
}
