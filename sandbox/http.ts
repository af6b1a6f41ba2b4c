import type { Context } from 'hono';
import type { ContentfulStatusCode } from 'hono/utils/http-status';

/**
 * The usual answer: `{success: true, data, message?}`. For calls that answer without it, use
 * `c.json`.
 */
export const success = (c: Context, data?: unknown, message?: string) =>
  c.json({ success: true, data: data ?? null, message });

/** An error that becomes the call's answer, wherever it is thrown. */
export class Refusal extends Error {
  readonly status: ContentfulStatusCode;
  readonly body: object;

  constructor(status: ContentfulStatusCode, message: string, body: object) {
    super(message);
    this.status = status;
    this.body = body;
  }

  answer(c: Context) {
    return c.json({ success: false, ...this.body }, this.status);
  }
}

/** `throw refuse(404, 'TICKET_NOT_FOUND', 'There is no such ticket')` */
export const refuse = (
  status: ContentfulStatusCode,
  code: string,
  message: string,
  details?: unknown,
) => new Refusal(status, message, { error: { code, message, details } });

/**
 * For calls whose errors have no nested object, only a code or sentence in `error`, and other
 * fields beside it: `throw refuseFlat(409, { error: 'Only 2 are left', available: 2 })`
 */
export const refuseFlat = (
  status: ContentfulStatusCode,
  body: { error: string; [field: string]: unknown },
) => new Refusal(status, body.error, body);

/** Reads the JSON body of a call. An empty one counts as `{}`. */
export async function readBody(c: Context): Promise<Record<string, unknown>> {
  const text = await c.req.text();
  if (text === '') return {};
  try {
    const body: unknown = JSON.parse(text);
    if (typeof body === 'object' && body !== null && !Array.isArray(body)) {
      return body as Record<string, unknown>;
    }
  } catch {
    // Invalid JSON fails below, like any other body that isn't an object.
  }
  throw refuse(400, 'INVALID_BODY', 'The body must be a JSON object');
}

/** Reads a required text field. */
export function readText(body: Record<string, unknown>, field: string): string {
  const value = body[field];
  if (typeof value === 'string' && value.trim() !== '') return value.trim();
  throw refuse(400, 'INVALID_FIELD', `"${field}" is missing`);
}
