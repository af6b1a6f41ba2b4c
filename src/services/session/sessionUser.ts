import type { LanguageCode } from '../../i18n/i18n';
import { preferFilledText } from '../../utils/text';

/**
 * The signed-in user, with all other fields that the back end sends. Of the completion flags, only
 * an explicit false means that a step is missing; an undefined flag says nothing.
 */
export interface SessionUser {
  id: string;
  email: string;
  firstName?: string;
  lastName?: string;
  phone?: string;
  phoneNumber?: string;
  /** Contact id at the CRM: the member id, and the key of the user-service calls. */
  _sfId?: string;
  languagePreference?: LanguageCode;
  notificationOptIn?: boolean;
  /** Version of the uploaded entry selfie; above 0 there is one. */
  pictureVersion?: number;
  pictureUploaded?: boolean;
  avatar?: string;
  hasPassword?: boolean;
  hasCompletedPreferences?: boolean;
  hasCompletedSelfie?: boolean;
  userStatus?: string;
  _userStatus?: string;
  _phoneVerified?: boolean;
  /** Kept in memory only. */
  userPreferencesMetadata?: object;
}

export interface ProfileGaps {
  needsNames: boolean;
  needsPassword: boolean;
  needsPreferences: boolean;
  needsSelfie: boolean;
  isComplete: boolean;
}

/** The first screen of the sign-in stack. */
export type AuthResumeRoute =
  | { name: 'SplashLogo' | 'SignInSignUp'; params?: undefined }
  | { name: 'PasswordScreen'; params: { mode: 'setup'; email: string } }
  | {
      name: 'CompleteProfile';
      params: { onboardingState: 'PROFILE_INCOMPLETE'; user: SessionUser };
    }
  | { name: 'Preferences' | 'AuthSelfieCapture'; params: { user: SessionUser } };

/**
 * What the back end stores as the name if the user gave none. The sign-in methods add more of them.
 */
export const PLACEHOLDER_NAMES = ['', 'unknown', 'n/a', 'none', 'undefined', 'null'];

export const isPlaceholderName = (name: unknown, placeholders = PLACEHOLDER_NAMES): boolean =>
  typeof name !== 'string' || placeholders.includes(name.trim().toLowerCase());

export const hasRealName = (
  user: Partial<SessionUser> | null | undefined,
  placeholders = PLACEHOLDER_NAMES,
): boolean =>
  !isPlaceholderName(user?.firstName, placeholders) &&
  !isPlaceholderName(user?.lastName, placeholders);

/** A completed step stays completed, even if the server sends an outdated flag. */
export function keepCompletedFlag(
  stored: boolean | undefined,
  server: boolean | undefined,
  storedHasRealName: boolean,
): boolean | undefined {
  if (server === true || (storedHasRealName && stored === true)) return true;
  return server === false ? false : stored;
}

/**
 * Merges the server's record into the stored one. The server's values win, except for outdated
 * ones.
 */
export function mergeSessionUser(
  stored: Partial<SessionUser> | null | undefined,
  server: Partial<SessionUser>,
): SessionUser {
  const known = stored ?? {};
  const knownByName = hasRealName(stored);
  const keepFlag = (
    flag: 'hasPassword' | 'hasCompletedPreferences' | 'hasCompletedSelfie',
  ): boolean | undefined => keepCompletedFlag(known[flag], server[flag], knownByName);
  const keepName = (name: 'firstName' | 'lastName') =>
    isPlaceholderName(server[name]) ? known[name] : server[name];

  const pictureVersion = server.pictureVersion ?? known.pictureVersion;
  const pictureUploaded = server.pictureUploaded ?? known.pictureUploaded;
  const hasPicture = (pictureVersion ?? 0) > 0 || pictureUploaded === true;

  return {
    ...known,
    ...server,
    id: preferFilledText(server.id, known.id) ?? '',
    email: preferFilledText(server.email, known.email) ?? '',
    firstName: keepName('firstName'),
    lastName: keepName('lastName'),
    phone: preferFilledText(server.phone, server.phoneNumber, known.phone, known.phoneNumber),
    _sfId: preferFilledText(server._sfId, known._sfId),
    notificationOptIn:
      typeof server.notificationOptIn === 'boolean'
        ? server.notificationOptIn
        : known.notificationOptIn,
    pictureVersion,
    pictureUploaded,
    hasPassword: keepFlag('hasPassword'),
    hasCompletedPreferences: keepFlag('hasCompletedPreferences'),
    hasCompletedSelfie: hasPicture || keepFlag('hasCompletedSelfie'),
  };
}

/** The fields of a user that are stored on the phone. */
export function toPersistableUser(user: SessionUser): SessionUser {
  const { userPreferencesMetadata: _inMemoryOnly, ...persistable } = user;
  return persistable;
}

export function getProfileGaps(user: SessionUser | null | undefined): ProfileGaps {
  const needsNames = !hasRealName(user);
  const needsPassword = user?.hasPassword === false;
  const needsPreferences = user?.hasCompletedPreferences === false;
  const needsSelfie = user?.hasCompletedSelfie === false;
  const isComplete = !(needsNames || needsPassword || needsPreferences || needsSelfie);
  return { needsNames, needsPassword, needsPreferences, needsSelfie, isComplete };
}

export function resolveAuthResumeRoute(
  user: SessionUser | null | undefined,
  isAuthenticated: boolean,
): AuthResumeRoute {
  if (!user || !isAuthenticated) return { name: 'SplashLogo' };
  const gaps = getProfileGaps(user);
  if (gaps.needsPassword) {
    return { name: 'PasswordScreen', params: { mode: 'setup', email: user.email } };
  }
  if (gaps.needsNames) {
    return { name: 'CompleteProfile', params: { onboardingState: 'PROFILE_INCOMPLETE', user } };
  }
  if (gaps.needsPreferences) return { name: 'Preferences', params: { user } };
  if (gaps.needsSelfie) return { name: 'AuthSelfieCapture', params: { user } };
  return { name: 'SignInSignUp' };
}

/** Omits a last name that the back end has derived from the e-mail address. */
export function getFormPrefillLastName(lastName: unknown, email: unknown): string {
  if (typeof lastName !== 'string') return '';
  const name = lastName.trim().toLowerCase();
  if (name === '' || name === 'user') return '';
  if (typeof email === 'string' && email.includes('@')) {
    const address = email.trim().toLowerCase();
    if (name === address || name === address.split('@')[0]) return '';
  }
  return lastName;
}

export const canEnterMainAfterSessionRefresh = (
  requiresLogin: boolean | undefined,
  hasAccessToken: boolean,
  hasRefreshToken: boolean,
): boolean => requiresLogin !== true && hasAccessToken && hasRefreshToken;

/** The id that identifies a person; empty if the record has none. */
export const personId = (user: Partial<SessionUser> | null | undefined): string =>
  preferFilledText(user?.id, user?._sfId) ?? '';

/** Empty unless both names are there. */
export function fullName(user: SessionUser | null): string {
  const { firstName = '', lastName = '' } = user ?? {};
  return firstName === '' || lastName === '' ? '' : `${firstName} ${lastName}`;
}
