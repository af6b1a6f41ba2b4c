import type { OnboardingState } from '../services/session/onboarding';
import type { SessionUser } from '../services/session/sessionUser';

export interface SessionState {
  user: SessionUser | null;
  /** The visitor looks around without an account. */
  isGuest: boolean;
  /** A restore, a sign-out or an action is under way; no screen is drawn meanwhile. */
  isLoading: boolean;
  error: string | null;
  /** What the check of a code or a link has found out. */
  onboardingState: OnboardingState | null;
  /** Path to open once the visitor is signed in with a complete profile. */
  intendedUrl: string | null;
  isProcessingClaimLink: boolean;
  /** The short link that is being handled, as it came. */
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

/** Nothing is left of who was here, and nothing waits for a sign-in. */
export const FORGOTTEN = {
  user: null,
  error: null,
  onboardingState: null,
  intendedUrl: null,
  isProcessingClaimLink: false,
} satisfies Partial<SessionState>;

export const SIGNED_OUT = { ...FORGOTTEN, isGuest: false };

const EXPIRED_MESSAGE = 'Your session has expired. Please sign in again.';

/** A session that ended by itself. Where the visitor wanted to go stays. */
export const EXPIRED = {
  user: null,
  onboardingState: null,
  error: EXPIRED_MESSAGE,
  isLoading: false,
} satisfies Partial<SessionState>;

export const messageOf = (error: unknown, fallback: string): string =>
  error instanceof Error ? error.message : fallback;
