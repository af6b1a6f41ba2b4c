import { colors } from '../../config/theme';
import { isLightColor } from '../../services/commerce/commerce';

export const COMMERCE_CARD_COLORS = {
  background: '#1D1D1D',
  border: '#3A3A3A',
  addButton: colors.background.control,
  discountBadge: '#DE3641',
} as const;

export interface CommerceCardColors {
  background: string;
  border: string;
  text: string;
  mutedText: string;
  addButton: string;
  /** Whether the background is light, and the text therefore dark. */
  light: boolean;
}

export function resolveCommerceCardColors(
  backgroundColor?: string | null,
  borderColor?: string | null,
): CommerceCardColors {
  const background = backgroundColor ?? COMMERCE_CARD_COLORS.background;
  const light = isLightColor(background);
  return {
    background,
    border: borderColor ?? COMMERCE_CARD_COLORS.border,
    light,
    ...(light
      ? { text: colors.text.dark, mutedText: '#555555', addButton: '#D0D0D0' }
      : {
          text: colors.text.primary,
          mutedText: colors.text.tertiary,
          addButton: COMMERCE_CARD_COLORS.addButton,
        }),
  };
}
