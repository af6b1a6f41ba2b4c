import { addPage, wantsPage } from './pages.ts';
import { SHORT_LINK_DOMAIN } from './shortLinks.ts';
import type { Family } from './state.ts';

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

  /** For what went out before the start: it isn't printed. */
  keep(message: Omit<Message, 'at'>): void {
    this.messages.unshift({ ...message, at: this.now().toISOString() });
  }

  send(message: Omit<Message, 'at'>): void {
    this.keep(message);
    this.log(`To ${message.to}: ${message.text} ${message.link ?? ''}`);
  }
}

/**
 * Where a browser opens a link that is meant for the phone: the same path, at this address. A short
 * link keeps its domain, by which the app knows it.
 */
export const pathOf = (link: string) =>
  link.startsWith(`https://${SHORT_LINK_DOMAIN}/`)
    ? link.replace('https:/', '')
    : link.replace(/^https?:\/\/[^/?#]+\/?/i, '/').replace(/^[a-z][\w+.-]*:\/\/\/?/i, '/');

/** `/outbox` is a page for people and JSON for tests; `?to=` asks for one person's messages. */
export const serveOutbox: Family = (app, state) => {
  const messagesTo = (to: string | undefined) =>
    state.outbox.messages
      .filter((message) => to === undefined || message.to === to)
      .map((message) => ({
        ...message,
        path: message.link === undefined ? undefined : pathOf(message.link),
      }));

  app.get('/outbox', async (c, next) =>
    wantsPage(c) ? next() : c.json(messagesTo(c.req.query('to'))),
  );
  addPage(app, state, {
    path: '/outbox',
    title: 'Outbox',
    about: 'Codes and links that would go out by e-mail or text message.',
    whenEmpty: 'Nothing was sent yet.',
    isLive: true,
    entries: (c) =>
      messagesTo(c.req.query('to')).map(({ at, to, text, code, path }) => ({
        note: `${new Date(at).toLocaleTimeString('en-GB')} to ${to}`,
        text,
        code,
        link: path,
      })),
  });
};
