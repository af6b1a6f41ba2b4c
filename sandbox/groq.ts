import { evaluate, parse, type ExprNode } from 'groq-js';

import type { CmsDocument } from './festival/documents.ts';

/** The type that a filter asks for first: `_type == "event" && …`. */
function wantedType(filter: ExprNode): string | undefined {
  if (filter.type === 'And') return wantedType(filter.left);
  if (filter.type !== 'OpCall' || filter.op !== '==') return undefined;
  const { left, right } = filter;
  if (left.type !== 'AccessAttribute' || left.name !== '_type' || left.base !== undefined) {
    return undefined;
  }
  return right.type === 'Value' && typeof right.value === 'string' ? right.value : undefined;
}

/**
 * Lets `*[_type == "event" && …]` look at the events alone. The evaluator knows no index: it would
 * go through all documents, and the app asks so again for every row of a list.
 */
function narrow(node: unknown, documents: readonly CmsDocument[]): unknown {
  if (Array.isArray(node)) return node.map((item) => narrow(item, documents));
  if (typeof node !== 'object' || node === null) return node;
  const narrowed = Object.fromEntries(
    Object.entries(node).map(([name, item]) => [name, narrow(item, documents)]),
  ) as unknown as ExprNode;
  if (narrowed.type !== 'Filter' || narrowed.base.type !== 'Everything') return narrowed;
  const type = wantedType(narrowed.expr);
  if (type === undefined) return narrowed;
  const value = documents.filter(({ _type }) => _type === type);
  return { ...narrowed, base: { type: 'Value', value } };
}

/** Answers a query as the hosted CMS would. */
export async function answerQuery(
  query: string,
  params: Record<string, unknown>,
  documents: CmsDocument[],
  now: Date,
): Promise<unknown> {
  const missing = [...query.matchAll(/\$(\w+)/g)].find(([, name]) => !(name! in params));
  if (missing) throw new Error(`param ${missing[0]} referenced, but not provided`);
  // An id with a dot, as of a draft, is hidden from everybody who isn't signed in to the CMS.
  const dataset = documents.filter(({ _id }) => !_id.includes('.'));
  const tree = narrow(parse(query, { params }), dataset) as ExprNode;
  const value = await evaluate(tree, { dataset, params, timestamp: now });
  return value.get();
}
