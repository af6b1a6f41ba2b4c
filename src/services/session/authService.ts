import { API_CONFIG, DEEP_LINK_CONFIG } from '../../config/constants';
import { STORAGE_KEYS } from '../../config/storageKeys';
import type { LanguageCode } from '../../i18n/i18n';
import { storage } from '../../platform/storage';
import { errorFacts, logError } from '../../utils/logError';
import { asRecord, isRecord, type UnknownRecord } from '../../utils/record';
import { asText } from '../../utils/text';
import { apiClient } from '../api/apiClient';
import { throwIfRefused, unwrap } from '../api/envelope';
import { NoAnswerError, summarizeApiErrorData } from '../api/errors';
import { decodeJWT, getTokenExpiryInfo, isSamePerson } from '../api/tokens';
import { languageService } from '../user/languageService';
import {
  type AuthTokens,
  type MagicLinkParams,
  type MagicLinkRequested,
  type PasswordSetup,
  readTokens,
  readUser,
  readUserOr,
  requireAccepted,
  requireSuccess,
  type SignIn,
  type TokenPair,
  toPair,
} from './authAnswers';
import { ensureAuthSchemaVersion } from './authData';
import { afterNewPassword, handleError, OVERTAKEN } from './authErrors';
import { type LoginIdentifiers, persistLastLoginIdentifier } from './lastLogin';
import { personId, type SessionUser } from './sessionUser';
import {
  changeStoredSession,
  currentSession,
  deleteEntries,
  hasDecidedSince,
  isCurrentSession,
  SESSION_KEYS,
  startNewSession,
  type StoredTokens,
  writeNewSession,
} from './storedSession';
import { holdsDataOf, mergeIntoStoredUser, readStoredUser, writeUser } from './storedUser';
import { disownStrayLists, sweepVisitorData } from './visitorData';

const bearer = (token: string | undefined) =>
  token !== undefined && token !== '' ? { headers: { Authorization: `Bearer ${token}` } } : {};

/** Runs a call, and converts any error with `handleError`. */
async function attempt<T>(call: () => Promise<T>): Promise<T> {
  try {
    return await call();
  } catch (error) {
    throw handleError(error);
  }
}

const readAccessToken = () => storage.getItemAsync(STORAGE_KEYS.ACCESS_TOKEN);

/** Signs in and out, checks the session, and sets passwords. It keeps no state of its own. */
export class AuthService {
  login({ email, password }: { email: string; password: string }): Promise<SignIn> {
    return this.signIn({ email }, async () => {
      const answer = await apiClient.post('/api/auth/login/email', { email, password });
      throwIfRefused(answer);
      const { tokens, user, message } = asRecord(unwrap(answer));
      const known = readUser(user);
      if (!isRecord(tokens) || !known) throw new Error(asText(message) ?? 'Login failed');
      return { user: known, tokens: readTokens(tokens) };
    });
  }

  /**
   * Returns the whole answer, so that the caller can see a missing refresh token: such a session
   * can't be renewed.
   */
  async loginWithPhone(phone: string, password: string): Promise<UnknownRecord> {
    let answer: UnknownRecord = {};
    await this.signIn({ phone }, async () => {
      answer = requireAccepted(await apiClient.post('/api/auth/login/phone', { phone, password }));
      const { access_token, id_token, refresh_token } = asRecord(answer.tokens);
      const tokens = readTokens({ access_token, id_token, refresh_token });
      return { user: readUser(answer.user), tokens };
    });
    return answer;
  }

  register(fields: UnknownRecord): Promise<SignIn> {
    const email = asText(fields.email);
    return this.signIn({ email }, async () => {
      const answer = await apiClient.post('/api/auth/register', fields);
      const data = asRecord(requireSuccess(answer, 'Registration failed').data);
      const { accessToken, refreshToken } = asRecord(data.tokens);
      return {
        user: readUserOr(data, { email }),
        tokens: readTokens({ accessToken, refreshToken }),
      };
    });
  }

  loginWithMagicLink(params: MagicLinkParams): Promise<SignIn> {
    return this.signIn(params, async () => {
      const answer = asRecord(await apiClient.post('/api/user-service/magiclink/login', params));
      const tokens = readTokens(answer.tokens ?? asRecord(answer.data).tokens ?? answer);
      if (tokens.accessToken === undefined) {
        throw new Error('No access token received from server');
      }
      return { user: readUserOr(answer, params), tokens };
    });
  }

  /**
   * Stores the session after `verifyMagicLinkOnly` has accepted a code or link. Without readable
   * tokens it fails like a call without an answer.
   */
  storeAuthFromVerification(
    user: SessionUser,
    tokens: unknown,
    identifiers: LoginIdentifiers = {},
  ): Promise<SignIn> {
    return this.signIn(identifiers, () => Promise.resolve({ user, tokens: readTokens(tokens) }));
  }

  /**
   * Verifies a code or a link, without changing the stored session: the caller decides whether to
   * sign in.
   */
  verifyMagicLinkOnly(params: MagicLinkParams): Promise<{ user: SessionUser; tokens?: unknown }> {
    return attempt(async () => {
      const body = { ...params, redirectURI: params.redirectURI ?? DEEP_LINK_CONFIG.APP_ROOT };
      const answer = requireAccepted(
        await apiClient.post('/api/user-service/magiclink/login', body),
      );
      const user = readUserOr(answer, params);
      return {
        user: {
          ...user,
          email: asText(user.email) ?? params.email ?? '',
          phoneNumber: asText(user.phoneNumber) ?? params.phone,
        },
        tokens: answer.tokens ?? undefined,
      };
    });
  }

  requestMagicLink(params: MagicLinkParams): Promise<MagicLinkRequested> {
    const url = '/api/user-service/magiclink/request';
    return attempt(async () => {
      try {
        const answer = asRecord(await apiClient.post(url, params));
        if (answer.status !== 'ok') requireSuccess(answer, 'Failed to send magic link');
        return {
          mode: answer.mode === 'otp' ? 'otp' : 'magiclink',
          ...(typeof answer.ttlMinutes === 'number' && { ttlMinutes: answer.ttlMinutes }),
        };
      } catch (error) {
        const answer = summarizeApiErrorData(asRecord(asRecord(error).response).data);
        // As a text, since `logError` masks no records.
        const summary = JSON.stringify(answer);
        const address = API_CONFIG.BASE_URL + url;
        logError('[AuthService] Magic link request failed:', error, address, summary);
        throw error;
      }
    });
  }

  /**
   * Sets the first password of an account. The bearer token comes from a verified code or link. The
   * caller stores the new session: with `storeAuthFromVerification`, or with `persistCognitoTokens`
   * if the user was signed in already, which keeps their data.
   */
  setupPassword(request: PasswordSetup, bearerToken?: string): Promise<UnknownRecord> {
    const sessionAtStart = currentSession();
    return attempt(async () => {
      const url = '/api/auth/setup-password';
      const answer = requireAccepted(await apiClient.post(url, request, bearer(bearerToken)));
      const stored = await this.getStoredToken();
      const isOwn =
        stored !== null && bearerToken !== undefined && isSamePerson(bearerToken, stored);
      await this.clearOtherSession(answer, isOwn, sessionAtStart);
      return answer;
    });
  }

  /**
   * Sets a new password, for a signed-in user or with the token of a verified code or link. `email`
   * can be a phone number too. Stores the tokens of the answer. The caller stores the user, or
   * signs in if there were no tokens.
   */
  async resetPasswordAfterMagicLink(
    email: string,
    password: string,
    bearerToken?: string,
  ): Promise<{ user?: SessionUser; tokens?: TokenPair }> {
    const sessionAtStart = currentSession();
    const answer = await attempt(async () => {
      const url = '/api/auth/reset-password-after-magic-link';
      const body = await apiClient.post(url, { email, password }, bearer(bearerToken));
      return asRecord(unwrap(requireAccepted(body)));
    });
    const user = readUser(answer.user);
    return afterNewPassword(async () => {
      const stored = await this.getStoredToken();
      const isOwn = stored !== null && isSamePerson(bearerToken ?? stored, stored);
      await this.clearOtherSession(answer, isOwn, sessionAtStart);
      if (readTokens(answer.tokens).accessToken === undefined) return { user };
      const tokens = await this.persistCognitoTokens(asRecord(answer.tokens));
      if (tokens.refreshToken !== '') await ensureAuthSchemaVersion();
      return { user, tokens };
    });
  }

  async forgotPassword(email: string): Promise<void> {
    await attempt(async () => {
      const answer = await apiClient.post('/api/auth/forgot-password', { email });
      requireSuccess(answer, 'Failed to send reset email');
    });
  }

  updateProfile(fields: UnknownRecord): Promise<SessionUser> {
    return attempt(async () => {
      const answer = await apiClient.put('/api/auth/profile', fields);
      return requireSuccess(answer, 'Profile update failed').data as SessionUser;
    });
  }

  async changePassword(currentPassword: string, newPassword: string): Promise<void> {
    await attempt(async () => {
      const body = { currentPassword, newPassword };
      const answer = await apiClient.post('/api/auth/change-password', body);
      requireSuccess(answer, 'Password change failed');
    });
  }

  /**
   * Refreshes the signed-in user from the back end. Never rejects: without an answer it returns the
   * stored user.
   */
  async getCurrentUser(): Promise<SessionUser | null> {
    const session = currentSession();
    try {
      if ((await storage.getItemAsync(STORAGE_KEYS.REFRESH_TOKEN)) === null) return null;

      let answer: UnknownRecord;
      try {
        answer = await apiClient.checkSession();
      } catch (error) {
        console.warn('[AuthService] Session check failed:', errorFacts(error));
        return isCurrentSession(session) ? await readStoredUser() : null;
      }

      const server = readUser(answer.user);
      if (answer.valid === true && server) return await mergeIntoStoredUser(session, server);
      console.warn('[AuthService] The session is not valid:', answer.reason, answer.requiresLogin);
      if (answer.requiresLogin === true && isCurrentSession(session)) {
        await apiClient.clearSession(asText(answer.reason) ?? 'refused by the back end');
      }
      return null;
    } catch (error) {
      logError('[AuthService] Failed to check the session:', error);
      return null;
    }
  }

  /** Whether there is a stored session. Never rejects. An incomplete session is deleted. */
  async isAuthenticated(): Promise<boolean> {
    const session = currentSession();
    try {
      const accessToken = await readAccessToken();
      const refreshToken = await storage.getItemAsync(STORAGE_KEYS.REFRESH_TOKEN);
      const hasUser = (await storage.getItemAsync(STORAGE_KEYS.USER_DATA)) !== null;

      if (accessToken !== null && getTokenExpiryInfo(accessToken).isExpired) {
        if (refreshToken !== null) return true;
      } else if (accessToken !== null || refreshToken !== null) {
        return hasUser;
      }
      const isRemnant = accessToken !== null || hasUser;
      if (isRemnant && isCurrentSession(session)) {
        await apiClient.clearSession('the stored session is incomplete');
      }
      return false;
    } catch (error) {
      console.warn('Failed to check authentication:', errorFacts(error));
      return false;
    }
  }

  async refreshToken(): Promise<TokenPair> {
    return attempt(async () => {
      await apiClient.renewSession();
      const accessToken = (await readAccessToken()) ?? '';
      const refreshToken = (await storage.getItemAsync(STORAGE_KEYS.REFRESH_TOKEN)) ?? '';
      return { accessToken, refreshToken };
    });
  }

  /**
   * Signs out at the back end, then deletes the stored session, unless a new one has begun
   * meanwhile.
   */
  async logout(refreshToken?: string, session = currentSession()): Promise<void> {
    try {
      const token = refreshToken ?? (await storage.getItemAsync(STORAGE_KEYS.REFRESH_TOKEN));
      if (token !== null) await apiClient.post('/api/auth/logout', { refreshToken: token });
    } catch (error) {
      logError('Server logout failed:', error);
    }
    await this.clearTokens(session);
  }

  async clearTokens(session = currentSession()): Promise<void> {
    await changeStoredSession(session, () => deleteEntries(SESSION_KEYS));
  }

  async getStoredUser(): Promise<SessionUser | null> {
    try {
      return await readStoredUser();
    } catch (error) {
      logError('Failed to get stored user:', error);
      return null;
    }
  }

  /** Null if there is none, and if it can't be read. */
  async getStoredToken(): Promise<string | null> {
    try {
      return await readAccessToken();
    } catch (error) {
      logError('Failed to get stored token:', error);
      return null;
    }
  }

  parseUserFromToken(token: string): SessionUser | null {
    const claims = decodeJWT(token);
    if (!claims) return null;
    const first = (...names: string[]) => names.map((name) => asText(claims[name])).find(Boolean);
    return {
      id: first('sub', 'userId') ?? '',
      email: first('email') ?? '',
      firstName: first('firstName', 'given_name') ?? '',
      lastName: first('lastName', 'family_name') ?? '',
      phone: first('phone', 'phoneNumber') ?? '',
      languagePreference: first('languagePreference') as LanguageCode | undefined,
      _sfId: first('_sfId', 'salesforceContactId', 'sfId') ?? '',
    };
  }

  /** Stores the given tokens. Without a stored session, this begins a new one. */
  async persistCognitoTokens(tokens: AuthTokens): Promise<TokenPair> {
    const received = readTokens(tokens);
    const sessionAtStart = currentSession();
    const isRenewal = (await this.getStoredToken()) !== null;
    if (hasDecidedSince(sessionAtStart)) throw new Error(OVERTAKEN);
    const session = isRenewal ? sessionAtStart : startNewSession();
    if (!(await changeStoredSession(session, () => writeNewSession(received)))) {
      throw new Error(OVERTAKEN);
    }
    return toPair(received);
  }

  /**
   * Removes the former session and its data before a new one is stored. The session goes first, so
   * that nothing of it is written after the clean-up. If nobody was signed in, only another
   * person's data is deleted, and the hand-offs stay for this sign-in.
   */
  async clearPreviousSession(
    newcomer?: SessionUser,
    sessionAtStart = currentSession(),
  ): Promise<void> {
    const hadSession = (await this.getStoredToken()) !== null;
    await disownStrayLists();
    const isStranger = !(await holdsDataOf(newcomer));
    if (hasDecidedSince(sessionAtStart)) throw new Error(OVERTAKEN);

    const session = startNewSession();
    await changeStoredSession(session, () => deleteEntries(SESSION_KEYS));
    if (hadSession || isStranger) {
      await sweepVisitorData({ withHandoffs: hadSession, withPersonalLists: isStranger });
    }
    if (hasDecidedSince(session)) throw new Error(OVERTAKEN);
  }

  /**
   * Clears another person's session before the one of a new password is stored. Throws if the user
   * has started or ended a session meanwhile, even if the answer has no tokens, because the caller
   * would then sign in. The user's own session stays.
   */
  private async clearOtherSession(
    answer: UnknownRecord,
    isOwn: boolean,
    sessionAtStart: number,
  ): Promise<void> {
    if (hasDecidedSince(sessionAtStart)) throw new Error(OVERTAKEN);
    const { accessToken } = readTokens(answer.tokens);
    if (isOwn || accessToken === undefined) return;
    await this.clearPreviousSession(
      this.userOfToken(accessToken, readUser(answer.user)),
      sessionAtStart,
    );
  }

  /** Falls back to the token's claims, since an answer can lack the user. */
  private userOfToken(accessToken: string, user?: SessionUser): SessionUser | undefined {
    return personId(user) === '' ? (this.parseUserFromToken(accessToken) ?? user) : user;
  }

  /**
   * The steps that all sign-ins share: make the call, clear the former session, store tokens and
   * user, and apply the language.
   */
  private signIn<User extends SessionUser | undefined>(
    identifiers: LoginIdentifiers,
    call: () => Promise<{ user: User; tokens: StoredTokens }>,
  ): Promise<SignIn<User>> {
    const sessionAtStart = currentSession();
    return attempt(async () => {
      const { user, tokens } = await call();
      if (tokens.accessToken === undefined) throw new NoAnswerError();
      await this.clearPreviousSession(this.userOfToken(tokens.accessToken, user), sessionAtStart);
      if (tokens.refreshToken === undefined) {
        console.warn('⚠️ [AuthService] No refresh token received');
      }
      const session = startNewSession();
      const wasStored = await changeStoredSession(session, async () => {
        await writeNewSession(tokens);
        if (user) await writeUser(user);
      }).catch(async (error: unknown) => {
        // The session is only partly stored, and the former one is deleted, so the phone is signed
        // out.
        if (isCurrentSession(session)) await apiClient.clearSession(error);
        throw error;
      });
      if (!wasStored) throw new Error(OVERTAKEN);
      if (user) {
        await ensureAuthSchemaVersion();
        await languageService.reconcileAfterAuth(user.languagePreference);
        const { email, phone } = identifiers;
        await persistLastLoginIdentifier({ email, phone, user });
      }
      return { user, tokens: toPair(tokens) };
    });
  }
}

export const authService = new AuthService();
