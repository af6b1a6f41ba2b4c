import { colors, componentTokens, typography } from '../../config/theme';
import { instrument, type NamedStyles } from './faces';

const { fontSize, fontWeight, letterSpacing, lineHeight } = typography;

/** Every two-button dialog: a white card over the dimmed screen. */
export const dialogStyles = {
  'modal-overlay': {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 20,
    backgroundColor: 'rgba(0, 0, 0, 0.5)',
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
  'modal-title': {
    ...instrument(fontWeight.semibold),
    marginBottom: 5,
    fontSize: fontSize.xxxl,
    lineHeight: lineHeight.xxl,
    letterSpacing: letterSpacing.wide,
    color: colors.text.medium,
    textAlign: 'center',
  },
  'modal-title-error': { color: '#D32F2F' },
  'modal-message': {
    ...instrument(fontWeight.regular),
    fontSize: fontSize.lg,
    lineHeight: lineHeight.lg,
    color: colors.text.dark,
    textAlign: 'center',
  },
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
} satisfies NamedStyles;
