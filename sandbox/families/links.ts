import { readBody, readText, refuse } from '../http.ts';
import { pathOf } from '../outbox.ts';
import { addPage } from '../pages.ts';
import type { Family } from '../state.ts';

/** Short links, and the service that resolves them. */
export const links: Family = (app, state) => {
  const { shortLinks } = state;
  shortLinks.make('roruvuveva://food-booths', 'eat');

  app.post('/track/open', async (c) => {
    const { deepLink } = await readBody(c);
    const url = typeof deepLink === 'string' ? shortLinks.destinationOf(deepLink) : undefined;
    if (url === undefined) throw refuse(404, 'NOT_FOUND', 'There is no such short link');
    return c.json({ clickId: crypto.randomUUID(), link: { url } });
  });

  /** For tests: `{"url": …}` creates a short link, and returns it with the path that opens it. */
  app.post('/sandbox/short-links', async (c) => {
    const link = shortLinks.make(readText(await readBody(c), 'url'));
    return c.json({ link, path: pathOf(link) });
  });

  addPage(app, state, {
    path: '/sandbox/short-links',
    title: 'Short links',
    about: 'As they stand on posters and in messages. The app asks where each leads.',
    entries: () =>
      shortLinks.all().map(({ link, url }) => ({
        text: `Leads to ${url}`,
        qr: link,
        link: pathOf(link),
      })),
  });
};
