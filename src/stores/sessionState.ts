import type { OnboardingState } from '../services/session/onboarding';
import type { SessionUser } from '../services/session/sessionUser';

export interface SessionState {
  user: SessionUser | null;
  /** The app is used without an account. */
  isGuest: boolean;
  /**
   * True during a restore, a sign-out or another action of the session. All screens are hidden
   * meanwhile.
   */
  isLoading: boolean;
  error: string | null;
  /** The result of checking a sign-in code or link. */
  onboardingState: OnboardingState | null;
  /** Path to open once the user is signed in with a complete profile. */
  intendedUrl: string | null;
  isProcessingClaimLink: boolean;
  /** The short link that is being handled, unchanged. */
  currentDeepLink: string | null;
  isInactiveAccountShown: boolean;
}

export type SetSession = (changes: Partial<SessionState>) => void;

export const INITIAL_SESSION: SessionState = {
  user: null,
  isGuest: false,
  isLoading: true,
  error: null,
  onboardingState: null,
  intendedUrl: null,
  isProcessingClaimLink: false,
  currentDeepLink: null,
  isInactiveAccountShown: false,
};

/** Resets all that belongs to a user, including what should happen after their next sign-in. */
export const CLEARED_SESSION = {
  user: null,
  error: null,
  onboardingState: null,
  intendedUrl: null,
  isProcessingClaimLink: false,
} satisfies Partial<SessionState>;

export const SIGNED_OUT = { ...CLEARED_SESSION, isGuest: false };

const EXPIRED_MESSAGE = 'Your session has expired. Please sign in again.';

/**
 * For a session that has expired. It keeps `intendedUrl`, so that the user gets there after signing
 * in again.
 */
export const EXPIRED = {
  user: null,
  onboardingState: null,
  error: EXPIRED_MESSAGE,
  isLoading: false,
} satisfies Partial<SessionState>;

export const messageOf = (error: unknown, fallback: string): string =>
  error instanceof Error ? error.message : fallback;
