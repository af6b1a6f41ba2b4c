import { evaluate, parse, type ExprNode } from 'groq-js';

import type { CmsDocument } from './festival/documents.ts';

/** The type in the first condition of a filter: `_type == "event" && …`. */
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
 * Makes `*[_type == "event" && …]` search the events only. The evaluator has no index and would go
 * through all documents, and the app's queries do that for each row of a list.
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

/** Answers a GROQ query as the hosted CMS would. */
export async function answerQuery(
  query: string,
  params: Record<string, unknown>,
  documents: CmsDocument[],
  now: Date,
): Promise<unknown> {
  const missing = [...query.matchAll(/\$(\w+)/g)].find(([, name]) => !(name! in params));
  if (missing) throw new Error(`param ${missing[0]} referenced, but not provided`);
  // The hosted CMS hides ids with a dot, such as drafts, from requests without a token.
  const dataset = documents.filter(({ _id }) => !_id.includes('.'));
  const tree = narrow(parse(query, { params }), dataset) as ExprNode;
  const value = await evaluate(tree, { dataset, params, timestamp: now });
  return value.get();
}
