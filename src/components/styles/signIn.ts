/*
 * Holds the rows for the sign-in header, the language switcher, the personal info card, the
 * interest selection and the onboarding screen. States are handled in two ways: the switcher and
 * chip texts have a complete row for each state, so an element takes one of them, while the
 * `auth-header-bottom-…` rows only complete `auth-header-base` and are used together with it. The
 * table is merged into `rawStyles`, so even the plain key `form` counts for the whole app: a table
 * spread later with the same key would replace it.
 */
import { StyleSheet } from 'react-native';

import { borderRadius, colors, componentTokens, spacing, typography } from '../../config/theme';
import {
  body,
  cardTitle,
  centred,
  circle,
  instrument,
  noto,
  page,
  pill,
  row,
  type NamedStyles,
} from './shared';

const { fontSize, fontWeight, lineHeight } = typography;

/**
 * Both chip states use this box with its border, so selecting a chip doesn't change its padding,
 * minimum height or border width; the state rows add the `borderColor`. The selected row sets no
 * `backgroundColor`, so whatever is drawn beneath it shows through. The check's circle of 24 fits
 * into the minimum height of 40.
 */
const interestChip = {
  ...row,
  minHeight: 40,
  gap: 8,
  paddingHorizontal: 10,
  borderRadius: borderRadius.md,
  borderWidth: 1,
} as const;
/**
 * `flexShrink` lets a long interest wrap beside the check mark rather than push it out of the
 * chip. The colour is left to the state rows.
 */
const interestText = {
  ...instrument(fontWeight.semibold),
  flexShrink: 1,
  fontSize: fontSize.md,
  lineHeight: lineHeight.md,
};

/**
 * Both states share family, weight and size, so switching the language changes only the colour and
 * the labels don't move.
 */
const switcherText = {
  ...noto(fontWeight.medium),
  fontSize: fontSize.xxl,
  lineHeight: 22,
};

/**
 * The scroll view in the info card is only as tall as its form, because of `flexGrow: 0`; on a
 * short screen it shrinks with the card and the form scrolls. The progress fill has no width: the
 * element has to add it, or the fill stretches over the whole track. The preferences footer is
 * absolute and takes no room in the layout. A back button in it adds at least 60 (44 high, margin
 * 8, gap 8), which the larger bottom padding covers, as 200 is 70 more than 130.
 */
export const signInStyles = {
  // The `auth-header-bottom-…` rows set the space below the header, by the window's width.
  'auth-header-base': { paddingTop: 5, paddingHorizontal: 20 },
  'auth-header-bottom-xs': { paddingBottom: spacing.lg },
  'auth-header-bottom-md': { paddingBottom: spacing.xl },
  'auth-header-bottom-lg': { paddingBottom: spacing.xxl },
  'auth-header-bottom-xl': { paddingBottom: spacing.xxxl },
  'auth-logo-spacing': { marginTop: 12, marginBottom: 16 },

  'language-switcher-container': row,
  'language-switcher-button': {
    ...centred,
    minWidth: 44,
    minHeight: 44,
    paddingHorizontal: spacing.xs,
  },
  'language-switcher-button-active': { opacity: 1 },
  'language-switcher-text': { ...switcherText, color: colors.text.secondary },
  'language-switcher-text-active': { ...switcherText, color: colors.text.primary },
  'language-switcher-header': { ...row, justifyContent: 'flex-end', paddingHorizontal: 20 },

  'screen-personal-info-keyboard-view': page,
  'screen-personal-info-container': { ...page, alignItems: 'center', paddingVertical: 50 },
  'screen-personal-info-overlay': {
    ...StyleSheet.absoluteFill,
    backgroundColor: 'rgba(11, 8, 9, 0.5)',
  },
  'screen-personal-info-card': {
    width: '92%',
    maxWidth: 400,
    flexShrink: 1,
    overflow: 'hidden',
    borderRadius: componentTokens.modal.borderRadius,
    borderWidth: 1,
    borderColor: colors.border.light,
    backgroundColor: colors.background.card,
  },
  'screen-personal-info-scroll': { flexGrow: 0, flexShrink: 1, width: '100%' },
  'screen-personal-info-scroll-content': { padding: 20 },
  'screen-personal-info-header': { gap: 5, marginBottom: 16 },
  'screen-personal-info-title': cardTitle,
  'screen-personal-info-subtitle': {
    ...body,
    color: colors.text.muted,
    textAlign: 'center',
  },
  'screen-personal-info-form': { gap: 8 },
  'screen-personal-info-checkbox-container': { gap: 4, marginTop: 8 },
  'screen-personal-info-checkbox-label': {
    ...noto(fontWeight.regular),
    flexShrink: 1,
    fontSize: fontSize.lg,
    lineHeight: 18,
    color: colors.text.dark,
  },
  'screen-personal-info-checkbox-link': { textDecorationLine: 'underline' },
  'screen-personal-info-submit-button': { width: '100%', marginTop: 16 },
  'screen-personal-info-error-container': { ...page, ...centred, padding: spacing.xl },
  'screen-personal-info-error-title': {
    ...instrument(fontWeight.semibold),
    fontSize: fontSize.xxl,
    lineHeight: lineHeight.xl,
    color: colors.text.primary,
    textAlign: 'center',
  },
  'screen-personal-info-error-text': {
    ...body,
    marginTop: spacing.sm,
    color: colors.text.tertiary,
    textAlign: 'center',
  },
  'screen-personal-info-error-button': {
    ...pill,
    marginTop: spacing.lg,
    borderColor: colors.border.light,
    backgroundColor: colors.background.card,
  },
  'screen-personal-info-error-button-text': {
    ...instrument(fontWeight.semibold),
    fontSize: fontSize.xxl,
    color: colors.text.dark,
    textAlign: 'center',
  },
  'screen-personal-info-loading-container': { ...page, ...centred },

  'screen-preferences-title': cardTitle,
  'screen-preferences-progress-track': {
    width: '100%',
    height: 4,
    overflow: 'hidden',
    borderRadius: borderRadius.full,
    backgroundColor: colors.gray[300],
  },
  'screen-preferences-progress-fill': {
    height: '100%',
    borderRadius: borderRadius.full,
    backgroundColor: colors.text.dark,
  },
  'screen-preferences-scroll': { flex: 1 },
  // The bottom padding lets the last rows scroll out from under the footer.
  'screen-preferences-scroll-content': { padding: 20, paddingBottom: 130 },
  'screen-preferences-scroll-content-with-back': { padding: 20, paddingBottom: 200 },
  'screen-preferences-back-button': { ...centred, minHeight: 44, marginTop: 8 },
  'screen-preferences-section': { marginBottom: 20 },
  'screen-preferences-section-title': {
    ...instrument(fontWeight.semibold),
    marginBottom: 10,
    fontSize: fontSize.xl,
    lineHeight: lineHeight.xl,
    color: colors.text.dark,
  },
  'screen-preferences-chip-grid': { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  'screen-preferences-chip-unselected': {
    ...interestChip,
    borderColor: colors.border.light,
    backgroundColor: colors.gray[100],
  },
  'screen-preferences-chip-selected': {
    ...interestChip,
    borderColor: colors.text.muted,
    boxShadow: '0px 2px 8px rgba(0, 0, 0, 0.12)',
    elevation: 4,
  },
  'screen-preferences-chip-text-unselected': { ...interestText, color: colors.text.onLight },
  'screen-preferences-chip-text-selected': { ...interestText, color: colors.text.inverse },
  'screen-preferences-chip-check-container': {
    ...centred,
    ...circle(24),
    backgroundColor: 'rgba(255, 255, 255, 0.7)',
  },
  'screen-preferences-footer': {
    position: 'absolute',
    right: 0,
    bottom: 0,
    left: 0,
    gap: 8,
    padding: 20,
    backgroundColor: colors.background.card,
    boxShadow: '0px -2px 8px rgba(0, 0, 0, 0.12)',
    elevation: 8,
  },
  'screen-preferences-helper-text': {
    ...noto(fontWeight.regular),
    fontSize: fontSize.md,
    lineHeight: lineHeight.md,
    color: colors.text.muted,
    textAlign: 'center',
  },

  'screen-onboarding': { ...page, paddingHorizontal: 20 },
  'onboarding-logo': { alignItems: 'center', marginBottom: spacing.xxl },
  'onboarding-form': { width: '100%', gap: spacing.md },
  'onboarding-social-buttons': { ...row, justifyContent: 'center', gap: spacing.md },
  form: { width: '100%' },
  // Empty, because `BaseScreen` draws these two gradients.
  'bg-gradient-onboarding': {},
  'bg-gradient-tab-overlay': {},
} satisfies NamedStyles;
