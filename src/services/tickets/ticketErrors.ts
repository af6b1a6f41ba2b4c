import { ApiError, getApiErrorBody, getApiErrorCode, toApiError } from '../api/errors';

/** What every failed call of the tickets service ends in. */
export class TicketsServiceError extends ApiError {
  override name = 'TicketsServiceError';
  /** The back end says that the same call may work later. */
  retryable?: true;

  get statusCode(): number | undefined {
    return this.status;
  }
}

export function handleError(failure: unknown): TicketsServiceError {
  const error = toApiError(failure, undefined, TicketsServiceError);
  error.code ??= getApiErrorCode(failure);
  if (getApiErrorBody(failure).retryable === true) error.retryable = true;
  return error;
}
