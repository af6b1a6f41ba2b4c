import {
  AxiosError,
  CanceledError,
  create,
  type AxiosInstance,
  type AxiosRequestConfig,
  type AxiosResponse,
  type InternalAxiosRequestConfig,
} from 'axios';

import { API_CONFIG } from '../../config/constants';
import { STORAGE_KEYS } from '../../config/storageKeys';
import { noStore } from '../../platform/noStore';
import { storage } from '../../platform/storage';
import { logError } from '../../utils/logError';
import { asRecord, isRecord, type UnknownRecord } from '../../utils/record';
import { asText } from '../../utils/text';
import {
  changeStoredSession,
  currentSession,
  hasDecidedSince,
  isCurrentSession,
  loseSession,
  writeTokens,
} from '../session/storedSession';
import { getApiErrorStatus, isRefusal, NO_ANSWER_MESSAGE } from './errors';
import { readBody } from './readBody';
import { isSamePerson, isTokenExpired, shouldRefreshToken } from './tokens';

declare module 'axios' {
  interface AxiosRequestConfig {
    /** Marks a request that was retried with a new token. It isn't retried again. */
    _retry?: boolean;
    /** The session number at the time of the request. */
    session?: number;
  }
}

const REFRESH_PATH = '/api/auth/refresh';
const SESSION_PATH = '/api/auth/session';

/**
 * Endpoints that work without a session: they get no token, and a 401 from them doesn't end the
 * session.
 */
const PUBLIC_PATHS = new Set([
  '/api/auth/login/email',
  '/api/auth/login/phone',
  '/api/auth/signup/email',
  '/api/auth/signup/phone',
  '/api/auth/setup-password',
  '/api/user-service/magiclink/request',
  '/api/user-service/magiclink/login',
  '/api/auth/logout',
]);

const isPublic = (url: string) => PUBLIC_PATHS.has(url.replace(/\?.*$/s, ''));
const isRefreshCall = (url: string) => url.includes(REFRESH_PATH);

interface Renewal {
  session: number;
  accessToken: Promise<string>;
  /**
   * Whether it is a session check, which renews the tokens too. If it fails, a refresh may still
   * work.
   */
  isCheck: boolean;
}

class RefreshRefused extends Error {}

class NoRefreshToken extends Error {}

/** True if the back end refuses to renew the session, which ends it. Any other failure doesn't. */
const isRefreshRefusal = (failure: unknown) =>
  failure instanceof RefreshRefused ||
  (failure instanceof AxiosError &&
    isRefreshCall(failure.config?.url ?? '') &&
    isRefusal(failure) &&
    [400, 401, 403].includes(failure.response?.status ?? 0));

/** The refresh token is missing if the old one stays valid. */
function readRenewedTokens(answer: UnknownRecord) {
  const data = asRecord(answer.data);
  return {
    accessToken:
      asText(answer.access_token) ?? asText(data.accessToken) ?? asText(answer.accessToken),
    refreshToken:
      asText(answer.refresh_token) ?? asText(data.refreshToken) ?? asText(answer.refreshToken),
  };
}

/** If the token can't be read, the request is sent without one, and fails if it needs one. */
const readAccessToken = () =>
  storage.getItemAsync(STORAGE_KEYS.ACCESS_TOKEN).catch((error: unknown) => {
    logError('[ApiClient] Failed to read the access token:', error);
    return null;
  });

/** Cancels work of a session that has ended: the stored tokens may already be another user's. */
function requireSession(session: number): void {
  if (!isCurrentSession(session)) throw new CanceledError('The session has ended');
}

async function readRefreshToken(session: number): Promise<string> {
  const refreshToken = await storage.getItemAsync(STORAGE_KEYS.REFRESH_TOKEN);
  requireSession(session);
  if (refreshToken === null) throw new NoRefreshToken('No refresh token available');
  return refreshToken;
}

/**
 * The HTTP client for all calls to the back end. It adds the access token, renews it when it is
 * about to expire or was refused, and reports when the session has expired. Only one renewal runs
 * at a time; requests that need a token wait for it.
 */
export class ApiClient {
  private readonly client: AxiosInstance;
  private renewal: Renewal | undefined;
  private onSessionExpired: (() => void) | undefined;

  constructor() {
    this.client = create({
      baseURL: API_CONFIG.BASE_URL,
      timeout: API_CONFIG.TIMEOUT,
      timeoutErrorMessage: NO_ANSWER_MESSAGE,
      transformResponse: readBody,
      headers: {
        'Content-Type': 'application/json',
        'X-Client-Type': 'mobile',
        'ngrok-skip-browser-warning': 'true',
        ...noStore.headers,
      },
    });
    this.client.interceptors.request.use((config) => this.authorize(config));
    this.client.interceptors.response.use(undefined, (error: unknown) => this.recover(error));
  }

  async get(url: string, options?: AxiosRequestConfig): Promise<unknown> {
    return (await this.client.get<unknown>(url, options)).data;
  }

  async post(url: string, body?: unknown, options?: AxiosRequestConfig): Promise<unknown> {
    return (await this.client.post<unknown>(url, body, options)).data;
  }

  async put(url: string, body?: unknown, options?: AxiosRequestConfig): Promise<unknown> {
    return (await this.client.put<unknown>(url, body, options)).data;
  }

  async patch(url: string, body?: unknown, options?: AxiosRequestConfig): Promise<unknown> {
    return (await this.client.patch<unknown>(url, body, options)).data;
  }

  async delete(url: string, options?: AxiosRequestConfig): Promise<unknown> {
    return (await this.client.delete<unknown>(url, options)).data;
  }

  uploadFile(url: string, form: FormData, options?: AxiosRequestConfig): Promise<unknown> {
    const headers = { ...options?.headers, 'Content-Type': 'multipart/form-data' };
    return this.post(url, form, { ...options, headers });
  }

  /** For callers that need the whole response and not only its body. */
  getClient(): AxiosInstance {
    return this.client;
  }

  /** The callback runs once for each session that has expired. */
  setSessionExpiredCallback(callback: () => void): void {
    this.onSessionExpired = callback;
  }

  /**
   * Called when the app returns to the foreground. Never rejects, and doesn't wait for a running
   * renewal.
   */
  async refreshTokensIfNeeded(): Promise<void> {
    const session = currentSession();
    if (this.renewalOf(session)) return;
    try {
      const accessToken = await storage.getItemAsync(STORAGE_KEYS.ACCESS_TOKEN);
      const refreshToken = await storage.getItemAsync(STORAGE_KEYS.REFRESH_TOKEN);
      if (accessToken === null || refreshToken === null || !shouldRefreshToken(accessToken)) return;
      try {
        await this.refresh(session);
      } catch (failure) {
        console.warn('Foreground token refresh failed — session will expire on next request');
        if (isRefreshRefusal(failure) && isTokenExpired(accessToken, 0)) {
          await this.endSession(session, failure);
        }
      }
    } catch (error) {
      logError('[ApiClient] Error in refreshTokensIfNeeded:', error);
    }
  }

  /** Waits for a running renewal, then renews the tokens if that is still due. Never rejects. */
  async ensureTokensFresh(): Promise<void> {
    await this.renewalOf(currentSession())?.catch(() => undefined);
    await this.refreshTokensIfNeeded();
  }

  /**
   * Checks the stored session with the back end. The call uses up the refresh token and may return
   * a new one, so it counts as a renewal: a second call with the same token would be refused.
   */
  async checkSession(): Promise<UnknownRecord> {
    const session = currentSession();
    await this.ensureTokensFresh();
    for (let other = this.renewalOf(session); other; other = this.renewalOf(session)) {
      await other.catch(() => undefined);
    }

    let answer: UnknownRecord = {};
    const ask = async () => {
      const accessToken = await readAccessToken();
      const body = { refreshToken: await readRefreshToken(session) };
      const headers = accessToken === null ? {} : { Authorization: `Bearer ${accessToken}` };
      answer = asRecord(await this.post(SESSION_PATH, body, { headers, _retry: true }));
      if (answer.valid !== true || !isRecord(answer.user)) return accessToken ?? '';
      const renewed = readRenewedTokens(answer);
      await changeStoredSession(session, () => writeTokens(renewed));
      return renewed.accessToken ?? accessToken ?? '';
    };
    const askWithGoodToken = async () => {
      try {
        return await ask();
      } catch (error) {
        if (getApiErrorStatus(error) !== 401) throw error;
        await this.exchange(session);
        return ask();
      }
    };
    await this.endIfRefused(session, this.renew(session, askWithGoodToken, true));
    return answer;
  }

  /** Renews the tokens, even if they are still valid. */
  async renewSession(): Promise<void> {
    const session = currentSession();
    await this.endIfRefused(session, this.refresh(session));
  }

  /** Exchanges a refresh token for new tokens, without storing them. */
  async exchangeToken(refreshToken: string) {
    const answer = asRecord(await this.post(REFRESH_PATH, { refreshToken }));
    if (answer.success === false) {
      throw new RefreshRefused(asText(answer.message) ?? 'Token refresh failed');
    }
    const renewed = readRenewedTokens(answer);
    const { accessToken } = renewed;
    if (accessToken === undefined) throw new Error('Token refresh returned no access token');
    return { ...renewed, accessToken };
  }

  /** Deletes the stored session and reports it as expired. Never rejects. */
  clearSession(reason: unknown): Promise<void> {
    return this.endSession(currentSession(), reason);
  }

  private async endSession(session: number, reason: unknown): Promise<void> {
    if (!isCurrentSession(session)) return;
    await loseSession(reason).catch((error: unknown) =>
      logError('[ApiClient] Failed to delete the lost session:', error),
    );
    if (!hasDecidedSince(session)) this.onSessionExpired?.();
  }

  private async endIfRefused(session: number, renewal: Promise<string>): Promise<string> {
    try {
      return await renewal;
    } catch (failure) {
      if (isRefreshRefusal(failure)) await this.endSession(session, failure);
      throw failure;
    }
  }

  /** Request interceptor: adds the stored access token, after renewing it if that is due. */
  private async authorize(config: InternalAxiosRequestConfig): Promise<InternalAxiosRequestConfig> {
    const url = config.url ?? '';
    if (isPublic(url) || isRefreshCall(url)) return config;
    const session = (config.session ??= currentSession());
    if (config.headers.has('Authorization')) return config;

    let token = await readAccessToken();
    if (token !== null && shouldRefreshToken(token)) {
      try {
        token = await this.refresh(session);
      } catch {
        console.warn('[ApiClient] Proactive token refresh failed');
      }
    }
    requireSession(session);
    if (token !== null) config.headers.set('Authorization', `Bearer ${token}`);
    return config;
  }

  /** Response interceptor for errors: replaces a refused token and retries the request once. */
  private async recover(error: unknown): Promise<AxiosResponse> {
    if (!(error instanceof AxiosError) || !error.response) throw error;
    // Axios sets a code of its own, which would hide the back end's.
    delete error.code;

    const { config } = error;
    if (!config || error.response.status !== 401 || config._retry) throw error;
    // Public calls and the refresh call have no session.
    const { session } = config;
    if (session === undefined || !isCurrentSession(session)) throw error;

    const refused = asText(config.headers.get('Authorization'))?.replace(/^Bearer /, '');
    const token = await this.replaceToken(refused, session, error);
    if (!isCurrentSession(session)) throw error;
    // A token that the caller had set can belong to another person than the stored one.
    if (refused !== undefined && !isSamePerson(refused, token)) throw error;

    config._retry = true;
    config.headers.set('Authorization', `Bearer ${token}`);
    return this.client.request(config);
  }

  /**
   * Returns a token to use instead of the refused one, or rejects with the error for the caller.
   */
  private async replaceToken(
    refused: string | undefined,
    session: number,
    error: AxiosError,
  ): Promise<string> {
    const stored = await readAccessToken();
    if (refused !== undefined && stored !== null && stored !== refused) return stored;

    const inFlight = this.renewalOf(session);
    const awaited =
      inFlight && (await (this.renewal?.isCheck ? inFlight.catch(() => undefined) : inFlight));
    if (awaited !== undefined && awaited !== refused) return awaited;

    try {
      return await this.endIfRefused(session, this.refresh(session));
    } catch (failure) {
      const isGuest = failure instanceof NoRefreshToken && stored === null;
      if (!isGuest) logError('[ApiClient] Token refresh failed', failure);
      const wasStored = refused !== undefined && refused === stored;
      if (failure instanceof NoRefreshToken && wasStored) await this.endSession(session, failure);
      throw error;
    }
  }

  private renewalOf(session: number): Promise<string> | undefined {
    return this.renewal?.session === session ? this.renewal.accessToken : undefined;
  }

  /** Renews the tokens, or waits for a running renewal. Returns the new access token. */
  private refresh(session: number): Promise<string> {
    return this.renewalOf(session) ?? this.renew(session, () => this.exchange(session));
  }

  /**
   * `this.renewal` is reset before the waiting requests continue, so that these can start a new
   * one.
   */
  private renew(session: number, call: () => Promise<string>, isCheck = false): Promise<string> {
    const accessToken = call().finally(() => {
      if (this.renewal === renewal) this.renewal = undefined;
    });
    const renewal = { session, accessToken, isCheck };
    this.renewal = renewal;
    return accessToken;
  }

  private async exchange(session: number): Promise<string> {
    const refreshToken = await readRefreshToken(session);
    try {
      const renewed = await this.exchangeToken(refreshToken);
      await changeStoredSession(session, () => writeTokens(renewed));
      return renewed.accessToken;
    } catch (failure) {
      // The refresh token was replaced while the request ran, for example by a new password. It is
      // tried with the new one.
      const isOutdated =
        isRefreshRefusal(failure) && (await readRefreshToken(session)) !== refreshToken;
      if (isOutdated) return this.exchange(session);
      throw failure;
    }
  }
}

export const apiClient = new ApiClient();
