import { logError } from '../../utils/logError';
import { asRecord } from '../../utils/record';
import { asText } from '../../utils/text';
import { type ApiError, getApiErrorCode, toApiError } from '../api/errors';

/** How the calls of one client fail. */
export interface Failures {
  Kind: new (message: string) => ApiError;
  tag: string;
  message: string;
  /** For when the back end names none. */
  code?: string;
}

/** Runs a call and the reading of its answer. Whatever fails there, fails as the client's error. */
export async function orFail<T>(failures: Failures, call: () => Promise<T>): Promise<T> {
  try {
    return await call();
  } catch (failure) {
    // The HTTP client's "Request failed with…" stays: screens know it, and say their own words.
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
