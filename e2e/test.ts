import { test as base, expect } from '@playwright/test';

import type { Gate } from '../sandbox/gate.ts';
import type { Misbehaviour } from '../sandbox/misbehaviour.ts';
import type { Message } from '../sandbox/outbox.ts';
import { readyMadeVisitor } from '../sandbox/visitors.ts';
import { startSandbox } from '../scripts/run.mjs';

export { goOffline, goOnline } from './network.ts';
export { expect, readyMadeVisitor };

/** Controls the sandbox, which restarts for each test. */
export class Sandbox {
  constructor(readonly url: string) {}

  /** Calls a control or page of the sandbox: `call<Entry[]>('GET', '/sandbox/cards')`. */
  async call<T = unknown>(method: string, path: string, body?: unknown): Promise<T> {
    const answer = await fetch(this.url + path, { method, body: JSON.stringify(body) });
    if (!answer.ok) throw new Error(`${method} ${path}: ${answer.status}`);
    return (await answer.json()) as T;
  }

  /** Restarts the sandbox, optionally at another time: `restart('2026-05-01T19:00:00+08:00')`. */
  restart = (now?: string) => this.call('POST', '/restart', { now });

  /** Waits for an e-mail or text message to somebody, and returns the newest. */
  async lastMessage(to: string): Promise<Message & { path?: string }> {
    await expect
      .poll(() => this.call<Message[]>('GET', `/outbox?to=${encodeURIComponent(to)}`))
      .not.toHaveLength(0);
    const [message] = await this.call<Message[]>('GET', `/outbox?to=${encodeURIComponent(to)}`);
    return message as Message;
  }

  /** `misbehave({ kind: 'lost', path: '/api/shop/orders', times: 1 })` */
  misbehave = (how: Partial<Misbehaviour> & Pick<Misbehaviour, 'kind'>) =>
    this.call('POST', '/misbehave', how);

  /** Sets the lifetime of new access tokens. */
  setTokenLifetime = (seconds: number) => this.call('POST', '/sessions', { lifetime: seconds });

  /** Ends every session without telling the app. */
  signOutEverybody = () => this.call('DELETE', '/sessions');

  /** Sets how many seconds the tickets' payloads are valid, and each QR code made from them. */
  setTicketTerms = (terms: Partial<Gate['terms']>) => this.call('POST', '/gate/terms', terms);

  behave = () => this.call('DELETE', '/misbehave');
}

export const test = base.extend<{ sandbox: Sandbox }, { server: { url: string } }>({
  server: [
    async ({}, provide) => {
      const server = await startSandbox();
      await provide(server);
      server.stop();
    },
    { scope: 'worker' },
  ],
  baseURL: ({ server }, provide) => provide(server.url),
  sandbox: [
    async ({ server }, provide) => {
      const sandbox = new Sandbox(server.url);
      await sandbox.restart();
      await provide(sandbox);
    },
    { auto: true },
  ],
});
