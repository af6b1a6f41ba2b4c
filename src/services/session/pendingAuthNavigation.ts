import { STORAGE_KEYS } from '../../config/storageKeys';
import { storage } from '../../platform/storage';
import { logError } from '../../utils/logError';
import { asRecord } from '../../utils/record';
import { asText } from '../../utils/text';
import { readUser } from './authAnswers';
import type { OnboardingState } from './onboarding';
import type { SessionUser } from './sessionUser';

/** Where a verified link leads. */
export interface NextStep {
  state: OnboardingState;
  user: SessionUser;
  accessToken?: string;
}

const KEY = STORAGE_KEYS.PENDING_AUTH_NAVIGATION;
const FRESH_MS = 10_000;

/** For a sign-in stack that is built anew while the visitor is handed on. */
export async function keepPendingStep({ state, user, accessToken }: NextStep): Promise<void> {
  const record = { screen: state, user, accessToken, timestamp: Date.now() };
  await storage.setItemAsync(KEY, JSON.stringify(record));
}

/** The step that was just kept, once. Never fails. */
export async function takePendingStep(): Promise<NextStep | null> {
  try {
    const stored = await storage.getItemAsync(KEY);
    if (stored === null) return null;
    // Deleted before it is read: a broken record must not come back at every start.
    await storage.deleteItemAsync(KEY);

    const { screen, user, accessToken, timestamp } = asRecord(JSON.parse(stored));
    const known = readUser(user);
    if (!known || typeof timestamp !== 'number' || Date.now() - timestamp >= FRESH_MS) return null;
    return { state: screen as OnboardingState, user: known, accessToken: asText(accessToken) };
  } catch (error) {
    logError('[SplashLogo]', 'Failed to read the pending sign-in step', error);
    return null;
  }
}
