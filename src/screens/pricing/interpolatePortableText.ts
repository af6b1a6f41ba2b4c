/*
 * Fills placeholders in rich text by splitting each span around them, so that a value can be bold
 * while its surroundings keep their own marks. Blocks and spans of other kinds pass through, and
 * the input isn't changed.
 */
import type { PortableTextBlock, PortableTextSpan } from '../../services/content/cms/cmsText';
import type { Maybe } from '../../services/content/cms/cmsTypes';

type Values = Record<string, string | number>;

/**
 * The outer group is needed: `split` keeps the separators only if they are captured. "Pay {{n}}
 * now" gives "Pay ", "{{n}}" and " now", so placeholders have odd indexes.
 */
const PLACEHOLDER = /(\{\{[^}]+\}\})/;

function fillSpan(span: Maybe<PortableTextSpan>, values: Values, boldNames: readonly string[]) {
  if (span?._type !== 'span' || typeof span.text !== 'string') return [span];
  // `split` returns plain text and placeholders alternately.
  const parts = span.text.split(PLACEHOLDER);
  // A single part means no placeholder, and the span keeps its own key.
  if (parts.length === 1) return [span];

  const marks = span.marks ?? [];
  return parts
    .flatMap((part, index) => {
      // `split` gives empty strings around a placeholder at either end or next to another, and
      // these are dropped.
      if (index % 2 === 0) return part === '' ? [] : [{ kind: 'txt', text: part, marks }];
      const name = part.slice(2, -2);
      // Removes an existing `strong` first, so that the mark isn't applied twice.
      const bold = [...marks.filter((mark) => mark !== 'strong'), 'strong'];
      return {
        kind: 'var',
        text: Object.hasOwn(values, name) ? String(values[name]) : part,
        marks: boldNames.includes(name) ? bold : marks,
      };
    })
    .map(({ kind, ...words }, count) => ({
      _type: 'span',
      _key: `${span._key ?? 'span'}-${kind}-${count}`,
      ...words,
    }));
}

/** Replaces `{{name}}` placeholders in a CMS text. Unknown names are left unchanged. */
export const interpolatePortableText = (
  blocks: Maybe<PortableTextBlock[]>,
  values: Values,
  boldNames: readonly string[] = [],
): Maybe<PortableTextBlock[]> =>
  Array.isArray(blocks)
    ? blocks.map((block) =>
        block._type === 'block' && Array.isArray(block.children)
          ? {
              ...block,
              children: block.children.flatMap((span) => fillSpan(span, values, boldNames)),
            }
          : block,
      )
    : blocks;
