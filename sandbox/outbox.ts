import { addPage, wantsPage } from './pages.ts';
import { SHORT_LINK_DOMAIN } from './shortLinks.ts';
import type { Family } from './state.ts';

export interface Message {
  /** An e-mail address or a phone number. */
  to: string;
  text: string;
  /** The code in the text, for visitors who type it in. */
  code?: string;
  /** The link in the text, as it would be sent: "roruvuveva://auth/verify?…" or a web address. */
  link?: string;
  at: string;
}

/** The e-mails and text messages that would be sent, newest first. */
export class Outbox {
  readonly messages: Message[] = [];
  private now: () => Date;
  private log: (line: string) => void;

  constructor(now: () => Date, log: (line: string) => void) {
    this.now = now;
    this.log = log;
  }

  /** Adds a message without printing it, for those that were sent before the start. */
  keep(message: Omit<Message, 'at'>): void {
    this.messages.unshift({ ...message, at: this.now().toISOString() });
  }

  send(message: Omit<Message, 'at'>): void {
    this.keep(message);
    this.log(`To ${message.to}: ${message.text} ${message.link ?? ''}`);
  }
}

/**
 * The path that opens a phone's link in this browser. Short links keep their domain, since the app
 * recognises them by it.
 */
export const pathOf = (link: string) =>
  link.startsWith(`https://${SHORT_LINK_DOMAIN}/`)
    ? link.replace('https:/', '')
    : link.replace(/^https?:\/\/[^/?#]+\/?/i, '/').replace(/^[a-z][\w+.-]*:\/\/\/?/i, '/');

/** `/outbox` is a page for people, and JSON for tests. `?to=` selects one person's messages. */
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
