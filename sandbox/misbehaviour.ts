import type { Context, MiddlewareHandler } from 'hono';
import type { ContentfulStatusCode } from 'hono/utils/http-status';

import { readBody, refuse, success } from './http.ts';
import type { SandboxApp, SandboxEnv } from './state.ts';

const KINDS = ['slow', 'silent', 'offline', 'lost', 'refuse', 'page', 'empty'] as const;

/**
 * Makes calls fail in a certain way:
 * - `slow`: the answer comes after `delay` milliseconds (3000 by default)
 * - `silent`: the connection stays open, but no answer ever comes
 * - `offline`: the connection is cut, and the call does nothing
 * - `lost`: the call does its work, but the connection is cut before the answer
 * - `refuse`: answers with `status` (500 by default), `code` and `message`
 * - `page`: answers with a web page and status 200, like a Wi-Fi login; the call does nothing
 * - `empty`: answers with `{}` and status 200, like a gateway; the call does nothing
 */
export interface Misbehaviour {
  kind: (typeof KINDS)[number];
  /** The beginning of the calls' path, "/api/" by default. */
  path: string;
  method?: string;
  /** How many calls are affected. By default all, until it is cleared. */
  times?: number;
  delay: number;
  status: ContentfulStatusCode;
  code: string;
  message: string;
}

const NEVER = new Promise<never>(() => undefined);
const wait = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds));

/**
 * Cuts the connection in the middle of an answer. If it were cut before the first byte, browsers
 * would repeat the call by themselves.
 */
function cut(c: Context<SandboxEnv>) {
  c.env.outgoing.writeHead(200, { 'Content-Length': 1, 'Access-Control-Allow-Origin': '*' });
  c.env.outgoing.flushHeaders();
  c.env.incoming.socket.end();
  return NEVER;
}

function readMisbehaviour(body: Record<string, unknown>): Misbehaviour {
  const kind = KINDS.find((known) => known === body.kind);
  if (!kind) throw refuse(400, 'INVALID_FIELD', `"kind" is one of ${KINDS.join(', ')}`);
  const known = body as Partial<Misbehaviour>;
  return {
    delay: 3000,
    status: 500,
    code: 'SANDBOX_MISBEHAVES',
    message: 'The sandbox was asked to refuse this call',
    path: '/api/',
    ...known,
    kind,
  };
}

/**
 * `POST /misbehave` adds a `Misbehaviour`, `DELETE` removes all, `GET` lists them. The first that
 * matches a call applies.
 */
export function serveMisbehaviour(app: SandboxApp) {
  let active: Misbehaviour[] = [];

  app
    .get('/misbehave', (c) => c.json(active))
    .post(async (c) => {
      active.push(readMisbehaviour(await readBody(c)));
      return success(c, active);
    })
    .delete((c) => {
      active = [];
      return success(c, active);
    });

  const misbehave: MiddlewareHandler<SandboxEnv> = async (c, next) => {
    const { method, path } = c.req;
    const found = active.find(
      (one) => path.startsWith(one.path) && (one.method ?? method) === method,
    );
    if (!found) return next();

    if (found.times !== undefined) {
      found.times -= 1;
      if (found.times <= 0) active = active.filter((one) => one !== found);
    }
    switch (found.kind) {
      case 'slow':
        await wait(found.delay);
        return next();
      case 'silent':
        return NEVER;
      case 'lost':
        await next();
        return cut(c);
      case 'offline':
        return cut(c);
      case 'refuse':
        return refuse(found.status, found.code, found.message).answer(c);
      case 'page':
        return c.html('<!doctype html><title>Hall Wi-Fi</title><h1>Sign in to go online</h1>');
      case 'empty':
        return c.json({});
    }
  };
  app.use(misbehave);
}
