import { ApiError, createCall, getApiErrorBody, getApiErrorCode, toApiError } from '../api/errors';

export class TicketsServiceError extends ApiError {
  override name = 'TicketsServiceError';
  /** True if the back end says that a retry may succeed. */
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

export const orTicketsError = createCall(handleError, '[TicketsService]');
