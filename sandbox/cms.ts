import { evaluate, parse } from 'groq-js';
import type { Context } from 'hono';

import type { CmsDocument } from './festival/documents.ts';
import { readBody } from './http.ts';
import { drawPicture } from './pictures.ts';
import type { SandboxApp, SandboxEnv, SandboxState } from './state.ts';

/** The parameters of a query stand in the address as JSON: `$language="en"`. */
const readParameters = (query: Record<string, string>) =>
  Object.fromEntries(
    Object.entries(query)
      .filter(([name]) => name.startsWith('$'))
      .map(([name, value]) => [name.slice(1), JSON.parse(value) as unknown]),
  );

/** Answers that were given before: a list with its translations takes some tenths of a second. */
const answers = new WeakMap<CmsDocument[], Map<string, string>>();

async function ask(state: SandboxState, query: string, params: Record<string, unknown>) {
  const { documents: dataset } = state;
  const known = answers.get(dataset) ?? new Map<string, string>();
  answers.set(dataset, known);

  const key = JSON.stringify([query, params]);
  const answer = known.get(key);
  if (answer !== undefined) return answer;

  const tree = parse(query, { params });
  const value = await evaluate(tree, { dataset, params, timestamp: state.now() });
  const result = JSON.stringify({ result: (await value.get()) as unknown });
  if (!query.includes('now()')) known.set(key, result);
  return result;
}

/** The CMS: real queries against the documents, over the protocol of the hosted one. */
export function serveCms(app: SandboxApp, state: SandboxState) {
  async function answer(c: Context<SandboxEnv>, query: unknown, readParams: () => unknown) {
    try {
      const result = await ask(state, String(query), readParams() as Record<string, unknown>);
      // The documents name their pictures without a host: they lie where this answer comes from.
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
    return c.body(picture, 200, {
      'Content-Type': 'image/svg+xml',
      'Cache-Control': 'max-age=3600',
    });
  });
}
