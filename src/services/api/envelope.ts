import { asRecord, isRecord } from '../../utils/record';
import { type ApiError, NoAnswerError, toApiError } from './errors';

/** What the back end wraps its answers in. Some endpoints send the payload bare. */
export interface ApiEnvelope<T = unknown> {
  success?: boolean;
  data?: T;
  message?: string;
  code?: string;
  error?: string | { code?: string; message?: string; details?: unknown };
}

/** The payload of an answer: its `data`, else the answer itself. */
export const unwrap = (body: unknown): unknown =>
  isRecord(body) && body.data !== undefined && body.data !== null ? body.data : body;

/** Makes a service's own error of a failure. */
type ToError = (failure: ApiError) => Error;

const asItIs: ToError = (failure) => failure;

const ENVELOPE_KEYS = ['success', 'data', 'message', 'code', 'error'];

/** For a call that needs no payload: `success: false` is a refusal, whatever the status says. */
export function throwIfRefused(body: unknown, toError = asItIs): void {
  if (asRecord(body).success !== false) return;
  throw toError(toApiError({ response: { status: 200, data: body } }));
}

/** The same, where acceptance is told to the visitor: no body at all is a yes, a gateway's `{}` is none. */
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
 * The record or list of an answer. `success: false` fails as a refusal; an answer that holds neither
 * (`{}`, an empty envelope, a text) fails as no answer. A reader that then misses a field which it
 * can't do without throws `NoAnswerError` itself.
 */
export function unwrapOrThrow(body: unknown, toError = asItIs): unknown {
  throwIfRefused(body, toError);
  if (!holdsPayload(body)) throw toError(new NoAnswerError());
  return unwrap(body);
}
