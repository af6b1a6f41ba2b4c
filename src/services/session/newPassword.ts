import { STORAGE_KEYS } from '../../config/storageKeys';
import { i18n } from '../../i18n/i18n';
import { storage } from '../../platform/storage';
import { isRecord } from '../../utils/record';
import { apiClient } from '../api/apiClient';
import { getApiErrorMessage, getApiErrorStatus } from '../api/errors';
import { readUser } from './authAnswers';
import { afterNewPassword, SessionNotStoredError } from './authErrors';
import { authService } from './authService';
import { persistLastLoginIdentifier } from './lastLogin';
import { mergeSessionUser, type SessionUser } from './sessionUser';

/** The password can't even be sent. The message is for the visitor. */
export class NewPasswordError extends Error {}

const isOurs = (error: unknown): error is Error =>
  error instanceof NewPasswordError || error instanceof SessionNotStoredError;

const isEmail = (identifier: string) => identifier.includes('@');
const isPhone = (identifier: string | undefined): identifier is string =>
  identifier?.startsWith('+') === true;

const rememberIdentifier = (identifier: string, user: SessionUser) =>
  persistLastLoginIdentifier({
    email: isEmail(identifier) ? identifier : undefined,
    phone: isPhone(identifier) ? identifier : undefined,
    user,
  });

/**
 * Sets a new password for somebody who has proved a code or a link, and signs in with it where the
 * back end doesn't. The tokens are stored then; the caller stores the user.
 */
export async function resetPassword(
  user: SessionUser,
  password: string,
  accessToken?: string,
): Promise<SessionUser> {
  const { email = '', phoneNumber } = user;
  const byPhone = !isEmail(email) && isPhone(phoneNumber);
  const identifier = byPhone ? phoneNumber : email;
  if (identifier === '')
    throw new NewPasswordError(i18n.t('auth.errorMessages.noIdentifierForReset'));

  const { tokens } = await authService.resetPasswordAfterMagicLink(
    identifier,
    password,
    accessToken,
  );
  return afterNewPassword(async () => {
    let visitor = user;
    if (!tokens || tokens.refreshToken === '') {
      const answer = byPhone
        ? await authService.loginWithPhone(identifier, password)
        : await authService.login({ email: identifier, password });
      visitor = readUser(answer.user) ?? user;
    }
    if ((await storage.getItemAsync(STORAGE_KEYS.REFRESH_TOKEN)) === null) {
      throw new Error('There is no refresh token');
    }
    await rememberIdentifier(identifier, visitor);
    return { ...visitor, hasPassword: true };
  });
}

/** What went wrong with a reset; nothing when there is no more to say than that it failed. */
export function describeResetFailure(error: unknown): string | undefined {
  if (isOurs(error)) return error.message;
  switch (getApiErrorStatus(error)) {
    case undefined:
      return i18n.t('auth.errorMessages.connectionIssue');
    case 400:
      return i18n.t(
        /weak|requirement/i.test(getApiErrorMessage(error, ''))
          ? 'auth.errorMessages.passwordNotMeetRequirements'
          : 'auth.errorMessages.invalidPassword',
      );
    case 401:
      return i18n.t('auth.errorMessages.sessionExpired');
    case 404:
      return i18n.t('auth.errorMessages.accountNotFoundReset');
    case 500:
    case 503:
      return i18n.t('auth.errorMessages.serverError');
    default:
      return undefined;
  }
}

/** What went wrong with a first password: what the back end says, where it said something. */
export function describeSetupFailure(error: unknown): string {
  const hadNoAnswer = getApiErrorStatus(error) === undefined;
  return hadNoAnswer && !isOurs(error)
    ? i18n.t('auth.errorMessages.connectionIssue')
    : getApiErrorMessage(error, i18n.t('errors.unknownError'));
}

/**
 * Gives an account its first password; the bearer proves who asks for it. The new tokens are stored
 * then; the caller stores the user.
 */
export async function setUpPassword(
  user: SessionUser,
  password: string,
  accessToken?: string,
): Promise<SessionUser> {
  const identifier = isPhone(user.phoneNumber) ? user.phoneNumber : user.email;
  if (identifier === '')
    throw new NewPasswordError(i18n.t('auth.errorMessages.noIdentifierForSetup'));

  const answer = await authService.setupPassword(
    { email: identifier, password, acceptPrivacy: true, acceptTerms: true },
    accessToken,
  );
  const tokens = isRecord(answer.tokens)
    ? await authService.persistCognitoTokens(answer.tokens)
    : undefined;
  if (!tokens || tokens.refreshToken === '') {
    throw new SessionNotStoredError();
  }

  const confirmed: SessionUser = {
    ...mergeSessionUser(user, readUser(answer.user) ?? {}),
    hasPassword: true,
    userStatus: 'CONFIRMED',
    _userStatus: 'CONFIRMED',
    _phoneVerified: true,
  };
  await rememberIdentifier(identifier, confirmed);
  return confirmed;
}

/** The first password of a visitor who is signed in already: the session itself is the proof. */
export async function addPassword(user: SessionUser, password: string): Promise<SessionUser> {
  await apiClient.ensureTokensFresh();
  return setUpPassword(user, password, (await authService.getStoredToken()) ?? undefined);
}
