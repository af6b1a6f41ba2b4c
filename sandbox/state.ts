import type { HttpBindings } from '@hono/node-server';
import type { Hono } from 'hono';

import type { CmsDocument } from './festival/documents.ts';
import { Gate } from './gate.ts';
import { Inbox } from './inbox.ts';
import { Outbox } from './outbox.ts';
import type { Page } from './pages.ts';
import { Payments } from './payments.ts';
import { Seating } from './seating.ts';
import { Sessions } from './sessions.ts';
import { ShortLinks } from './shortLinks.ts';
import { createTickets, type Ticket } from './tickets.ts';
import { createVisitors, type Visitor } from './visitors.ts';
import { Wallet } from './wallet.ts';

/** All that the sandbox knows. It lives in memory: a restart begins the festival anew. */
export interface SandboxState {
  /** The sandbox's clock; every family asks it, so that a test can set the hour. */
  now(): Date;
  /** What the CMS holds. */
  documents: CmsDocument[];
  /** Everyone with an account. */
  visitors: Visitor[];
  /** Every ticket that was issued. */
  tickets: Ticket[];
  /** Issues what phones show as QR codes, and reads it. */
  gate: Gate;
  /** Who is signed in; `signedIn(state)` in `sessions.ts` guards the calls that need it. */
  sessions: Sessions;
  /** Codes and links that would go out by e-mail or text message. */
  outbox: Outbox;
  /** Where each short link leads. */
  shortLinks: ShortLinks;
  /** Every payment by card, whatever it is for. */
  payments: Payments;
  /** The seats of the Long Table that are on no ticket yet. */
  seating: Seating;
  /** Everybody's points and vouchers. */
  wallet: Wallet;
  /** Everybody's notices. */
  inbox: Inbox;
  /** The pages for people that `/sandbox` lists; `addPage` in `pages.ts` adds one. */
  pages: Page[];
}

export interface SandboxEnv {
  Bindings: HttpBindings;
  Variables: {
    /** Who is calling: set where a call needs a signed-in visitor. */
    visitor: Visitor;
  };
}

export type SandboxApp = Hono<SandboxEnv>;

/**
 * A family of calls, one file each in `families/`: adds its routes to the app. What only it needs it
 * keeps to itself; what others need too belongs in `SandboxState`. Refuse a call with `refuse(…)`,
 * answer it with `success(…)`, both in `http.ts`. `server.ts` lists all families.
 */
export type Family = (app: SandboxApp, state: SandboxState) => void;

export const createState = ({
  now,
  log,
  documents,
}: {
  now: () => Date;
  log: (line: string) => void;
  documents: CmsDocument[];
}): SandboxState => ({
  now,
  documents,
  visitors: createVisitors(),
  tickets: createTickets(now()),
  gate: new Gate(now),
  sessions: new Sessions(now),
  shortLinks: new ShortLinks(),
  outbox: new Outbox(now, log),
  payments: new Payments(),
  seating: new Seating(now),
  wallet: new Wallet(now),
  inbox: new Inbox(now),
  pages: [],
});
