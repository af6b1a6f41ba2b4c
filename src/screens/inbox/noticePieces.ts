import type { LanguageCode } from '../../i18n/i18n';
import { asRecord, isRecord, type UnknownRecord } from '../../utils/record';
import { isFilled, preferFilledText } from '../../utils/text';
import { noticeLink, webLink } from './noticeLinks';

export interface NoticeSpan {
  text: string;
  strong: boolean;
  italic: boolean;
  href?: string;
}

export type NoticePiece =
  | { kind: 'callout'; intent: 'info' | 'warning' | 'success'; text: string }
  | { kind: 'heading' | 'bullet' | 'number' | 'paragraph'; spans: NoticeSpan[] };

type LinkRule = (value: unknown) => string | undefined;

const campaignLink: LinkRule = (value) => webLink(value)?.href;

const listOf = (value: unknown): unknown[] => (Array.isArray(value) ? value : []);

function spansOf({ children, markDefs }: UnknownRecord, linkRule: LinkRule): NoticeSpan[] {
  const links = listOf(markDefs)
    .filter(isRecord)
    .filter(({ _type, _key }) => _type === 'link' && typeof _key === 'string');

  return listOf(children).flatMap((child) => {
    const { text, marks } = asRecord(child);
    if (!isFilled(text)) return [];
    const has = (mark: unknown) => listOf(marks).includes(mark);
    const href = linkRule(links.find(({ _key }) => has(_key))?.href);
    return [{ text, strong: has('strong'), italic: has('em'), href }];
  });
}

function readPiece(block: UnknownRecord, linkRule: LinkRule): NoticePiece[] {
  const { _type, intent, listItem, style } = block;
  const hasChildren = block.children !== undefined && block.children !== null;
  if (_type === 'pushCallout' || (typeof block.text === 'string' && !hasChildren)) {
    const text = preferFilledText(block.text);
    const known = intent === 'warning' || intent === 'success' ? intent : 'info';
    return text === undefined ? [] : [{ kind: 'callout', intent: known, text }];
  }

  const spans = spansOf(block, linkRule);
  if (spans.length === 0) return [];
  if (listItem === 'bullet' || listItem === 'number') return [{ kind: listItem, spans }];
  return [{ kind: style === 'h2' ? 'heading' : 'paragraph', spans }];
}

/** The formatted body of a notice in one language. If there is none, the plain text is shown. */
export function noticePieces(metadata: unknown, language: LanguageCode): NoticePiece[] | undefined {
  const { bodyBlocks, contentSource } = asRecord(metadata);
  const linkRule = contentSource === 'campaign' ? campaignLink : noticeLink;
  const pieces = listOf(asRecord(bodyBlocks)[language])
    .filter(isRecord)
    .flatMap((block) => readPiece(block, linkRule));
  return pieces.length > 0 ? pieces : undefined;
}
