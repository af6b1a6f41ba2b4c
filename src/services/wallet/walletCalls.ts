import { asRecord } from '../../utils/record';
import { asText } from '../../utils/text';
import { type ApiError, getApiErrorCode, toApiError } from '../api/errors';

/** Converts errors to a service's own type. `code` is used if the back end sends none. */
export const toErrorOfType =
  (Kind: new (message: string) => ApiError, code?: string) =>
  (original: unknown, failure: string): ApiError => {
    // Axios' message "Request failed with…" is kept: screens recognise it, and show a text of their
    // own.
    const message = asText(asRecord(original).message) ?? failure;
    const error = toApiError(original, message, Kind);
    error.code = getApiErrorCode({ response: error.response }) ?? code;
    return error;
  };

const randomDigits = () => Math.random().toString(36).slice(2, 10);

export const createIdempotencyKey = (purpose: 'pay' | 'vote'): string =>
  `${purpose}-${Date.now()}-${randomDigits()}${randomDigits()}`;
