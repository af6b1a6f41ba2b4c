import type { Translate } from '../../i18n/textKeys';
import { asRecord, asText, isRecord } from '../../utils/record';

/** What failed calls have in common, whoever made the error: the HTTP client, a service or we. */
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

/** The error of every service: a text for the visitor, and what the back end said. */
export class ApiError extends Error {
  override name = 'ApiError';
  response?: ApiResponse;
  status?: number;
  code?: string;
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
const TRANSPORT_STATUS_TEXT = /^request failed with status code \d+$/i;

const asFailedCall = (error: unknown): FailedCall =>
  typeof error === 'object' && error !== null ? error : {};

const responseOf = (error: unknown): ApiResponse | undefined => {
  const { response } = asFailedCall(error);
  return isRecord(response) ? (response as unknown as ApiResponse) : undefined;
};

const bodyOf = (error: unknown): unknown => responseOf(error)?.data;

/** A page of a proxy or gateway in place of an answer: the back end is out. */
export function isHtmlErrorBody(body: unknown): boolean {
  if (typeof body !== 'string') return false;
  const text = body.trim();
  return text.startsWith('<!DOCTYPE') || text.startsWith('<html') || /<html[\s>]/i.test(text);
}

export function getApiErrorStatus(error: unknown): number | undefined {
  const status = asFailedCall(error).status ?? responseOf(error)?.status;
  return typeof status === 'number' ? status : undefined;
}

export function getApiErrorCode(error: unknown): string | undefined {
  const body = asRecord(bodyOf(error));
  const code =
    asText(asFailedCall(error).code) ?? asText(body.code) ?? asText(asRecord(body.error).code);
  return code?.trim();
}

function isNetworkFailure(error: unknown): boolean {
  const { request, message, code } = asFailedCall(error);
  return (
    (request !== undefined && request !== null && !responseOf(error)) ||
    message === 'Network Error' ||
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

/** The best text for the visitor: what the back end says, else what the error says. */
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

export function toApiError(error: unknown, fallback: string): ApiError {
  const apiError = new ApiError(getApiErrorMessage(error, fallback));
  const response = responseOf(error);
  if (!response) return apiError;

  const body = asRecord(response.data);
  const code = [body.code, asRecord(body.error).code].find((value) => typeof value === 'string');
  apiError.response = response;
  apiError.status = response.status;
  if (typeof code === 'string') apiError.code = code;
  return apiError;
}

/** Runs a call of a service. When it fails, the visitor reads the back end's words, else `failure`. */
export async function orApiError<T>(failure: string, call: () => Promise<T>): Promise<T> {
  try {
    return await call();
  } catch (error) {
    throw toApiError(error, failure);
  }
}
