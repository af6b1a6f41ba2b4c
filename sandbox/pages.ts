import type { Context } from 'hono';
import { html, raw } from 'hono/html';
import QRCode from 'qrcode';

import type { Family, SandboxApp, SandboxState } from './state.ts';

/** Something that a visitor would get outside the app, such as a code, a card or a link. */
export interface Entry {
  /** A small line above the text. */
  note?: string;
  text: string;
  /** A code to type in. */
  code?: string;
  /**
   * A code to scan, shown as a QR code with its text, which can be pasted into the scanner instead.
   */
  qr?: string;
  /** The app's path that "Open in the app" opens. */
  link?: string;
  /** Each button sends `body` as JSON to a control of the sandbox, and reloads the page. */
  buttons?: { label: string; post: string; body?: object }[];
}

export interface Page {
  /** "/sandbox/cards". The app has no links below "/sandbox/". */
  path: string;
  title: string;
  /** One sentence, for the page and the index. */
  about: string;
  whenEmpty?: string;
  /** Reloads the page every few seconds. */
  isLive?: boolean;
  entries(c: Context): Entry[];
}

const STYLE = `
  body { max-width: 40rem; margin: 2rem auto; padding: 0 1rem; font: 16px/1.5 system-ui, sans-serif;
    color: #eceaea; background: #0b0809 }
  article { margin: 1rem 0; padding: 1rem; border-radius: 12px; background: #161314 }
  h2, article p { margin: 0.25rem 0 }
  small { color: #949494 }
  code { display: block; font-size: 1.5rem; letter-spacing: 0.1em; overflow-wrap: anywhere;
    user-select: all }
  svg { display: block; width: 14rem; margin: 0.5rem 0 }
  a { color: #5dff9e }
  button { margin: 0.5rem 0.5rem 0 0; padding: 0.4rem 1rem; font: inherit }`;

const PRESS =
  "fetch(this.dataset.post, { method: 'POST', body: this.dataset.body }).then(() => location.reload())";

const frame = (title: string, content: unknown) =>
  html`<!doctype html>
    <html lang="en">
      <meta charset="utf-8" />
      <meta name="viewport" content="width=device-width" />
      <title>${title}</title>
      ${raw(`<style>${STYLE}</style>`)}
      <a href="/sandbox">Sandbox</a>
      <h1>${title}</h1>
      ${content}
    </html>`;

const drawEntry = async ({ note, text, code, qr, link, buttons = [] }: Entry) =>
  html`<article>
    <small>${note}</small>
    <p>${text}</p>
    ${qr === undefined ? '' : raw(await QRCode.toString(qr, { type: 'svg' }))}
    ${[qr, code].map((words) => words !== undefined && html`<code>${words}</code>`)}
    ${link === undefined ? '' : html`<p><a href="${link}">Open in the app</a></p>`}
    ${buttons.map(
      ({ label, post, body = {} }) =>
        html`<button data-post="${post}" data-body="${JSON.stringify(body)}" onclick="${PRESS}">
          ${label}
        </button>`,
    )}
  </article>`;

export const wantsPage = (c: Context) => c.req.header('accept')?.includes('text/html') === true;

/** Adds a page for people to the sandbox's index. Tests get its entries as JSON. */
export function addPage(app: SandboxApp, { pages }: SandboxState, page: Page): void {
  pages.push(page);
  app.get(page.path, async (c) => {
    const entries = page.entries(c);
    if (!wantsPage(c)) return c.json(entries);

    if (page.isLive) c.header('Refresh', '5');
    const content =
      entries.length === 0
        ? html`<p>${page.whenEmpty ?? 'There is nothing here yet.'}</p>`
        : await Promise.all(entries.map(drawEntry));
    return c.html(frame(page.title, [html`<p>${page.about}</p>`, content]));
  });
}

export const serveIndex: Family = (app, { pages }) => {
  const drawLink = ({ path, title, about }: Page) =>
    html`<article>
      <h2><a href="${path}">${title}</a></h2>
      <p>${about}</p>
    </article>`;
  app.get('/sandbox', (c) =>
    c.html(frame('What a visitor gets from outside', pages.map(drawLink))),
  );
};
