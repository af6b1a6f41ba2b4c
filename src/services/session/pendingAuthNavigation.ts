import { STORAGE_KEYS } from '../../config/storageKeys';
import { storage } from '../../platform/storage';
import { logError } from '../../utils/logError';
import { asRecord } from '../../utils/record';
import { asText } from '../../utils/text';
import { readUser } from './authAnswers';
import type { OnboardingState } from './onboarding';
import type { SessionUser } from './sessionUser';

/** The next step after a verified link. */
export interface NextStep {
  state: OnboardingState;
  user: SessionUser;
  accessToken?: string;
}

const KEY = STORAGE_KEYS.PENDING_AUTH_NAVIGATION;
const MAX_AGE_MS = 10_000;

/** Stores the next step, in case the sign-in stack is mounted again before it is shown. */
export async function keepPendingStep({ state, user, accessToken }: NextStep): Promise<void> {
  const record = { screen: state, user, accessToken, timestamp: Date.now() };
  await storage.setItemAsync(KEY, JSON.stringify(record));
}

/** Returns the stored step once, if it is recent. Never rejects. */
export async function takePendingStep(): Promise<NextStep | null> {
  try {
    const stored = await storage.getItemAsync(KEY);
    if (stored === null) return null;
    // Deleted before it is parsed, so that an invalid record doesn't fail at every start.
    await storage.deleteItemAsync(KEY);

    const { screen, user, accessToken, timestamp } = asRecord(JSON.parse(stored));
    const known = readUser(user);
    if (!known || typeof timestamp !== 'number' || Date.now() - timestamp >= MAX_AGE_MS)
      return null;
    return { state: screen as OnboardingState, user: known, accessToken: asText(accessToken) };
  } catch (error) {
    logError('[SplashLogo]', 'Failed to read the pending sign-in step', error);
    return null;
  }
}
