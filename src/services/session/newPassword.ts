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

/**
 * Thrown before the request is sent, because it would be invalid. The message is shown to the user.
 */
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
 * Sets a new password after a verified code or link, and signs in with it if the answer has no
 * session. The tokens are stored; the caller stores the user.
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

/** The text that tells why a reset failed; undefined if there is no known reason. */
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

/**
 * The text that tells why the first password wasn't set: the back end's message, if there is one.
 */
export function describeSetupFailure(error: unknown): string {
  const hadNoAnswer = getApiErrorStatus(error) === undefined;
  return hadNoAnswer && !isOurs(error)
    ? i18n.t('auth.errorMessages.connectionIssue')
    : getApiErrorMessage(error, i18n.t('errors.unknownError'));
}

/**
 * Sets the first password of an account. The access token comes from a verified code or link. The
 * new tokens are stored; the caller stores the user.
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

/** Sets the first password of a signed-in user, with the session's own access token. */
export async function addPassword(user: SessionUser, password: string): Promise<SessionUser> {
  await apiClient.ensureTokensFresh();
  return setUpPassword(user, password, (await authService.getStoredToken()) ?? undefined);
}
