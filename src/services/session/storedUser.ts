import { STORAGE_KEYS } from '../../config/storageKeys';
import { storage } from '../../platform/storage';
import { logError } from '../../utils/logError';
import { readUser } from './authAnswers';
import { mergeSessionUser, personId, type SessionUser, toPersistableUser } from './sessionUser';
import { changeStoredSession, currentSession } from './storedSession';

/** Rejects when the record can't be read. */
export async function readStoredUser(): Promise<SessionUser | null> {
  const stored = await storage.getItemAsync(STORAGE_KEYS.USER_DATA);
  return stored === null ? null : (readUser(JSON.parse(stored)) ?? null);
}

/**
 * Part of a change of the stored session. The phone's data become this visitor's, unless they are
 * still a former visitor's: only a sweep that is through frees them.
 */
export async function writeUser(user: SessionUser): Promise<void> {
  // A new account gets its id only after its first record was stored.
  const before = await readStoredUser().catch(() => null);
  const isOwner = (await holdsDataOf(user)) || (before !== null && (await holdsDataOf(before)));
  await storage.setItemAsync(STORAGE_KEYS.USER_DATA, JSON.stringify(toPersistableUser(user)));
  if (isOwner) await storage.setItemAsync(STORAGE_KEYS.DATA_OWNER, personId(user));
}

/**
 * Whether the phone holds the data of this person, or of nobody it knows. Offline copies are shown
 * only then: a sweep that was cut short leaves the entry with the former person's id.
 */
export async function holdsDataOf(user: Partial<SessionUser> | null | undefined): Promise<boolean> {
  const owner = await storage.getItemAsync(STORAGE_KEYS.DATA_OWNER);
  return owner === null || owner === personId(user);
}

/** The same for who is signed in. What can't be found out is no reason to show anything. */
export async function holdsOwnData(): Promise<boolean> {
  try {
    return await holdsDataOf(await readStoredUser());
  } catch (error) {
    logError('[Session] Failed to read whose data the phone holds:', error);
    return false;
  }
}

/**
 * Stores a changed user. Tells whether it did: a late change of somebody who has signed out, or
 * whose place another visitor has taken, is dropped.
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

/** Takes over what the back end says of the signed-in visitor. Null when the session is over. */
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
