/*
 * Pairs the theme's primary or secondary font family with one of its weights, as partial text
 * styles to spread into larger ones.
 */
import type { ImageStyle, TextStyle, ViewStyle } from 'react-native';

import { typography } from '../../config/theme';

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
