import { evaluate, parse } from 'groq-js';

export type CmsDocuments = readonly Record<string, unknown>[];

/**
 * A CMS for tests: answers the real queries from a few documents, in place of `fetch`. `offline`
 * makes it fail, `queries` tells what was asked.
 */
export function fakeCms(documents: CmsDocuments) {
  const cms = {
    documents,
    offline: false,
    /** A query that contains this text fails. */
    failing: '',
    queries: [] as { query: string; params: Record<string, unknown>; url: string }[],
  };
  const answer = async (address: string, init?: { body?: string }) => {
    const url = new URL(address);
    const { query, params } =
      init?.body === undefined
        ? readAddress(url)
        : (JSON.parse(init.body) as ReturnType<typeof readAddress>);
    cms.queries.push({ query, params, url: address });
    if (cms.offline || (cms.failing !== '' && query.includes(cms.failing))) {
      throw new TypeError('Network request failed');
    }
    const value = await evaluate(parse(query, { params }), { dataset: cms.documents, params });
    const result: unknown = await value.get();
    return { ok: true, status: 200, json: () => Promise.resolve({ result }) };
  };
  globalThis.fetch = answer as unknown as typeof fetch;
  return cms;
}

function readAddress(url: URL): { query: string; params: Record<string, unknown> } {
  const fields = [...url.searchParams];
  return {
    query: url.searchParams.get('query') ?? '',
    params: Object.fromEntries(
      fields
        .filter(([name]) => name.startsWith('$'))
        .map(([name, value]) => [name.slice(1), JSON.parse(value) as unknown]),
    ),
  };
}
