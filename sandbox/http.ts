import type { Context } from 'hono';
import { html } from 'hono/html';
import type { ContentfulStatusCode } from 'hono/utils/http-status';

/** `{success: true, data, message?}`: how most calls answer. Some answer bare: use `c.json`. */
export const success = (c: Context, data?: unknown, message?: string) =>
  c.json({ success: true, data: data ?? null, message });

/** A call that is turned down. Thrown anywhere in a family, it becomes the answer. */
export class Refusal extends Error {
  readonly status: ContentfulStatusCode;
  readonly code: string;
  readonly details: unknown;

  constructor(status: ContentfulStatusCode, code: string, message: string, details?: unknown) {
    super(message);
    this.status = status;
    this.code = code;
    this.details = details;
  }

  answer(c: Context) {
    const { code, message, details } = this;
    return c.json({ success: false, error: { code, message, details } }, this.status);
  }
}

/** `throw refuse(404, 'TICKET_NOT_FOUND', 'There is no such ticket')` */
export const refuse = (...parts: ConstructorParameters<typeof Refusal>) => new Refusal(...parts);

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

/** A plain page for people, in the colours of the app. */
export const page = (title: string, content: unknown) =>
  html`<!doctype html>
    <html lang="en">
      <meta charset="utf-8" />
      <meta name="viewport" content="width=device-width" />
      <title>${title}</title>
      <style>
        body {
          max-width: 40rem;
          margin: 2rem auto;
          padding: 0 1rem;
          font:
            16px/1.5 system-ui,
            sans-serif;
          color: #eceaea;
          background: #0b0809;
        }
        article {
          margin: 1rem 0;
          padding: 1rem;
          border-radius: 12px;
          background: #161314;
        }
        small {
          color: #949494;
        }
        code {
          font-size: 1.5rem;
          letter-spacing: 0.1em;
        }
        a {
          color: #5dff9e;
        }
      </style>
      <h1>${title}</h1>
      ${content}
    </html>`;
