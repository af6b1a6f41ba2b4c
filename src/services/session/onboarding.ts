import { API_CONFIG, DEEP_LINK_CONFIG } from '../../config/constants';
import { hasRealName, PLACEHOLDER_NAMES, type SessionUser } from './sessionUser';

/** The result of verifying a code or a link, which decides the next screen. */
export type OnboardingState =
  'PASSWORD_RESET' | 'NEW_USER' | 'PROFILE_INCOMPLETE' | 'EXISTING_USER';

/**
 * When a profile counts as complete. This differs by sign-in method on purpose:
 *
 * - A code may have created the account just now, with a placeholder name.
 * - A link may have created it too, but without such a name.
 * - A password was set at an earlier visit, so the flags are checked less strictly.
 *
 * The check of the stored session (`getProfileGaps`) is the least strict: a missing flag counts as
 * complete there, since otherwise an old record would lock its owner out of the app.
 */
const COMPLETENESS = {
  code: {
    placeholders: [...PLACEHOLDER_NAMES, 'user', 'placeholder', 'temp'],
    isDone: (flag: unknown) => flag === true,
  },
  link: {
    placeholders: [...PLACEHOLDER_NAMES, 'user'],
    isDone: (flag: unknown) => flag === true,
  },
  password: {
    placeholders: [...PLACEHOLDER_NAMES, 'user'],
    isDone: (flag: unknown) => Boolean(flag),
  },
};

export type SignInMethod = keyof typeof COMPLETENESS;

export function isProfileComplete(user: SessionUser, signInMethod: SignInMethod): boolean {
  const { placeholders, isDone } = COMPLETENESS[signInMethod];
  return (
    hasRealName(user, placeholders) &&
    isDone(user.hasCompletedPreferences) &&
    isDone(user.hasCompletedSelfie)
  );
}

export function decideOnboardingState(
  user: SessionUser,
  signInMethod: SignInMethod,
  isReset: boolean,
): OnboardingState {
  if (isReset) return 'PASSWORD_RESET';
  if (user.hasPassword !== true) return 'NEW_USER';
  return isProfileComplete(user, signInMethod) ? 'EXISTING_USER' : 'PROFILE_INCOMPLETE';
}

/** The URLs that the link in a message redirects to. */
const returnTo = (returnUrl: string) => ({
  returnUrl,
  redirectURI: DEEP_LINK_CONFIG.APP_ROOT,
});
const VERIFY_PAGE = `${API_CONFIG.BASE_URL}/auth/verify`;

export const emailReturnUrls = (isReset: boolean) =>
  returnTo(isReset ? `${VERIFY_PAGE}?reset=true` : VERIFY_PAGE);
export const phoneResetReturnUrls = returnTo(VERIFY_PAGE);
export const smsReturnUrls = returnTo(DEEP_LINK_CONFIG.AUTH_CALLBACK);

export const VERIFICATION_CODE_RULES = {
  emailLength: 8,
  smsLength: 6,
  /** In seconds, until another code can be requested. */
  resendWait: 30,
  maxResends: 3,
} as const;
