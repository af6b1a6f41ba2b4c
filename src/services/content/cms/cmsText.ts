import { isRecord } from '../../../utils/record';
import type { Maybe } from './cmsTypes';

/** An annotation of a block, such as a link. Spans refer to it by its key. */
export interface MarkDefinition {
  _key: string;
  _type: string;
  [field: string]: unknown;
  href?: Maybe<string>;
  address?: Maybe<string>;
  screen?: Maybe<string>;
  size?: Maybe<string>;
  color?: Maybe<string>;
  spacing?: Maybe<string>;
}

export interface PortableTextSpan {
  _type?: string;
  _key?: string;
  text?: Maybe<string>;
  /** Names of decorators such as "strong", or keys of the block's mark definitions. */
  marks?: Maybe<string[]>;
  children?: Maybe<Maybe<PortableTextSpan>[]>;
}

/** A paragraph, heading or list entry; any other `_type` than "block" is a picture or an object. */
export interface PortableTextBlock {
  _type: string;
  _key?: string;
  style?: Maybe<string>;
  listItem?: Maybe<string>;
  level?: Maybe<number>;
  markDefs?: Maybe<MarkDefinition[]>;
  children?: Maybe<Maybe<PortableTextSpan>[]>;
}

/** A text from the CMS: a plain string, or a list of Portable Text blocks. */
export type RichTextValue = string | PortableTextBlock[];

/** White space and zero-width characters, which editors paste in by accident. */
const INVISIBLE = /[\s\u00A0\u200B\u200C\u200D\uFEFF\u2060]/g;

export function portableTextPlainText(block: { children?: unknown }): string {
  if (!Array.isArray(block.children)) return '';
  return block.children
    .filter(isRecord)
    .map(
      (child) => (typeof child.text === 'string' ? child.text : '') + portableTextPlainText(child),
    )
    .join('');
}

/** True for a block that shows no text. Pictures and other objects are never blank. */
export function isBlankPortableTextBlock(block: unknown): boolean {
  if (!isRecord(block)) return true;
  if (block._type !== undefined && block._type !== 'block') return false;
  return portableTextPlainText(block).replace(INVISIBLE, '') === '';
}

const visibleBlocks = (value: readonly unknown[]) =>
  value.filter((block) => !isBlankPortableTextBlock(block)) as PortableTextBlock[];

export function richTextPlain(value: unknown): string {
  if (typeof value === 'string') return value.trim();
  if (!Array.isArray(value)) return '';
  return visibleBlocks(value)
    .map((block) => portableTextPlainText(block).trim())
    .filter((text) => text !== '')
    .join('\n');
}

export const hasRichText = (value: unknown): boolean => richTextPlain(value) !== '';

/** The lines of a text that gets list markers; null if it has lists of its own. */
export function markedRichLines(value: unknown): (string | PortableTextBlock)[] | null {
  if (typeof value === 'string') return value.trim() === '' ? [] : [value];
  if (!Array.isArray(value)) return [];
  const blocks = visibleBlocks(value);
  return blocks.some((block) => typeof block.listItem === 'string') ? null : blocks;
}

/** Removes blank blocks, and the empty lines that editors leave inside the others. */
export const normalizePortableTextValue = <Value>(value: Value): Value =>
  Array.isArray(value) ? (visibleBlocks(value.map(withoutEmptyLines)) as Value) : value;

function withoutEmptyLines(block: unknown): unknown {
  if (!isRecord(block) || block._type !== 'block' || !Array.isArray(block.children)) return block;
  const spans: { text: string }[] = [];
  const children = block.children.map((child: unknown) => {
    if (!isRecord(child) || typeof child.text !== 'string' || child.text === '') return child;
    const span = { ...child, text: child.text.replace(/\n{2,}/g, '\n') };
    spans.push(span);
    return span;
  });
  const first = spans[0];
  const last = spans.at(-1);
  if (first) first.text = first.text.replace(/^\n/, '');
  if (last) last.text = last.text.replace(/\n$/, '');
  return { ...block, children };
}
