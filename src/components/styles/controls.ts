/*
 * Defines the looks of buttons, text inputs, pickers and the country picker as one table of named
 * styles. The constants build on each other: a bare box becomes the text field and the select, and
 * the select becomes a light and a dark version. The two pickers share the same select objects, so
 * they can't drift apart. Some entries are complete styles and others only patches for a state or
 * a dark background, which must come after their base in a style list.
 */
import { borderRadius, colors, componentTokens, typography } from '../../config/theme';
import { centred, instrument, noto, pill, row, type NamedStyles } from './shared';

const { fontSize, fontWeight, lineHeight } = typography;
const { button, input } = componentTokens;

/**
 * The colour is left to the entries, one for each kind of button. React Native doesn't shrink
 * items by default, so without `flexShrink` a long label could push past the edge of the button
 * instead of wrapping.
 */
const buttonLabel = {
  ...instrument(fontWeight.semibold),
  flexShrink: 1,
  fontSize: fontSize.xxl,
  textAlign: 'center',
} as const;

/**
 * Sets a border width but no colour, so whatever is built on it must supply one. The height is a
 * minimum, which lets a field grow with its text.
 */
const fieldBox = {
  minHeight: input.height,
  paddingVertical: input.paddingVertical,
  paddingHorizontal: input.paddingHorizontal,
  borderRadius: input.borderRadius,
  borderWidth: 1,
};
/**
 * Serves both 'input-field' and 'input-field-dark'. The focus and error entries keep the same
 * border width of 1 and change only the colour, so the field doesn't change size when its state
 * does.
 */
const field = {
  ...fieldBox,
  fontSize: fontSize.xl,
  lineHeight: lineHeight.xl,
  borderColor: colors.border.inactive,
  backgroundColor: 'transparent',
};
/**
 * The text size of inputs and pickers. Font and colour are added where it is used, as they differ
 * between entries.
 */
const entry = { fontSize: fontSize.xl, lineHeight: lineHeight.xl };
/** Twice as wide as the field's border; the negative margin keeps the text in place. */
const ring = { margin: -2, borderWidth: 2 };

/**
 * `space-between` puts the text at one end and the arrow at the other. `as const` is needed for
 * that keyword, which would otherwise widen to `string`.
 */
const select = { ...fieldBox, ...row, justifyContent: 'space-between' } as const;
/**
 * The minimum height stands after the spread and so replaces the one from the input tokens. The
 * dark version keeps the token, so a change to `input.height` moves dark selects and text fields
 * but not this one.
 */
const selectLight = {
  ...select,
  minHeight: 52,
  borderColor: colors.border.medium,
  backgroundColor: colors.background.input,
};
const selectDark = {
  ...select,
  borderColor: colors.border.inactive,
  backgroundColor: 'transparent',
};
/**
 * `flex: 1` lets the text take the width that the arrow leaves, so a long name wraps or is cut
 * within its own space.
 */
const selectText = { ...instrument(fontWeight.regular), ...entry, flex: 1 };
const selectTextLight = { ...selectText, color: colors.text.dark };
const selectTextDark = { ...selectText, color: colors.text.inverse };
/**
 * The hint versions differ from the chosen value only in colour, so the text doesn't move when a
 * choice replaces the hint.
 */
const selectHintLight = { ...selectText, color: colors.text.muted };
const selectHintDark = { ...selectText, color: colors.text.tertiary };

/**
 * The suffix '-dark' doesn't mean the same everywhere. The dark buttons and texts of the pickers
 * are complete and replace the light ones, but the dark entries for the modal hold only colours,
 * or a weight and a colour, and rely on the light entry for padding, borders and font size.
 * 'button-disabled' is complete too, so it can stand in place of the normal button style. The
 * floating label is positioned absolutely and takes no room, so the field has to leave space for
 * it. In the modal, `overflow: 'hidden'` clips the options to the rounded corners.
 */
export const controlStyles = {
  // Without its border, the dark button wouldn't stand out from the dark background.
  'button-primary': {
    ...pill,
    borderColor: colors.border.dark,
    backgroundColor: colors.text.dark,
  },
  'button-light': {
    ...pill,
    borderColor: colors.border.light,
    backgroundColor: colors.background.card,
  },
  'button-secondary': {
    ...pill,
    borderColor: colors.text.primary,
    backgroundColor: 'transparent',
  },
  'button-social': {
    ...centred,
    width: button.socialButtonSize,
    height: button.socialButtonSize,
    borderRadius: button.borderRadius,
    borderWidth: 1,
    borderColor: colors.text.primary,
  },
  'button-text': { ...buttonLabel, color: colors.text.inverse },
  'button-text-light': { ...buttonLabel, color: colors.text.dark },
  'button-text-secondary': { ...buttonLabel, color: colors.text.primary },
  'button-disabled': {
    ...pill,
    borderColor: colors.border.dashed,
    backgroundColor: colors.background.disabled,
  },
  'button-text-disabled': { ...buttonLabel, color: colors.text.disabled },

  'input-container': { marginVertical: 8 },
  'input-container-light': { marginVertical: 8 },
  'input-glow-wrapper': { borderRadius: input.borderRadius, borderWidth: 0 },
  'input-glow-wrapper-focused': { ...ring, borderColor: colors.border.glow },
  'input-glow-wrapper-error': { ...ring, borderColor: colors.error[500] },
  'input-field-wrapper': { position: 'relative' },
  'input-field': field,
  'input-field-dark': field,
  'input-field-focused': { borderWidth: 1, borderColor: colors.text.dark },
  'input-field-error': { borderWidth: 1, borderColor: colors.error[500] },
  'input-field-dark-focused': { borderWidth: 1, borderColor: colors.border.focused },
  'input-field-dark-error': { borderWidth: 1, borderColor: colors.error[500] },
  'input-label-external': {
    ...noto(fontWeight.medium),
    marginBottom: 8,
    fontSize: fontSize.lg,
    color: colors.text.tertiary,
  },
  'input-label-floating': {
    ...instrument(fontWeight.semibold),
    position: 'absolute',
    top: 4,
    left: 12,
    zIndex: 1,
    fontSize: fontSize.md,
    lineHeight: lineHeight.md,
    color: colors.text.inverse,
  },
  'input-text': { ...instrument(fontWeight.bold), ...entry, color: colors.text.primary },
  'input-text-light': { ...instrument(fontWeight.bold), ...entry, color: colors.text.dark },
  'input-text-normal': { ...instrument(fontWeight.regular), ...entry, color: colors.text.primary },
  'input-text-normal-light': {
    ...instrument(fontWeight.regular),
    ...entry,
    color: colors.text.dark,
  },
  'input-placeholder-light': { color: colors.text.secondary },

  'picker-container': { marginVertical: 8 },
  'picker-label': {
    ...noto(fontWeight.medium),
    marginBottom: 8,
    fontSize: fontSize.lg,
    color: colors.text.dark,
  },
  'picker-label-dark': {
    ...noto(fontWeight.medium),
    marginBottom: 8,
    fontSize: fontSize.lg,
    color: colors.text.primary,
  },
  'picker-button': selectLight,
  'picker-button-error': { borderColor: colors.error[500] },
  'picker-button-dark': selectDark,
  'picker-text': selectTextLight,
  'picker-text-placeholder': selectHintLight,
  'picker-text-dark': selectTextDark,
  'picker-text-placeholder-dark': selectHintDark,
  'picker-modal-overlay': { ...centred, flex: 1, backgroundColor: colors.backdrop[50] },
  'picker-modal-content': {
    width: '80%',
    maxHeight: '60%',
    overflow: 'hidden',
    borderRadius: borderRadius.lg,
    backgroundColor: colors.background.card,
  },
  'picker-modal-header': {
    padding: 24,
    borderBottomWidth: 1,
    borderBottomColor: colors.border.light,
  },
  'picker-modal-title': {
    ...instrument(fontWeight.semibold),
    fontSize: fontSize.xxl,
    color: colors.text.dark,
    textAlign: 'center',
  },
  'picker-option-item': {
    padding: 24,
    borderBottomWidth: 1,
    borderBottomColor: colors.border.light,
  },
  'picker-option-item-selected': { backgroundColor: colors.gray[100] },
  'picker-option-text': {
    ...instrument(fontWeight.regular),
    ...entry,
    color: colors.text.dark,
  },
  'picker-option-text-selected': { fontWeight: fontWeight.semibold },
  'picker-modal-content-dark': { backgroundColor: colors.background.secondary },
  'picker-modal-header-dark': { borderBottomColor: colors.text.medium },
  'picker-modal-title-dark': { color: colors.text.primary },
  'picker-option-item-dark': { borderBottomColor: colors.text.medium },
  'picker-option-item-selected-dark': { backgroundColor: colors.text.medium },
  'picker-option-text-dark': { color: colors.text.primary },
  'picker-option-text-selected-dark': {
    fontWeight: fontWeight.semibold,
    color: colors.text.inverse,
  },

  'country-picker-button': selectLight,
  'country-picker-text': selectTextLight,
  'country-picker-text-placeholder': selectHintLight,
  'country-picker-button-dark': selectDark,
  'country-picker-text-dark': selectTextDark,
  'country-picker-text-placeholder-dark': selectHintDark,
  'country-picker-arrow': { fontSize: fontSize.md, color: colors.text.secondary },
  'country-picker-item': { ...row, gap: 16, paddingVertical: 12, paddingHorizontal: 16 },
  'country-picker-flag': { fontSize: 20, lineHeight: lineHeight.xl },
  'country-picker-country-info': { flex: 1, alignItems: 'flex-start' },
  'country-picker-country-name': {
    ...noto(fontWeight.regular),
    fontSize: fontSize.xl,
    color: colors.text.dark,
    textAlign: 'left',
  },
} satisfies NamedStyles;
