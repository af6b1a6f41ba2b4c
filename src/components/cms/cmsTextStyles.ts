import { StyleSheet, type StyleProp, type TextStyle } from 'react-native';

import { colors, spacing } from '../../config/theme';
import type { MarkDefinition } from '../../services/content/cms/cmsText';
import type { Maybe } from '../../services/content/cms/cmsTypes';

/** Maps the CMS's names for text styles, sizes, colours and spacing to values. */

export interface TextSize {
  fontSize: number;
  lineHeight: number;
}

interface BlockStyle extends TextSize {
  marginTop: number;
  marginBottom: number;
  fontWeight: '400' | '600' | '700';
}

const block = (
  fontSize: number,
  lineHeight: number,
  fontWeight: BlockStyle['fontWeight'],
  marginBottom = 0,
): BlockStyle => ({ fontSize, lineHeight, fontWeight, marginTop: 0, marginBottom });

const NORMAL = block(14, 18, '400');

export const CMS_BLOCK_SCALE: Record<string, BlockStyle> = {
  normal: NORMAL,
  blockquote: NORMAL,
  h5: block(18, 22, '600'),
  h4: block(22, 26, '600'),
  h3: block(26, 30, '600'),
  h2: block(32, 36, '700', 2),
  h1: block(38, 42, '700', 4),
};

export const CMS_TEXT_SIZE: Record<string, TextSize> = {
  body: { fontSize: 14, lineHeight: 22 },
  large: { fontSize: 16, lineHeight: 24 },
  larger: { fontSize: 18, lineHeight: 26 },
};

export const CMS_TEXT_COLOR: Record<string, string> = {
  primary: colors.text.primary,
  secondary: colors.text.secondary,
  muted: colors.text.muted,
  accent: colors.primary[500],
  success: colors.success.text,
};

export const CMS_BLOCK_SPACING: Record<string, number> = {
  compact: spacing.sm,
  normal: spacing.md,
  relaxed: spacing.lg,
};

export const CMS_MIN_FONT_SIZE = NORMAL.fontSize;

/** The size of plain text outside blocks. */
const BODY: TextSize = { fontSize: 14, lineHeight: 22 };

export const cmsBlockStyle = (style: Maybe<string>) => CMS_BLOCK_SCALE[style ?? ''] ?? NORMAL;
export const cmsTextSizeStyle = (size: Maybe<string>) => CMS_TEXT_SIZE[size ?? ''];
export const cmsTextColor = (color: Maybe<string>) => CMS_TEXT_COLOR[color ?? ''];
export const cmsBlockSpacing = (space: Maybe<string>) => CMS_BLOCK_SPACING[space ?? ''];

/** The space below a block, if one of its marks sets it. */
export const spacingFromMarkDefs = (definitions: Maybe<MarkDefinition[]>) =>
  cmsBlockSpacing(definitions?.find(({ _type }) => _type === 'blockSpacing')?.spacing);

/** A size mark only enlarges text: "large" in a heading has no effect. */
export function resolveMarkedFontSize(base: TextSize = BODY, marked?: TextSize): TextSize {
  const fontSize = Math.max(base.fontSize, CMS_MIN_FONT_SIZE);
  return marked !== undefined && marked.fontSize > fontSize ? marked : { ...base, fontSize };
}

/** A style for plain text, raised to the smallest readable size. */
export function cmsBodyTextStyle(style?: StyleProp<TextStyle>): TextStyle {
  const flat = StyleSheet.flatten(style) ?? {};
  const fontSize = Math.max(flat.fontSize ?? 0, CMS_MIN_FONT_SIZE);
  const lineHeight = flat.lineHeight ?? 0;
  return { ...flat, fontSize, lineHeight: lineHeight >= fontSize ? lineHeight : BODY.lineHeight };
}
