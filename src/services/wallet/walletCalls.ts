import { logError } from '../../utils/logError';
import { asRecord } from '../../utils/record';
import { asText } from '../../utils/text';
import { type ApiError, getApiErrorCode, toApiError } from '../api/errors';

/** The error type and texts for the requests of one service. */
export interface Failures {
  Kind: new (message: string) => ApiError;
  tag: string;
  message: string;
  /** Used if the back end sends no error code. */
  code?: string;
}

/** Runs a request and reads its answer. Any error is converted to the service's own type. */
export async function withErrorType<T>(failures: Failures, call: () => Promise<T>): Promise<T> {
  try {
    return await call();
  } catch (failure) {
    // Axios' message "Request failed with…" is kept: screens recognise it, and show a text of their
    // own.
    const message = asText(asRecord(failure).message) ?? failures.message;
    const error = toApiError(failure, message, failures.Kind);
    error.code = getApiErrorCode({ response: error.response }) ?? failures.code;
    logError(failures.tag, failures.message, error);
    throw error;
  }
}

const randomDigits = () => Math.random().toString(36).slice(2, 10);

export const createIdempotencyKey = (purpose: 'pay' | 'vote'): string =>
  `${purpose}-${Date.now()}-${randomDigits()}${randomDigits()}`;
