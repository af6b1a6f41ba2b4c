import {
  buildMarksTree,
  isPortableTextToolkitList,
  isPortableTextToolkitSpan,
  isPortableTextToolkitTextNode,
  nestLists,
} from '@portabletext/toolkit';
import { Fragment, type ReactElement, type ReactNode } from 'react';
import { StyleSheet, Text, View, type TextStyle } from 'react-native';

import { FONT_FAMILIES } from '../../config/fonts';
import { colors, spacing } from '../../config/theme';
import {
  normalizePortableTextValue,
  type MarkDefinition,
  type PortableTextBlock,
  type RichTextValue,
} from '../../services/content/cms/cmsText';
import type { Maybe } from '../../services/content/cms/cmsTypes';
import { recordsOf } from '../../utils/record';
import { isFilled } from '../../utils/text';
import { TextLink } from '../TextLink';
import {
  cmsBlockStyle,
  cmsTextColor,
  cmsTextSizeStyle,
  resolveMarkedFontSize,
  spacingFromMarkDefs,
  type TextSize,
} from './cmsTextStyles';

/** Renders marked text. `definition` is given for marks with fields of their own, such as links. */
export type DrawMark = (words: ReactNode, definition?: MarkDefinition) => ReactElement;

interface CmsPortableTextProps {
  value: Maybe<RichTextValue>;
  tone?: 'primary' | 'secondary';
  /** One colour for headings and body alike. */
  color?: string;
  align?: TextStyle['textAlign'];
  italicBody?: boolean;
  /** Overrides the CMS's text size for ordinary paragraphs. */
  paragraphSize?: TextSize;
  /** Called with the address of a pressed link or e-mail mark. */
  onOpenHref?: (href: Maybe<string>) => void | Promise<void>;
  /** Renders further marks, by name, or replaces the rendering of the usual ones. */
  extraMarks?: Record<string, DrawMark>;
}

interface Appearance {
  body: string;
  quote: string;
  heading: string;
  align: TextStyle['textAlign'];
  italicBody: boolean;
  paragraphSize?: TextSize;
  marks: Record<string, DrawMark>;
}

/** Renders a CMS text in blocks (Portable Text). `CmsRichText` also takes plain strings. */
export function CmsPortableText({
  value,
  tone = 'primary',
  color,
  align = 'left',
  italicBody = false,
  paragraphSize,
  onOpenHref,
  extraMarks,
}: CmsPortableTextProps) {
  const blocks = normalizePortableTextValue(value);
  if (!Array.isArray(blocks)) return null;

  const appearance: Appearance = {
    body: color ?? colors.text[tone],
    quote: color ?? colors.text.secondary,
    heading: color ?? colors.text.primary,
    align,
    italicBody,
    paragraphSize,
    marks: {
      link: (words, link) => (
        <TextLink style={look.link} onPress={() => void onOpenHref?.(link?.href)}>
          {words}
        </TextLink>
      ),
      email: (words, email) => (
        <TextLink style={look.link} onPress={() => void onOpenHref?.(email?.address)}>
          {words}
        </TextLink>
      ),
      ...extraMarks,
    },
  };
  return nestLists(blocks.map(toToolkitBlock), 'html').map((node, index) =>
    isPortableTextToolkitList(node) ? (
      <List key={index} list={node} appearance={appearance} />
    ) : (
      <Block key={index} block={node} appearance={appearance} />
    ),
  );
}

type TextBlock = Parameters<typeof buildMarksTree<MarkDefinition>>[0];
type Inline = ReturnType<typeof buildMarksTree<MarkDefinition>>[number];
type ToolkitList = Extract<ReturnType<typeof nestLists<TextBlock>>[number], { _type: '@list' }>;

/** The Portable Text toolkit fails on null fields and on malformed list entries. */
function toToolkitBlock(block: PortableTextBlock): TextBlock {
  return {
    _type: block._type ?? 'block',
    style: block.style ?? 'normal',
    ...(typeof block.listItem === 'string' && {
      listItem: block.listItem,
      level: block.level ?? 1,
    }),
    markDefs: recordsOf(block.markDefs) as MarkDefinition[],
    children: recordsOf(block.children).flatMap(({ text, marks }) =>
      typeof text === 'string'
        ? { _type: 'span', text, marks: Array.isArray(marks) ? marks.filter(isFilled) : [] }
        : [],
    ),
  };
}

interface BlockProps {
  block: TextBlock;
  appearance: Appearance;
}

function Block({ block, appearance }: BlockProps) {
  // Pictures and other objects inside a text aren't supported.
  if (block._type !== 'block') return null;
  const { marginTop, marginBottom } = cmsBlockStyle(block.style);
  const margins = { marginTop, marginBottom: spacingFromMarkDefs(block.markDefs) ?? marginBottom };
  return (
    <View style={[block.style === 'blockquote' && look.quote, margins]}>
      <BlockText block={block} appearance={appearance} />
    </View>
  );
}

/** The text of a block or of a list entry. */
function BlockText({ block, appearance }: BlockProps) {
  const { fontSize, lineHeight, fontWeight } = {
    ...cmsBlockStyle(block.style),
    ...(block.style === 'normal' && appearance.paragraphSize),
  };
  const isQuote = block.style === 'blockquote';
  const isHeading = fontWeight !== '400';
  const isItalic = isQuote || (appearance.italicBody && !isHeading && block.listItem === undefined);
  const face = isItalic ? look.italic : isHeading ? look.semibold : look.regular;
  const color = isQuote ? appearance.quote : isHeading ? appearance.heading : appearance.body;
  return (
    <Text
      role={isHeading ? 'heading' : undefined}
      style={[face, { fontSize, lineHeight, fontWeight, color, textAlign: appearance.align }]}
    >
      <Spans
        nodes={buildMarksTree(block)}
        base={{ fontSize, lineHeight }}
        marks={appearance.marks}
      />
    </Text>
  );
}

interface SpansProps {
  nodes: Inline[];
  /** The text size of the surrounding block. */
  base: TextSize;
  marks: Appearance['marks'];
}

function Spans({ nodes, base, marks }: SpansProps): ReactNode {
  return nodes.map((node, index) => {
    if (isPortableTextToolkitTextNode(node)) return node.text;
    if (!isPortableTextToolkitSpan(node)) return null;
    const definition = node.markDef as MarkDefinition | undefined;
    const words = <Spans key={index} nodes={node.children} base={base} marks={marks} />;
    const draw = marks[node.markType];
    if (draw) return <Fragment key={index}>{draw(words, definition)}</Fragment>;
    return (
      <Text key={index} style={markStyle(node.markType, definition, base)}>
        {words}
      </Text>
    );
  });
}

function markStyle(
  mark: string,
  definition: MarkDefinition | undefined,
  base: TextSize,
): TextStyle | undefined {
  if (mark === 'textColor') return { color: cmsTextColor(definition?.color) };
  if (mark !== 'textSize') return DECORATORS[mark];
  const size = resolveMarkedFontSize(base, cmsTextSizeStyle(definition?.size));
  return size.fontSize === base.fontSize ? undefined : size;
}

interface ListProps {
  list: ToolkitList;
  appearance: Appearance;
}

function List({ list, appearance }: ListProps) {
  const isNumbered = list.listItem === 'number';
  return (
    <View role="list" style={look.list}>
      {list.children.map((entry, index) => (
        <View key={index} role="listitem" style={look.entry}>
          <Text
            style={[
              look.regular,
              look.marker,
              isNumbered && look.number,
              { color: appearance.body },
            ]}
          >
            {isNumbered ? `${index + 1}.` : '•'}
          </Text>
          <View style={look.entryText}>
            <BlockText
              block={{
                ...entry,
                children: entry.children.filter((child) => child._type === 'span'),
              }}
              appearance={appearance}
            />
            {entry.children.filter(isPortableTextToolkitList).map((inner, place) => (
              <List key={place} list={inner} appearance={appearance} />
            ))}
          </View>
        </View>
      ))}
    </View>
  );
}

const { regular, semibold, italic } = FONT_FAMILIES.instrumentSans;

const DECORATORS: Record<string, TextStyle> = {
  strong: { fontFamily: semibold, fontWeight: '700' },
  em: { fontFamily: italic, fontStyle: 'italic' },
  underline: { textDecorationLine: 'underline' },
  'strike-through': { textDecorationLine: 'line-through', color: colors.text.secondary },
  code: {
    fontFamily: 'monospace',
    fontSize: 14,
    lineHeight: 22,
    color: '#00FF00',
    backgroundColor: colors.background.inset,
  },
};

const look = StyleSheet.create({
  regular: { fontFamily: regular, includeFontPadding: false },
  semibold: { fontFamily: semibold, includeFontPadding: false },
  italic: { fontFamily: italic, fontStyle: 'italic', includeFontPadding: false },
  link: { color: colors.primary[500], textDecorationLine: 'underline' },
  quote: { borderLeftWidth: 4, borderLeftColor: colors.primary[500], paddingLeft: spacing.md },
  list: { marginBottom: 4, gap: 2 },
  entry: { flexDirection: 'row', alignItems: 'flex-start', gap: spacing.sm },
  entryText: { flex: 1 },
  marker: { minWidth: 20, fontSize: 14, lineHeight: 18 },
  number: { minWidth: 24 },
});
