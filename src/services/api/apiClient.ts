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
  deleteEntries,
  hasDecidedSince,
  isCurrentSession,
  loseSession,
  SESSION_KEYS,
  writeTokens,
} from '../session/storedSession';
import { getApiErrorStatus, isRefusal, NO_ANSWER_MESSAGE } from './errors';
import { readBody } from './readBody';
import { isSamePerson, isTokenExpired, shouldRefreshToken } from './tokens';

declare module 'axios' {
  interface AxiosRequestConfig {
    /** Set on a request that was sent again with a new token: it is never sent a third time. */
    _retry?: boolean;
    /** The number of the session under which the request began. */
    session?: number;
  }
}

const REFRESH_PATH = '/api/auth/refresh';
const SESSION_PATH = '/api/auth/session';

/** Never get a token of ours, and a 401 on them says nothing about the session. */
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
  /** The session check renews too, but its failure doesn't mean that a refresh would fail. */
  isCheck: boolean;
}

class RefreshRefused extends Error {}

class NoRefreshToken extends Error {}

/** The back end won't renew this session any more. Every other failure leaves the session alone. */
const isRefreshRefusal = (failure: unknown) =>
  failure instanceof RefreshRefused ||
  (failure instanceof AxiosError &&
    isRefreshCall(failure.config?.url ?? '') &&
    isRefusal(failure) &&
    [400, 401, 403].includes(failure.response?.status ?? 0));

/** The new tokens of an answer. The refresh token is missing when the old one stays good. */
function readRenewedTokens(answer: UnknownRecord) {
  const data = asRecord(answer.data);
  return {
    accessToken:
      asText(answer.access_token) ?? asText(data.accessToken) ?? asText(answer.accessToken),
    refreshToken:
      asText(answer.refresh_token) ?? asText(data.refreshToken) ?? asText(answer.refreshToken),
  };
}

/** Without it a request goes out without a token, and the back end says what it thinks of that. */
const readAccessToken = () =>
  storage.getItemAsync(STORAGE_KEYS.ACCESS_TOKEN).catch((error: unknown) => {
    logError('[ApiClient] Failed to read the access token:', error);
    return null;
  });

/** By now the stored tokens may be another visitor's, who is not to pay for late work with them. */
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
 * The one door to the back end. It sends the stored access token along, renews it when it is due or
 * refused, and reports a session that can't be renewed. Only one call that renews tokens is in
 * flight at a time; whoever needs a token meanwhile waits for it.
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

  /** For a caller that needs the whole response. */
  getClient(): AxiosInstance {
    return this.client;
  }

  /** Told once for every stored session that was lost. */
  setSessionExpiredCallback(callback: () => void): void {
    this.onSessionExpired = callback;
  }

  /** For the return to the foreground. Never fails, and doesn't wait for a renewal in flight. */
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
          await this.endSession(session);
        }
      }
    } catch (error) {
      logError('[ApiClient] Error in refreshTokensIfNeeded:', error);
    }
  }

  /** Waits for a renewal in flight, then renews if it is still due. Never fails. */
  async ensureTokensFresh(): Promise<void> {
    await this.renewalOf(currentSession())?.catch(() => undefined);
    await this.refreshTokensIfNeeded();
  }

  /**
   * Asks the back end what it knows of the stored session. It takes the refresh token and may give
   * a new one, so this call is a renewal itself: a second call with the same token would be refused.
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

  /** Renews the tokens, due or not. */
  async renewSession(): Promise<void> {
    const session = currentSession();
    await this.endIfRefused(session, this.refresh(session));
  }

  /** Deletes the stored session and reports it as lost. Never fails. */
  clearSession(): Promise<void> {
    return this.endSession(currentSession());
  }

  private async endSession(session: number): Promise<void> {
    if (!isCurrentSession(session)) return;
    const afterwards = loseSession();
    try {
      await changeStoredSession(afterwards, () => deleteEntries(SESSION_KEYS));
    } catch (error) {
      logError('[ApiClient] Failed to delete the lost session:', error);
    }
    if (!hasDecidedSince(afterwards)) this.onSessionExpired?.();
  }

  private async endIfRefused(session: number, renewal: Promise<string>): Promise<string> {
    try {
      return await renewal;
    } catch (failure) {
      if (isRefreshRefusal(failure)) await this.endSession(session);
      throw failure;
    }
  }

  /** Before a request is sent: gives it the stored access token, renewed when it is due. */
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

  /** After a request has failed: a refused token is replaced, and the request sent once more. */
  private async recover(error: unknown): Promise<AxiosResponse> {
    if (!(error instanceof AxiosError) || !error.response) throw error;
    // The HTTP client's own code would hide the one that the back end sent.
    delete error.code;

    const { config } = error;
    if (!config || error.response.status !== 401 || config._retry) throw error;
    // Neither public calls nor the refresh call have a session.
    const { session } = config;
    if (session === undefined || !isCurrentSession(session)) throw error;

    const refused = asText(config.headers.get('Authorization'))?.replace(/^Bearer /, '');
    const token = await this.replaceToken(refused, session, error);
    if (!isCurrentSession(session)) throw error;
    // A bearer that the caller had set may be of somebody else than who is signed in.
    if (refused !== undefined && !isSamePerson(refused, token)) throw error;

    config._retry = true;
    config.headers.set('Authorization', `Bearer ${token}`);
    return this.client.request(config);
  }

  /** A token that is better than the refused one; else fails with what the caller shall see. */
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
      if (failure instanceof NoRefreshToken && wasStored) await this.endSession(session);
      throw error;
    }
  }

  private renewalOf(session: number): Promise<string> | undefined {
    return this.renewal?.session === session ? this.renewal.accessToken : undefined;
  }

  /** Renews the tokens, or joins the renewal in flight. Gives the new access token. */
  private refresh(session: number): Promise<string> {
    return this.renewalOf(session) ?? this.renew(session, () => this.exchange(session));
  }

  /** The renewal is over in the same step in which those who wait for it go on. */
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
      const answer = asRecord(await this.post(REFRESH_PATH, { refreshToken }));
      if (answer.success === false) {
        throw new RefreshRefused(asText(answer.message) ?? 'Token refresh failed');
      }

      const renewed = readRenewedTokens(answer);
      if (renewed.accessToken === undefined) {
        throw new Error('Token refresh returned no access token');
      }
      await changeStoredSession(session, () => writeTokens(renewed));
      return renewed.accessToken;
    } catch (failure) {
      // A new password may have brought other tokens meanwhile, and those are good.
      const isOutdated =
        isRefreshRefusal(failure) && (await readRefreshToken(session)) !== refreshToken;
      if (isOutdated) return this.exchange(session);
      throw failure;
    }
  }
}

export const apiClient = new ApiClient();
