import type { Context } from 'hono';
import type { ContentfulStatusCode } from 'hono/utils/http-status';

/** `{success: true, data, message?}`: how most calls answer. Some answer bare: use `c.json`. */
export const success = (c: Context, data?: unknown, message?: string) =>
  c.json({ success: true, data: data ?? null, message });

/** A call that is turned down. Thrown anywhere in a family, it becomes the answer. */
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
 * For the calls whose refusals are flat, with a code or a sentence in `error` and fields beside it:
 * `throw refuseFlat(409, { error: 'Only 2 are left', available: 2 })`
 */
export const refuseFlat = (
  status: ContentfulStatusCode,
  body: { error: string; [field: string]: unknown },
) => new Refusal(status, body.error, body);

/** The body of a call as an object of unknown fields; none counts as an empty one. */
export async function readBody(c: Context): Promise<Record<string, unknown>> {
  const text = await c.req.text();
  if (text === '') return {};
  try {
    const body: unknown = JSON.parse(text);
    if (typeof body === 'object' && body !== null && !Array.isArray(body)) {
      return body as Record<string, unknown>;
    }
  } catch {
    // Told below, like a body that is no object.
  }
  throw refuse(400, 'INVALID_BODY', 'The body must be a JSON object');
}

/** A field that must be there as a text. */
export function readText(body: Record<string, unknown>, field: string): string {
  const value = body[field];
  if (typeof value === 'string' && value.trim() !== '') return value.trim();
  throw refuse(400, 'INVALID_FIELD', `"${field}" is missing`);
}
