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

/** The sandbox's whole state. It is in memory, so a restart resets it. */
export interface SandboxState {
  /** The sandbox's clock. Every family uses it, so that tests can set the time. */
  now(): Date;
  /** The documents in the CMS. */
  documents: CmsDocument[];
  /** All accounts. */
  visitors: Visitor[];
  /** All tickets that were ever issued. */
  tickets: Ticket[];
  /** Issues the payloads for QR codes, and scans the codes. */
  gate: Gate;
  /** The sessions of signed-in visitors. `signedIn(state)` in `sessions.ts` protects calls. */
  sessions: Sessions;
  /** E-mails and text messages with codes and links. */
  outbox: Outbox;
  /** The destinations of the short links. */
  shortLinks: ShortLinks;
  /** All card payments, whatever they are for. */
  payments: Payments;
  /** The seats of the Long Table Supper that aren't on tickets. */
  seating: Seating;
  /** The visitors' points and vouchers. */
  wallet: Wallet;
  /** The visitors' notices. */
  inbox: Inbox;
  /** The pages for people that `/sandbox` lists. `addPage` in `pages.ts` adds one. */
  pages: Page[];
}

export interface SandboxEnv {
  Bindings: HttpBindings;
  Variables: {
    /** The signed-in visitor. Only set for calls that require a sign-in. */
    visitor: Visitor;
  };
}

export type SandboxApp = Hono<SandboxEnv>;

/**
 * A family of calls, which adds its routes to the app. Each is a file in `families/`, and
 * `server.ts` lists them all. State that other families need too belongs in `SandboxState`. To
 * answer a call, use `success(…)` of `http.ts`; to refuse it, throw `refuse(…)`.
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
