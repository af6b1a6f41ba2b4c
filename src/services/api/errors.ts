import { i18n } from '../../i18n/i18n';
import type { Translate } from '../../i18n/textKeys';
import { logError } from '../../utils/logError';
import { asRecord, isRecord, type UnknownRecord } from '../../utils/record';
import { asText } from '../../utils/text';

/** The fields that errors of failed calls share, whether axios, a service or this app made them. */
interface FailedCall {
  status?: unknown;
  code?: unknown;
  message?: unknown;
  request?: unknown;
  response?: unknown;
}

export interface ApiResponse {
  status: number;
  data: unknown;
}

/**
 * The base error of all services: a message for the user, and the back end's details. A service
 * with an error type of its own extends this one and creates it with `toApiError`.
 */
export class ApiError extends Error {
  override name = 'ApiError';
  response?: ApiResponse;
  status?: number;
  code?: string;
  details?: unknown;
}

/** Some services pass on only the message, so all errors without an answer share this one. */
export const NO_ANSWER_MESSAGE = 'Network Error';

/** The answer wasn't usable, for example a login page. Treated like no answer at all. */
export class NoAnswerError extends ApiError {
  override name = 'NoAnswerError';

  constructor() {
    super(NO_ANSWER_MESSAGE);
  }
}

export type AuthErrorKind = 'account_inactive' | 'rate_limited' | 'server_unavailable' | 'generic';

export interface AuthErrorDisplay {
  kind: AuthErrorKind;
  /** Already translated. */
  message: string;
  showInactiveModal: boolean;
}

const UNEXPECTED = 'An unexpected error occurred';
const NO_ANSWER_CODES: unknown[] = ['ECONNABORTED', 'ERR_NETWORK', 'ETIMEDOUT'];
const OUTAGE_STATUSES: unknown[] = [500, 502, 503, 504];
/** The `error` field holds either a code or a sentence. This matches codes. */
const CODE_FORM = /^[A-Z][A-Z\d_]+$/;
const TRANSPORT_STATUS_TEXT = /^request failed with status code \d+$/i;

const asFailedCall = (error: unknown): FailedCall =>
  typeof error === 'object' && error !== null ? error : {};

const responseOf = (error: unknown): ApiResponse | undefined => {
  const { response } = asFailedCall(error);
  return isRecord(response) ? (response as unknown as ApiResponse) : undefined;
};

const bodyOf = (error: unknown): unknown => responseOf(error)?.data;

/** True for an HTML page of a proxy or gateway, which means that the back end wasn't reached. */
export function isHtmlErrorBody(body: unknown): boolean {
  if (typeof body !== 'string') return false;
  return /^\s*<(!doctype|html|head|body|meta|script)|<html[\s>]/i.test(body);
}

export function getApiErrorStatus(error: unknown): number | undefined {
  const status = asFailedCall(error).status ?? responseOf(error)?.status;
  return typeof status === 'number' ? status : undefined;
}

function codeOfBody(body: unknown): string | undefined {
  const { code, errorCode, error } = asRecord(body);
  const inner = asRecord(error);
  const bare = typeof error === 'string' && CODE_FORM.test(error.trim()) ? error : undefined;
  return [code, errorCode, inner.code, inner.errorCode, bare].map(asText).find(Boolean)?.trim();
}

/** The error's own code, which can be one of axios ("ERR_NETWORK"), else the back end's. */
export function getApiErrorCode(error: unknown): string | undefined {
  return asText(asFailedCall(error).code)?.trim() ?? codeOfBody(bodyOf(error));
}

/** The back end's error code. Undefined if there was no answer, unlike `getApiErrorCode`. */
export function getRefusalCode(error: unknown): string | undefined {
  return getApiErrorStatus(error) === undefined ? undefined : getApiErrorCode(error);
}

/** The body of a failed call, for its other fields. */
export const getApiErrorBody = (error: unknown): UnknownRecord => asRecord(bodyOf(error));

/**
 * True if the back end has refused the request, so it wasn't carried out. After any other failure
 * (no network, a time-out, a 5xx, an HTML page, `{}`) the outcome is unknown: it may have been
 * carried out.
 */
export function isRefusal(error: unknown): boolean {
  const status = getApiErrorStatus(error) ?? 0;
  return status >= 200 && status < 500 && status !== 408 && !isHtmlErrorBody(bodyOf(error));
}

function isNetworkFailure(error: unknown): boolean {
  const { request, message, code } = asFailedCall(error);
  return (
    (request !== undefined && request !== null && !responseOf(error)) ||
    message === NO_ANSWER_MESSAGE ||
    NO_ANSWER_CODES.includes(code)
  );
}

function isServiceUnavailableResponse(error: unknown): boolean {
  if (OUTAGE_STATUSES.includes(getApiErrorStatus(error))) return true;
  const body = bodyOf(error);
  if (isHtmlErrorBody(body)) return true;

  const { error: inner, message } = asRecord(body);
  const text = [body, inner, asRecord(inner).message, message].find(
    (candidate) => typeof candidate === 'string' && candidate !== '',
  );
  return typeof text === 'string' && /unavailable|offline/i.test(text);
}

export function classifyAuthError(error: unknown): AuthErrorKind {
  if (getApiErrorCode(error) === 'USER_ACCOUNT_INACTIVE') return 'account_inactive';
  if (getApiErrorStatus(error) === 429) return 'rate_limited';
  if (isNetworkFailure(error) || isServiceUnavailableResponse(error)) return 'server_unavailable';
  return 'generic';
}

export function resolveAuthErrorDisplay(
  error: unknown,
  t: Translate,
  fallback: string,
): AuthErrorDisplay {
  const kind = classifyAuthError(error);
  const hadNoAnswer = isNetworkFailure(error) || (getApiErrorStatus(error) ?? 0) === 0;
  const messages: Record<AuthErrorKind, () => string> = {
    rate_limited: () => t('auth.errorMessages.tooManyRequests'),
    server_unavailable: () =>
      t(hadNoAnswer ? 'auth.errorMessages.connectionIssue' : 'auth.errorMessages.serverError'),
    account_inactive: () => t('auth.accountInactivatedMessage'),
    generic: () => getApiErrorMessage(error, fallback),
  };
  return { kind, message: messages[kind](), showInactiveModal: kind === 'account_inactive' };
}

/** The body of a failed call, short enough for a log. */
export function summarizeApiErrorData(body: unknown): unknown {
  if (isHtmlErrorBody(body)) return '[HTML error page]';
  return typeof body === 'string' && body.length > 200 ? `${body.slice(0, 200)}…` : body;
}

/** The back end's message, else the error's own. To show it to the user, use `describeFailure`. */
export function getApiErrorMessage(error: unknown, fallback = UNEXPECTED): string {
  const body = bodyOf(error);
  const { error: inner, message } = asRecord(body);
  const own = asText(asFailedCall(error).message);
  const text =
    (isHtmlErrorBody(body) ? undefined : asText(body)) ??
    asText(inner) ??
    asText(asRecord(inner).message) ??
    asText(message) ??
    (own !== undefined && !TRANSPORT_STATUS_TEXT.test(own) ? own : undefined);
  return text?.trim() ?? fallback;
}

/** Replaces the technical message of a missing answer with a translated text. */
export const translateNetworkError = (message: string): string =>
  message === NO_ANSWER_MESSAGE ? i18n.t('auth.errorMessages.connectionIssue') : message;

/**
 * The text that tells the user why a call failed: the back end's message, or that there was no
 * answer.
 */
export const describeFailure = (error: unknown, fallback?: string): string =>
  translateNetworkError(getApiErrorMessage(error, fallback));

/** `toApiError(error, 'Failed to load the wallet', WalletApiError)` */
export function toApiError(error: unknown, fallback?: string): ApiError;
export function toApiError<E extends ApiError>(
  error: unknown,
  fallback: string | undefined,
  Kind: new (message: string) => E,
): E;
export function toApiError(
  error: unknown,
  fallback = UNEXPECTED,
  Kind: new (message: string) => ApiError = ApiError,
): ApiError {
  const apiError = new Kind(getApiErrorMessage(error, fallback));
  const status = getApiErrorStatus(error);
  if (status === undefined) return apiError;

  const body = getApiErrorBody(error);
  apiError.response = responseOf(error);
  apiError.status = status;
  apiError.code = codeOfBody(body) ?? asText(asFailedCall(error).code);
  apiError.details = body.details ?? asRecord(body.error).details;
  return apiError;
}

/**
 * Creates the function that runs the calls of a service: `call('Failed to cancel a transfer', () =>
 * …)`. If a call fails, its error is converted with `toError` and thrown. With a tag, the converted
 * error is also logged: unlike the original, it has no URL, which can contain a claim token.
 */
export function createCall(toError: (error: unknown, failure: string) => ApiError, tag?: string) {
  return async <T>(failure: string, call: () => Promise<T>): Promise<T> => {
    try {
      return await call();
    } catch (original) {
      const error = toError(original, failure);
      if (tag !== undefined) logError(tag, failure, error);
      throw error;
    }
  };
}

/** Throws an `ApiError`, with `failure` as its message if the back end sent none. */
export const orApiError = createCall(toApiError);
