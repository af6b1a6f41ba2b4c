import { once } from 'node:events';
import { existsSync } from 'node:fs';
import type { AddressInfo } from 'node:net';

import { serve } from '@hono/node-server';
import { serveStatic } from '@hono/node-server/serve-static';
import { Hono } from 'hono';
import { cors } from 'hono/cors';

import { serveCms } from './cms.ts';
import { bookings } from './families/bookings.ts';
import { claim } from './families/claim.ts';
import { content } from './families/content.ts';
import { discover } from './families/discover.ts';
import { events } from './families/events.ts';
import { favorites } from './families/favorites.ts';
import { gate } from './families/gate.ts';
import { inbox } from './families/inbox.ts';
import { links } from './families/links.ts';
import { onboarding } from './families/onboarding.ts';
import { payments } from './families/payments.ts';
import { pricing } from './families/pricing.ts';
import { seats } from './families/seats.ts';
import { session } from './families/session.ts';
import { shop } from './families/shop.ts';
import { tickets } from './families/tickets.ts';
import { topup } from './families/topup.ts';
import { userService } from './families/userService.ts';
import { voting } from './families/voting.ts';
import { vouchers } from './families/vouchers.ts';
import { wallet } from './families/wallet.ts';
import { buildFestival } from './festival/documents.ts';
import { readBody, Refusal, refuse, success } from './http.ts';
import { serveMisbehaviour } from './misbehaviour.ts';
import { serveOutbox } from './outbox.ts';
import { serveIndex } from './pages.ts';
import { createState, type Family, type SandboxEnv } from './state.ts';

/** All families of calls, from `families/`. */
const FAMILIES: Family[] = [
  session,
  userService,
  events,
  // Must come before `tickets`, which requires a sign-in for all its paths.
  discover,
  tickets,
  gate,
  onboarding,
  seats,
  wallet,
  vouchers,
  voting,
  payments,
  claim,
  topup,
  bookings,
  pricing,
  inbox,
  links,
  favorites,
  shop,
  content,
];

export interface SandboxOptions {
  /** The sandbox's clock, by default the machine's. */
  now?: () => Date;
  /** Prints a line for people, such as a code that was sent. By default, nothing is printed. */
  log?: (line: string) => void;
  /** The app's address, if the sandbox doesn't serve it. Links lead there. */
  appUrl?: string;
}

/** The folder of the exported app. If the sandbox serves it, app and back end share an origin. */
export const EXPORTED_APP = 'dist';

export function createSandbox({
  now = () => new Date(),
  log = () => undefined,
  appUrl,
}: SandboxOptions = {}) {
  const state = createState({ now, log, documents: buildFestival(now()) });
  const app = new Hono<SandboxEnv>();

  app.onError((error, c) => {
    if (error instanceof Refusal) return error.answer(c);
    log(`${c.req.method} ${c.req.path} failed: ${error.stack ?? error.message}`);
    return refuse(500, 'SANDBOX_FAULT', error.message).answer(c);
  });

  app.use(cors({ origin: '*', maxAge: 600 }));
  serveMisbehaviour(app);
  serveIndex(app, state);
  serveOutbox(app, state);
  serveCms(app, state);
  for (const family of FAMILIES) family(app, state);
  app.all('/api/*', (c) => {
    throw refuse(404, 'NOT_FOUND', `The sandbox has no ${c.req.method} ${c.req.path}`);
  });

  // What remains are the app's files, and its links, which all open its only page.
  if (appUrl !== undefined) {
    app.get('*', (c) => {
      const { pathname, search } = new URL(c.req.url);
      return c.redirect(appUrl + pathname + search);
    });
  } else if (existsSync(EXPORTED_APP)) {
    app.use(serveStatic({ root: EXPORTED_APP }));
    app.get('*', serveStatic({ path: `${EXPORTED_APP}/index.html` }));
  }
  return { app, state };
}

/** A clock that shows `start` now, and runs from there. */
function clockFrom(start: string): () => Date {
  const shift = new Date(start).getTime() - Date.now();
  return () => new Date(Date.now() + shift);
}

/**
 * Starts a sandbox on a port, or on a free one if it is 0. `POST /restart` resets it for the next
 * test, and `{"now": "2026-05-01T19:00:00+08:00"}` also sets its clock.
 */
export async function startSandbox(port: number, options?: SandboxOptions) {
  let sandbox = createSandbox(options);
  const outer = new Hono<SandboxEnv>();
  outer.post('/restart', async (c) => {
    const { now } = await readBody(c);
    sandbox = createSandbox({
      ...options,
      ...(typeof now === 'string' ? { now: clockFrom(now) } : {}),
    });
    return success(c);
  });
  outer.all('*', (c) => sandbox.app.fetch(c.req.raw, c.env));

  const server = serve({ fetch: outer.fetch, port });
  await once(server, 'listening');
  const { port: taken } = server.address() as AddressInfo;
  const close = () => {
    server.close();
    if ('closeAllConnections' in server) server.closeAllConnections();
  };
  return { url: `http://localhost:${taken}`, close };
}
