import { asRecord, isRecord } from '../../utils/record';
import { type ApiError, NoAnswerError, toApiError } from './errors';

/** The object that wraps the back end's answers. Some endpoints send the data without it. */
export interface ApiEnvelope<T = unknown> {
  success?: boolean;
  data?: T;
  message?: string;
  code?: string;
  error?: string | { code?: string; message?: string; details?: unknown };
}

/** The data of an answer: its `data` field, else the whole answer. */
export const unwrap = (body: unknown): unknown =>
  isRecord(body) && body.data !== undefined && body.data !== null ? body.data : body;

/** Converts an error into the service's own type. */
type ToError = (failure: ApiError) => Error;

const asItIs: ToError = (failure) => failure;

const ENVELOPE_KEYS = ['success', 'data', 'message', 'code', 'error'];

/** For a call whose answer needs no data. `success: false` is a refusal, even with status 200. */
export function throwIfRefused(body: unknown, toError = asItIs): void {
  if (asRecord(body).success !== false) return;
  throw toError(toApiError({ response: { status: 200, data: body } }));
}

/**
 * Like `throwIfRefused`, but also fails on `{}`, which a gateway can send. For calls whose success
 * is told to the user. An empty body is a success.
 */
export function throwUnlessAcknowledged(body: unknown): void {
  throwIfRefused(body);
  if (isRecord(body) && Object.keys(body).length === 0) throw new NoAnswerError();
}

function holdsPayload(body: unknown): boolean {
  if (!isRecord(body)) return Array.isArray(body);
  const { data, success } = body;
  if (isRecord(data)) return success === true || Object.keys(data).length > 0;
  return Array.isArray(data) || Object.keys(body).some((key) => !ENVELOPE_KEYS.includes(key));
}

/**
 * Returns the data of an answer, an object or a list. `success: false` throws as a refusal. An
 * answer without data (`{}`, an empty envelope, a text) throws `NoAnswerError`, as if the call had
 * got no answer. A caller throws `NoAnswerError` itself if a required field is missing.
 */
export function unwrapOrThrow(body: unknown, toError = asItIs): unknown {
  throwIfRefused(body, toError);
  if (!holdsPayload(body)) throw toError(new NoAnswerError());
  return unwrap(body);
}
