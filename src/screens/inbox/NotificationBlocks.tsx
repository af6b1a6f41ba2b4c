/*
 * Renders the parsed pieces of a notice as a stack of callouts, headings, list items and
 * paragraphs. A callout carries one plain text, while the other pieces carry spans that may be
 * strong, italic or a link. Links in spans go through `openNoticeLink`, which is exported, like
 * the `noticeBody` text style, so that the detail screen treats its own link and plain text the
 * same way.
 */
import { StyleSheet, Text, View } from 'react-native';

import { font, FONT_FAMILIES } from '../../config/fonts';
import { colors, spacing, typography } from '../../config/theme';
import { openAddress } from '../../platform/openAddress';
import type { NoticePiece, NoticeSpan } from './noticePieces';

/**
 * Keyed by the `intent` of a callout piece, so a new intent needs an entry here before it can be
 * rendered.
 */
const CALLOUT_COLORS = {
  info: { border: colors.text.secondary, text: colors.text.primary },
  warning: { border: colors.status.pending, text: colors.status.pending },
  success: { border: colors.success.border, text: colors.success.text },
};

/** Opens an https link in the browser; others are ignored. `tag` is for the log. */
export function openNoticeLink(href: string, tag: string): void {
  if (href.startsWith('https://')) void openAddress(href, `${tag} Could not open link:`);
}

function Span({ text, strong, italic, href }: NoticeSpan) {
  // Both `strong` and `italic` set the font family, and the later one would win. Text that is both
  // therefore keeps the semibold family and is slanted with `fontStyle`.
  const style = [strong && look.strong, italic && (strong ? look.slanted : look.italic)];
  if (href === undefined) return <Text style={style}>{text}</Text>;
  return (
    <Text
      style={[style, look.link]}
      role="link"
      onPress={() => openNoticeLink(href, '❌ [NotificationBlocks]')}
    >
      {text}
    </Text>
  );
}

/** The bullet or number before a list item. Numbering restarts after any other block. */
function markerOf(pieces: NoticePiece[], index: number): string {
  const kind = pieces[index]?.kind;
  if (kind !== 'number') return kind === 'bullet' ? '• ' : '';
  // Finds the last piece before this one that isn't numbered. For the kinds bullet, number,
  // number, index 2 gives 2 - 0, so "2. ". If the notice starts with the list, the result is -1,
  // and index 0 still gives "1. ".
  const beforeRun = pieces.slice(0, index).findLastIndex((piece) => piece.kind !== 'number');
  return `${index - beforeRun}. `;
}

export function NotificationBlocks({ pieces }: { pieces: NoticePiece[] }) {
  return (
    <View style={look.stack}>
      {pieces.map((piece, index) => {
        // Handled first, because a callout has `text` and no `spans`; after this branch the type
        // is narrowed to pieces with spans.
        if (piece.kind === 'callout') {
          const { border, text } = CALLOUT_COLORS[piece.intent];
          return (
            <View key={index} style={[look.callout, { borderLeftColor: border }]}>
              <Text style={[noticeBody, { color: text }]}>{piece.text}</Text>
            </View>
          );
        }
        const isHeading = piece.kind === 'heading';
        // The marker and the spans are nested in one `Text`, so they wrap as one paragraph and
        // inherit its size and colour.
        return (
          <Text
            key={index}
            style={[noticeBody, isHeading && look.heading]}
            role={isHeading ? 'heading' : undefined}
          >
            {markerOf(pieces, index)}
            {piece.spans.map((span, place) => (
              <Span key={place} {...span} />
            ))}
          </Text>
        );
      })}
    </View>
  );
}

/** The text style of a notice. */
export const noticeBody = {
  ...font('regular', typography.fontSize.lg, 22),
  color: colors.text.primary,
};

const look = StyleSheet.create({
  stack: { gap: spacing.sm },
  callout: { padding: spacing.sm, borderLeftWidth: 3 },
  heading: font('semibold', typography.fontSize.xl, 24),
  strong: { fontFamily: FONT_FAMILIES.instrumentSans.semibold },
  italic: { fontFamily: FONT_FAMILIES.instrumentSans.italic },
  slanted: { fontStyle: 'italic' },
  link: { textDecorationLine: 'underline' },
});
