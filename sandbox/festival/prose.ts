import type { Told } from './cms.ts';

/**
 * Turns a simple markup into the CMS's blocks of rich text.
 *
 * A blank line separates paragraphs. A line can start with `#` to `#####` (headings), `>` (a
 * quotation), `-` or `1.` (lists; two spaces before them go one level deeper), and end with
 * `{compact}`, `{normal}` or `{relaxed}` (the space after it). Within a line, there are
 * `**strong**`, `*emphasis*`, `__underline__`, `~~struck~~`, `` `code` `` and `[words](target)`,
 * where the target is a URL, `mailto:…`, `screen:…`, `size:…` or `colour:…`.
 */

interface Span {
  _type: 'span';
  _key: string;
  text: string;
  marks: string[];
}

interface MarkDefinition {
  _key: string;
  _type: string;
  [field: string]: string;
}

export interface Block {
  _type: 'block';
  _key: string;
  style: string;
  listItem?: 'bullet' | 'number';
  level?: number;
  markDefs: MarkDefinition[];
  children: Span[];
}

const DECORATORS: [RegExp, string][] = [
  [/^\*\*(.+?)\*\*/s, 'strong'],
  [/^__(.+?)__/s, 'underline'],
  [/^~~(.+?)~~/s, 'strike-through'],
  [/^\*(.+?)\*/s, 'em'],
  [/^`(.+?)`/s, 'code'],
];
const LINK = /^\[(.+?)\]\((.+?)\)/s;

function annotation(target: string): Omit<MarkDefinition, '_key'> & { _type: string } {
  const [, kind = '', value = ''] = /^(mailto|screen|size|colour):(.+)$/.exec(target) ?? [];
  if (kind === 'mailto') return { _type: 'email', address: value };
  if (kind === 'screen') return { _type: 'appScreen', screen: value };
  if (kind === 'size') return { _type: 'textSize', size: value };
  if (kind === 'colour') return { _type: 'textColor', color: value };
  return { _type: 'link', href: target };
}

function readBlock(source: string, key: string): Block {
  const block: Block = { _type: 'block', _key: key, style: 'normal', markDefs: [], children: [] };
  const define = (definition: Omit<MarkDefinition, '_key'> & { _type: string }) => {
    const _key = `${key}-m${block.markDefs.length + 1}`;
    block.markDefs.push({ ...definition, _key });
    return _key;
  };
  const say = (text: string, marks: string[]) => {
    if (text === '') return;
    const _key = `${key}-s${block.children.length + 1}`;
    block.children.push({ _type: 'span', _key, text, marks });
  };
  const read = (text: string, marks: string[]): void => {
    let plainFrom = 0;
    let at = 0;
    while (at < text.length) {
      const rest = text.slice(at);
      const link = LINK.exec(rest);
      const decorated = DECORATORS.map(([pattern, mark]) => [pattern.exec(rest), mark] as const);
      const [match, mark] = decorated.find(([found]) => found !== null) ?? [link, ''];
      if (match === null) {
        at += 1;
        continue;
      }
      say(text.slice(plainFrom, at), marks);
      const inner = match[1] ?? '';
      read(inner, [...marks, mark === '' ? define(annotation(match[2] ?? '')) : mark]);
      at += match[0].length;
      plainFrom = at;
    }
    say(text.slice(plainFrom), marks);
  };

  const [, lead = '', sign = '', words = '', spacing] =
    /^( *)(#{1,5} |> |- |\d+\. )?(.*?)(?: \{(compact|normal|relaxed)\})?$/s.exec(source) ?? [];
  if (sign.startsWith('#')) block.style = `h${sign.length - 1}`;
  else if (sign === '> ') block.style = 'blockquote';
  else if (sign !== '') {
    block.listItem = sign === '- ' ? 'bullet' : 'number';
    block.level = lead.length / 2 + 1;
  }
  if (spacing !== undefined) define({ _type: 'blockSpacing', spacing });
  read(words, []);
  return block;
}

export function blocks(text: string): Block[] {
  return text
    .replace(/^\n+|\s+$/g, '')
    .split(/\n{2,}|\n(?= *(?:- |\d+\. ))/)
    .map((source, index) => readBlock(source, `b${index + 1}`));
}

/** Rich text in every language that the text has. */
export const prose = (text: Told): Told<Block[]> => ({
  en: blocks(text.en),
  ...(text.hans !== undefined && { hans: blocks(text.hans) }),
  ...(text.hant !== undefined && { hant: blocks(text.hant) }),
});
