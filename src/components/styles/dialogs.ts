/*
 * Builds the rows for two kinds of dialog card, the bordered `modal-container` and the borderless
 * deletion cards, with the same title and message styles for both. The table is spread into
 * `rawStyles` with the others, so a name used twice would end up with the value of the later
 * table. Rows such as `modal-title-error` or `modal-button-dark` hold only a difference and have
 * to follow their base row when combined.
 */
import { colors, componentTokens, typography } from '../../config/theme';
import { body, cardTitle, instrument, type NamedStyles } from './shared';

const { fontSize, fontWeight } = typography;

/**
 * `as const` keeps `textAlign` as the literal 'center'; widened to `string`, it would fail the
 * `satisfies NamedStyles` check below.
 */
const message = {
  ...body,
  color: colors.text.dark,
  textAlign: 'center',
} as const;

/**
 * One object serves the confirm and the success card, so a change here reaches both. Directly
 * inside the overlay, a 360 wide screen leaves 320 between the paddings and the card takes 288;
 * `maxWidth` stops it at 348.
 */
const deletionCard = {
  width: '90%',
  maxWidth: 348,
  maxHeight: '100%',
  gap: 20,
  padding: 20,
  borderRadius: componentTokens.modal.borderRadius,
  backgroundColor: colors.background.card,
} as const;

/** The styles of all dialogs: a white card over the dimmed screen. */
export const dialogStyles = {
  'modal-overlay': {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 20,
    backgroundColor: colors.backdrop[50],
  },
  'modal-container': {
    width: '100%',
    maxWidth: 348,
    maxHeight: '100%',
    gap: 20,
    paddingVertical: 20,
    paddingHorizontal: 15,
    borderRadius: componentTokens.modal.borderRadius,
    borderWidth: 1,
    borderColor: colors.border.light,
    backgroundColor: colors.background.card,
  },
  'modal-content': { width: '100%' },
  'modal-title': { ...cardTitle, marginBottom: 5 },
  'modal-title-error': { color: colors.error[700] },
  'modal-message': message,
  'modal-buttons-container': { width: '100%', gap: 10 },
  'modal-button': {
    width: '100%',
    minHeight: componentTokens.button.height,
    alignItems: 'center',
    justifyContent: 'center',
    paddingVertical: 8,
    paddingHorizontal: 16,
    borderRadius: 99999,
  },
  'modal-button-dark': { backgroundColor: colors.text.dark },
  'modal-button-outline': {
    borderWidth: 1,
    borderColor: colors.text.dark,
    backgroundColor: 'transparent',
  },
  'modal-button-text': { fontSize: fontSize.xxl, textAlign: 'center' },
  'modal-button-text-confirm': {
    ...instrument(fontWeight.semibold),
    lineHeight: 25,
    color: colors.text.inverse,
  },
  'modal-button-text-cancel': {
    ...instrument(fontWeight.regular),
    lineHeight: 28,
    color: colors.text.dark,
  },

  'delete-confirm-modal-container': deletionCard,
  'delete-success-modal-container': deletionCard,
  'delete-modal-text-section': { width: '100%', gap: 5 },
  'delete-modal-title': cardTitle,
  'delete-modal-message': message,
  'delete-modal-buttons-container': { width: '100%', gap: 16 },
} satisfies NamedStyles;
