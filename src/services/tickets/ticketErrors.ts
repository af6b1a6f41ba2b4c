import { asRecord, asText } from '../../utils/record';
import { getApiErrorMessage } from '../api/errors';

/** What every failed call of the tickets service ends in. */
export class TicketsServiceError extends Error {
  override name = 'TicketsServiceError';
  statusCode?: number;
  code?: string;
  /** The back end says that the same call may work later. */
  retryable?: true;
}

export function handleError(failure: unknown): TicketsServiceError {
  const { response, statusCode, code, errorCode } = asRecord(failure);
  const { status, data } = asRecord(response);
  const body = asRecord(data);
  const inner = asRecord(body.error);
  const codes = [body.code, body.errorCode, inner.code, inner.errorCode, code, errorCode];

  const error = new TicketsServiceError(
    getApiErrorMessage(failure, 'An unexpected error occurred'),
  );
  error.statusCode = [status, statusCode].find((value) => typeof value === 'number');
  error.code = codes.map(asText).find((value) => value !== undefined);
  if (body.retryable === true) error.retryable = true;
  return error;
}
