import type { Context, MiddlewareHandler } from 'hono';
import type { ContentfulStatusCode } from 'hono/utils/http-status';

import { readBody, refuse, success } from './http.ts';
import type { SandboxApp, SandboxEnv } from './state.ts';

const KINDS = ['slow', 'silent', 'offline', 'lost', 'refuse', 'page', 'empty'] as const;

/**
 * What goes wrong, and for whom:
 * - `slow`: the answer comes after `delay` milliseconds (3000 when not said)
 * - `silent`: the connection is taken and nothing ever comes back
 * - `offline`: the connection is cut, nothing was done
 * - `lost`: the work is done, then the connection is cut before the answer
 * - `refuse`: answers `status` (500) with `code` and `message`
 * - `page`: a web page with status 200, as from the login of a hall's Wi-Fi; nothing was done
 * - `empty`: `{}` with status 200, as from a gateway; nothing was done
 */
export interface Misbehaviour {
  kind: (typeof KINDS)[number];
  /** Calls whose path begins with this; "/api/" when not said. */
  path: string;
  method?: string;
  /** For this many calls; until cleared when not said. */
  times?: number;
  delay: number;
  status: ContentfulStatusCode;
  code: string;
  message: string;
}

const NEVER = new Promise<never>(() => undefined);
const wait = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds));

/**
 * Cuts the connection in the middle of an answer. Before its first byte would be too early: browsers
 * then send the same call once more by themselves.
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
 * `POST /misbehave` with a `Misbehaviour` switches one on, `DELETE` clears all, `GET` lists them.
 * The first that fits a call decides.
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
