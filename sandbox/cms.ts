import { Resvg } from '@resvg/resvg-js';
import type { Context } from 'hono';

import { answerQuery } from './groq.ts';
import { readBody } from './http.ts';
import { drawPicture } from './pictures.ts';
import type { SandboxApp, SandboxEnv, SandboxState } from './state.ts';

/** Reads the parameters of a query, which are JSON in the URL: `$language="en"`. */
const readParameters = (query: Record<string, string>) =>
  Object.fromEntries(
    Object.entries(query)
      .filter(([name]) => name.startsWith('$'))
      .map(([name, value]) => [name.slice(1), JSON.parse(value) as unknown]),
  );

/** Answers real GROQ queries over the sample documents, with the API of the hosted CMS. */
export function serveCms(app: SandboxApp, state: SandboxState) {
  async function answer(c: Context<SandboxEnv>, query: unknown, readParams: () => unknown) {
    try {
      const params = readParams() as Record<string, unknown>;
      const answered = await answerQuery(String(query), params, state.documents, state.now());
      const result = JSON.stringify({ result: answered });
      // The documents have picture URLs without a host, so this adds the sandbox's own.
      const { origin } = new URL(c.req.url);
      return c.body(result.replaceAll('"/images/', `"${origin}/images/`), 200, {
        'Content-Type': 'application/json',
      });
    } catch (error) {
      const description = error instanceof Error ? error.message : String(error);
      return c.json({ error: { type: 'queryParseError', description } }, 400);
    }
  }

  app
    .get('/:version{v[\\w-]+}/data/query/:dataset', (c) =>
      answer(c, c.req.query('query'), () => readParameters(c.req.query())),
    )
    .post(async (c) => {
      const { query, params } = await readBody(c);
      return answer(c, query, () => params ?? {});
    });

  app.get('/images/:project/:dataset/:file', (c) => {
    const picture = drawPicture(c.req.param('file'));
    if (picture === undefined) return c.notFound();
    const headers = { 'Cache-Control': 'max-age=3600', Vary: 'Accept' };
    if (c.req.header('Accept')?.includes('image/svg')) {
      return c.body(picture, 200, { ...headers, 'Content-Type': 'image/svg+xml' });
    }
    // Browsers accept SVG. A phone doesn't, and can't render it, so it gets a PNG.
    const width = Number(c.req.query('w'));
    const drawing = new Resvg(picture, width > 0 ? { fitTo: { mode: 'width', value: width } } : {});
    const png = new Uint8Array(drawing.render().asPng());
    return c.body(png, 200, { ...headers, 'Content-Type': 'image/png' });
  });
}
