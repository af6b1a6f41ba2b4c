import { CURRENT_AUTH_SCHEMA_VERSION, STORAGE_KEYS } from '../../config/storageKeys';
import { cacheStorage, storage } from '../../platform/storage';
import { logError } from '../../utils/logError';
import { getTokenExpiryInfo, isTokenNotYetValid } from '../api/tokens';
import { deleteEntries, loseSession, SESSION_KEYS } from './storedSession';

/** The entries of links that were opened before the sign-in and continue after it. */
export const PENDING_HANDOFF_KEYS = [
  STORAGE_KEYS.PENDING_CLAIM_TOKEN,
  STORAGE_KEYS.PENDING_PRICING_SESSION_ID,
  STORAGE_KEYS.PENDING_PRICING_PURCHASE_ORDER,
] as const;

export const AUTH_DATA_KEYS = [
  ...SESSION_KEYS,
  ...PENDING_HANDOFF_KEYS,
  STORAGE_KEYS.PENDING_AUTH_NAVIGATION,
];

/**
 * The back end's refresh tokens are much longer. A shorter one was truncated when it was stored.
 */
export const SHORTEST_REFRESH_TOKEN = 50;

/**
 * Ends a stored session that can't be used, and deletes tokens, user and hand-offs. It tries to
 * delete all entries, and rejects if one failed.
 */
export async function clearAllAuthData(reason: unknown): Promise<void> {
  try {
    await loseSession(reason, AUTH_DATA_KEYS);
  } catch (error) {
    logError('[TokenValidation] Error clearing auth data:', error);
    throw error;
  }
}

export const clearPendingHandoffKeys = (): Promise<void> => deleteEntries(PENDING_HANDOFF_KEYS);

export async function ensureAuthSchemaVersion(): Promise<void> {
  try {
    await cacheStorage.setItemAsync(STORAGE_KEYS.AUTH_SCHEMA_VERSION, CURRENT_AUTH_SCHEMA_VERSION);
  } catch (error) {
    console.warn('[TokenValidation] Failed to stamp auth schema version:', error);
  }
}

interface StoredAuth {
  accessToken: string | null;
  refreshToken: string | null;
  user: string | null;
}

async function readStoredAuth(): Promise<StoredAuth> {
  const [accessToken, refreshToken, user] = await Promise.all([
    storage.getItemAsync(STORAGE_KEYS.ACCESS_TOKEN),
    storage.getItemAsync(STORAGE_KEYS.REFRESH_TOKEN),
    storage.getItemAsync(STORAGE_KEYS.USER_DATA),
  ]);
  return { accessToken, refreshToken, user };
}

/** The reason why a stored session can't be used; null if it is valid. */
function findFault({ accessToken, refreshToken, user }: StoredAuth): string | null {
  if ((accessToken !== null || refreshToken !== null) !== (user !== null)) {
    return 'Partial data detected';
  }
  if (accessToken !== null) {
    // An expired access token can be renewed. Whether the refresh token is valid is up to the back
    // end.
    if (getTokenExpiryInfo(accessToken).isExpired) {
      return refreshToken === null ? 'Access token expired with no refresh token' : null;
    }
    // If the phone's clock is slow, every new token seems not to be valid yet.
    if (refreshToken === null && isTokenNotYetValid(accessToken)) {
      return 'Token not yet valid (nbf)';
    }
  }
  return refreshToken !== null && refreshToken.length < SHORTEST_REFRESH_TOKEN
    ? 'Refresh token seems invalid (too short)'
    : null;
}

/**
 * Whether there is a valid stored session. An invalid one is deleted. Rejects if it can't be read: a
 * later start may find it valid.
 */
export async function validateStoredTokens(verbose = false): Promise<boolean> {
  const stored = await readStoredAuth();
  if (verbose) console.log('[TokenValidation]', describe(stored));
  if (stored.accessToken === null && stored.refreshToken === null && stored.user === null) {
    return false;
  }
  const fault = findFault(stored);
  if (fault === null) return true;
  await clearAllAuthData(fault);
  return false;
}

/** Describes the stored session for debugging, without tokens or personal data. */
function describe({ accessToken, refreshToken, user }: StoredAuth) {
  const describeToken = (token: string | null) =>
    token === null ? 'none' : { ...getTokenExpiryInfo(token), length: token.length };
  return {
    accessToken: describeToken(accessToken),
    refreshToken: refreshToken === null ? 'none' : { length: refreshToken.length },
    user: user !== null,
  };
}

export async function debugTokenInfo(): Promise<void> {
  try {
    console.log('=== TOKEN DEBUG INFO ===');
    console.log(describe(await readStoredAuth()));
    console.log('=== END DEBUG INFO ===');
  } catch (error) {
    logError('Error getting debug info:', error);
  }
}
