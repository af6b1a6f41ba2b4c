/*
 * Supplies general text rows, from headings to labels and messages, along with the
 * `help-container` and `divider` layouts for such texts. The text rows bring their own font, size
 * and colour, so an element can use one alone and add its changes after it.
 */
import { colors, spacing, typography } from '../../config/theme';
import { body, instrument, noto, row, type NamedStyles } from './shared';

const { fontSize, fontWeight, letterSpacing, lineHeight } = typography;

/**
 * The heading names don't follow the theme's size keys: `text-heading-xl` uses `xxxl`,
 * `text-heading-xxl` uses `xxl` and `text-heading-lg` uses `xl`, so choose by the values.
 * `flexShrink` lets `toggle-label` and `help-text` wrap beside another element in a row. A
 * `divider-line` on each side of the text gets an equal share of the free width, which keeps the
 * text in the middle.
 */
export const textStyles = {
  'text-heading-xl': {
    ...instrument(fontWeight.semibold),
    fontSize: fontSize.xxxl,
    lineHeight: lineHeight.xxl,
    letterSpacing: letterSpacing.wide,
    color: colors.text.primary,
  },
  'text-heading-xxl': {
    ...instrument(fontWeight.semibold),
    fontSize: fontSize.xxl,
    lineHeight: lineHeight.xl,
    color: colors.text.primary,
  },
  'text-heading-lg': {
    ...instrument(fontWeight.semibold),
    fontSize: fontSize.xl,
    lineHeight: lineHeight.lg,
    color: colors.text.primary,
  },
  'text-body': { ...body, color: colors.text.primary },
  'text-body-secondary': { ...body, color: colors.text.secondary },
  'text-caption': {
    ...noto(fontWeight.medium),
    fontSize: fontSize.md,
    lineHeight: lineHeight.md,
    color: colors.text.tertiary,
  },
  'text-label': {
    ...noto(fontWeight.medium),
    fontSize: fontSize.sm,
    lineHeight: lineHeight.sm,
    color: colors.text.tertiary,
  },
  'text-success': { ...body, color: colors.text.success },

  'error-text': {
    fontFamily: typography.fontFamily.primary,
    marginTop: spacing.xs,
    marginBottom: spacing.lg,
    fontSize: fontSize.lg,
    color: colors.error[500],
    textAlign: 'center',
  },
  'success-text': { ...body, color: colors.success.text },
  'toggle-label': { ...body, flexShrink: 1, color: colors.text.primary },
  'help-container': { ...row, justifyContent: 'center', gap: spacing.sm, marginTop: spacing.md },
  'help-text': { ...body, flexShrink: 1, color: colors.text.tertiary },

  divider: { ...row, marginVertical: spacing.xl },
  'divider-line': { flex: 1, height: 1, backgroundColor: colors.border.light },
  'divider-text': {
    ...instrument(fontWeight.medium),
    marginHorizontal: spacing.lg,
    fontSize: fontSize.lg,
    color: colors.text.secondary,
  },
} satisfies NamedStyles;
