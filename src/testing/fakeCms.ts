import AsyncStorage from '@react-native-async-storage/async-storage';
import { evaluate, parse } from 'groq-js';

type Fields = Record<string, unknown>;
type CmsDocuments = readonly Fields[];

/**
 * Before each test: clears the plain store, and silences the console, since some tests provoke
 * failures.
 */
export function startAfresh() {
  beforeEach(async () => {
    await AsyncStorage.clear();
    jest.spyOn(console, 'warn').mockReturnValue();
    jest.spyOn(console, 'error').mockReturnValue();
  });
  afterEach(() => jest.restoreAllMocks());
}

/**
 * A fake CMS that runs the real queries on a few documents, in place of `fetch`. `offline` makes
 * every request fail; `queries` lists those that were sent.
 */
export function fakeCms(documents: CmsDocuments) {
  const cms = {
    documents,
    offline: false,
    /** Queries that contain this text fail. */
    failing: '',
    queries: [] as { query: string; params: Fields; url: string }[],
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
    const isIncomplete = [...query.matchAll(/\$(\w+)/g)].some(([, name]) => !(name! in params));
    if (isIncomplete) return { ok: false, status: 400 };
    const value = await evaluate(parse(query, { params }), { dataset: cms.documents, params });
    const result: unknown = await value.get();
    return { ok: true, status: 200, json: () => Promise.resolve({ result }) };
  };
  globalThis.fetch = answer as unknown as typeof fetch;
  return cms;
}

function readAddress(url: URL): { query: string; params: Fields } {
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

/** An English document, its translations, and the document that links them. */
export function translated(
  english: Fields & { _id: string; _type: string },
  copies: { 'zh-Hans'?: Fields; 'zh-Hant'?: Fields },
): Fields[] {
  const { _id, _type } = english;
  const siblings = [
    { language: 'en', ...english },
    ...Object.entries(copies).map(([language, fields]) => ({
      _id: `${_id}-${language}`,
      _type,
      language,
      ...fields,
    })),
  ];
  const translations = siblings.map((sibling) => ({
    _key: sibling.language,
    value: to(sibling._id),
  }));
  return [...siblings, { _id: `translations-${_id}`, _type: 'translation.metadata', translations }];
}

export const to = (id: string) => ({ _ref: id });
