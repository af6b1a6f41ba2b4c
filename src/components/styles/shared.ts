/*
 * Supplies the building blocks that the style tables spread into their rows: font pairs, text
 * bases, layout fragments and shapes. They are plain objects and functions, so a row overrides a
 * value by writing it after the spread.
 */
import type { ImageStyle, TextStyle, ViewStyle } from 'react-native';

import { borderRadius, colors, componentTokens, typography } from '../../config/theme';

/**
 * Used with `satisfies`, which checks the values but keeps the exact keys; as an annotation it
 * would widen them to `string`, and `StyleName` would no longer catch misspelt names.
 */
export type NamedStyles = Record<string, ViewStyle | TextStyle | ImageStyle>;

type Weight = (typeof typography.fontWeight)[keyof typeof typography.fontWeight];

export const instrument = (fontWeight: Weight) => ({
  fontFamily: typography.fontFamily.primary,
  fontWeight,
});

export const noto = (fontWeight: Weight) => ({
  fontFamily: typography.fontFamily.secondary,
  fontWeight,
});

const { fontSize, fontWeight, letterSpacing, lineHeight } = typography;

/** Body text. */
export const body = {
  ...instrument(fontWeight.regular),
  fontSize: fontSize.lg,
  lineHeight: lineHeight.lg,
};

/** The title of a white card. */
export const cardTitle = {
  ...instrument(fontWeight.semibold),
  fontSize: fontSize.xxxl,
  lineHeight: lineHeight.xxl,
  letterSpacing: letterSpacing.wide,
  color: colors.text.medium,
  textAlign: 'center',
} as const;

/**
 * `as const` keeps the literals that the React Native style types require.
 */
export const centred = { alignItems: 'center', justifyContent: 'center' } as const;

export const row = { flexDirection: 'row', alignItems: 'center' } as const;

export const page = { flex: 1, backgroundColor: colors.background.primary } as const;

/**
 * Half the size as radius makes the square round: 76 gives 38.
 */
export const circle = (size: number) => ({ width: size, height: size, borderRadius: size / 2 });

/** Minimum heights, so that controls grow with large system text and long labels. */
export const pill = {
  ...row,
  minHeight: componentTokens.button.height,
  justifyContent: 'center',
  paddingVertical: 8,
  paddingHorizontal: 20,
  borderRadius: borderRadius.full,
  borderWidth: 1,
} as const;

/** For thin separator lines and subtle fills on dark backgrounds. */
export const faintWhite = 'rgba(255, 255, 255, 0.1)';
