import { html } from 'hono/html';

import { page } from './http.ts';
import type { SandboxApp } from './state.ts';

export interface Message {
  /** An e-mail address or a phone number. */
  to: string;
  text: string;
  /** The code in it, for whoever types it in. */
  code?: string;
  /** The link in it, as it would be sent: "roruvuveva://auth/verify?…" or a web address. */
  link?: string;
  at: string;
}

/** What would go out by e-mail or text message, newest first. */
export class Outbox {
  readonly messages: Message[] = [];
  private now: () => Date;
  private log: (line: string) => void;

  constructor(now: () => Date, log: (line: string) => void) {
    this.now = now;
    this.log = log;
  }

  send(message: Omit<Message, 'at'>): void {
    this.messages.unshift({ ...message, at: this.now().toISOString() });
    this.log(`To ${message.to}: ${message.text} ${message.link ?? ''}`);
  }
}

/** Where a browser opens a link that is meant for the phone: the same path, at this address. */
const pathOf = (link: string) =>
  link.replace(/^https?:\/\/[^/?#]+\/?/i, '/').replace(/^[a-z][\w+.-]*:\/\/\/?/i, '/');

/** `/outbox` is a page for people and JSON for tests; `?to=` asks for one person's messages. */
export function serveOutbox(app: SandboxApp, outbox: Outbox) {
  app.get('/outbox', (c) => {
    const to = c.req.query('to');
    const messages = outbox.messages
      .filter((message) => to === undefined || message.to === to)
      .map((message) => ({
        ...message,
        path: message.link === undefined ? undefined : pathOf(message.link),
      }));
    if (!c.req.header('accept')?.includes('text/html')) return c.json(messages);

    c.header('Refresh', '5');
    return c.html(
      page(
        'Outbox',
        messages.length === 0
          ? html`<p>
              Nothing was sent yet. Codes and links for sign-in, claims and transfers appear here.
            </p>`
          : messages.map(
              ({ at, to: receiver, text, code, path }) =>
                html`<article>
                  <small>${new Date(at).toLocaleTimeString('en-GB')} to ${receiver}</small>
                  <p>${text}</p>
                  ${code === undefined ? '' : html`<code>${code}</code>`}
                  ${path === undefined ? '' : html`<a href="${path}">Open in the app</a>`}
                </article>`,
            ),
      ),
    );
  });
}
