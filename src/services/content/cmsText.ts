import { isRecord } from '../../utils/record';
import type { Maybe } from './cmsTypes';

/** An annotation of a block: what a span's mark of this key stands for. */
export interface MarkDefinition {
  _key: string;
  _type: string;
  [field: string]: unknown;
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

/** A text of the CMS: plain, or a list of blocks. */
export type RichTextValue = string | PortableTextBlock[];

/** White space and the characters that show nothing, which editors paste in without knowing. */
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

export function richTextPlain(value: unknown): string {
  if (typeof value === 'string') return value.trim();
  if (!Array.isArray(value)) return '';
  return value
    .filter((block) => isRecord(block) && !isBlankPortableTextBlock(block))
    .map((block: PortableTextBlock) => portableTextPlainText(block).trim())
    .filter((text) => text !== '')
    .join('\n');
}

export const hasRichText = (value: unknown): boolean => richTextPlain(value) !== '';
