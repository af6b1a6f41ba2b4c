import { test as base, expect } from '@playwright/test';

import type { Gate } from '../sandbox/gate.ts';
import type { Misbehaviour } from '../sandbox/misbehaviour.ts';
import type { Message } from '../sandbox/outbox.ts';
import { readyMadeVisitor } from '../sandbox/visitors.ts';
import { startSandbox } from '../scripts/run.mjs';

export { goOffline, goOnline } from './network.ts';
export { expect, readyMadeVisitor };

/** What a journey can ask of its sandbox. It begins anew for each test. */
export class Sandbox {
  constructor(readonly url: string) {}

  /** Any control or page of the sandbox: `call<Entry[]>('GET', '/sandbox/cards')`. */
  async call<T = unknown>(method: string, path: string, body?: unknown): Promise<T> {
    const answer = await fetch(this.url + path, { method, body: JSON.stringify(body) });
    if (!answer.ok) throw new Error(`${method} ${path}: ${answer.status}`);
    return (await answer.json()) as T;
  }

  /** Begins anew, at a time of its own if one is given: `restart('2026-05-01T19:00:00+08:00')`. */
  restart = (now?: string) => this.call('POST', '/restart', { now });

  /** The newest e-mail or text message to someone, as soon as there is one. */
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

  /** How long the access tokens last that are given out from now on. */
  setTokenLifetime = (seconds: number) => this.call('POST', '/sessions', { lifetime: seconds });

  /** Ends every session behind the app's back. */
  signOutEverybody = () => this.call('DELETE', '/sessions');

  /** How many seconds the payloads of tickets last, and each code that is made of one. */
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
