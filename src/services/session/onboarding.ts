import { API_CONFIG, DEEP_LINK_CONFIG } from '../../config/constants';
import { hasRealName, PLACEHOLDER_NAMES, type SessionUser } from './sessionUser';

/** What the check of a code or a link has found out, and with it what comes next. */
export type OnboardingState =
  'PASSWORD_RESET' | 'NEW_USER' | 'PROFILE_INCOMPLETE' | 'EXISTING_USER';

/**
 * When a profile counts as complete. The screens differ on purpose: the less a way in tells about
 * its visitor, the more it asks of the record.
 *
 * - A typed code may have made the account a moment ago, under a name that nobody gave.
 * - A link may have, too, but then without such a name.
 * - A password was chosen by somebody who has been here before.
 *
 * The session itself (`getProfileGaps`) asks least: there a missing flag is no gap, or an old record
 * would lock its owner out of the app.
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

export type WayIn = keyof typeof COMPLETENESS;

export function isProfileComplete(user: SessionUser, wayIn: WayIn): boolean {
  const { placeholders, isDone } = COMPLETENESS[wayIn];
  return (
    hasRealName(user, placeholders) &&
    isDone(user.hasCompletedPreferences) &&
    isDone(user.hasCompletedSelfie)
  );
}

export function decideOnboardingState(
  user: SessionUser,
  wayIn: WayIn,
  isReset: boolean,
): OnboardingState {
  if (isReset) return 'PASSWORD_RESET';
  if (user.hasPassword !== true) return 'NEW_USER';
  return isProfileComplete(user, wayIn) ? 'EXISTING_USER' : 'PROFILE_INCOMPLETE';
}

/** Where the back end sends a visitor who has opened the link of a message. */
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
  /** Seconds until another code can be asked for. */
  resendWait: 30,
  maxResends: 3,
} as const;
