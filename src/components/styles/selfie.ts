/*
 * Holds the rows for taking a picture, confirming it and managing a stored one. The camera, its
 * placeholder and the preview share one circle, so the picture keeps its place and size as one
 * replaces another. State rows such as `selfie-face-badge-detected` or
 * `selfie-confirm-button-disabled` contain only what changes and have to follow their base row.
 */
import { StyleSheet } from 'react-native';

import { borderRadius, colors, spacing, typography } from '../../config/theme';
import { body, centred, circle, instrument, page, pill, type NamedStyles } from './shared';

const { fontSize, fontWeight, lineHeight } = typography;

/** 340 wide, or less on a small phone. */
const cameraCircle = { width: 340, maxWidth: '100%', aspectRatio: 1, borderRadius: 99999 } as const;
/**
 * The image and its placeholder share this shape, so the layout doesn't move when one replaces the
 * other.
 */
const photo = { ...circle(200), alignSelf: 'center' } as const;
/**
 * A ring for the 70 wide `selfie-capture-button`: centred in the 80, the button leaves 5 on each
 * side, 2 of them border.
 */
const shutter = {
  ...centred,
  ...circle(80),
  padding: 5,
  borderWidth: 2,
  borderColor: colors.border.focused,
} as const;
/**
 * Rows that need another colour set it after the spread, since the later key wins.
 */
const note = {
  ...body,
  color: colors.text.primary,
  textAlign: 'center',
} as const;
/**
 * Has no colour, because the retake and confirm labels differ in it. `flexShrink` lets a long
 * label wrap inside the `pill`, which then grows in height.
 */
const pillText = {
  ...instrument(fontWeight.semibold),
  flexShrink: 1,
  fontSize: fontSize.xxl,
  textAlign: 'center',
} as const;

/**
 * `selfie-camera-container` needs `overflow: 'hidden'` to cut a square camera picture to the
 * circle. `selfie-face-badge` sets a border width but no colours, so it needs the badge row and
 * the text row of the same state. The disabled and uploading rows don't add up on one element: the
 * later opacity replaces the earlier one, and the result stays 0.5. The confirmation area stops at
 * 340 like the camera circle, so both have the same greatest width.
 */
export const selfieStyles = {
  'selfie-container': page,
  'selfie-content': { flex: 1, alignItems: 'center', paddingHorizontal: 20 },
  'selfie-content-spacer': { flexGrow: 1, minHeight: spacing.md },
  'selfie-header': {
    ...centred,
    minHeight: 55,
    borderBottomWidth: 1,
    borderBottomColor: colors.border.light,
    backgroundColor: colors.background.header,
  },
  'selfie-title': {
    fontFamily: 'Tungsten',
    fontSize: 30,
    fontWeight: fontWeight.medium,
    lineHeight: 40,
    letterSpacing: -0.3,
    color: colors.text.inverse,
    textAlign: 'center',
  },
  'selfie-subtitle-container': { width: '100%', maxWidth: 340, marginVertical: spacing.lg },
  'selfie-subtitle': note,
  'selfie-camera-wrapper': { ...centred, width: '100%' },
  'selfie-camera-container': {
    ...cameraCircle,
    ...centred,
    overflow: 'hidden',
    borderWidth: 1,
    borderColor: colors.border.light,
  },
  'selfie-camera-placeholder': {
    ...cameraCircle,
    ...centred,
    backgroundColor: colors.background.secondary,
  },
  'selfie-camera': cameraCircle,
  'selfie-preview-image': cameraCircle,
  'selfie-preview-image-overlay': {
    ...StyleSheet.absoluteFill,
    ...centred,
    backgroundColor: colors.backdrop[50],
  },
  'selfie-button-area': { ...centred, width: '100%', paddingVertical: spacing.lg },
  'selfie-button-area-confirmation': {
    width: '100%',
    maxWidth: 340,
    gap: 10,
    paddingVertical: spacing.lg,
  },
  'selfie-capture-button-container': shutter,
  'selfie-capture-button': { ...circle(70), backgroundColor: colors.background.card },
  'selfie-capture-button-disabled': { opacity: 0.5 },
  'selfie-capture-button-uploading': { opacity: 0.5 },
  'selfie-retake-button-container': { width: '100%' },
  'selfie-retake-button': {
    ...pill,
    borderColor: colors.text.primary,
    backgroundColor: 'transparent',
  },
  'selfie-retake-button-text': { ...pillText, color: colors.text.primary },
  'selfie-confirm-button': {
    ...pill,
    borderColor: colors.border.light,
    backgroundColor: colors.background.card,
  },
  'selfie-confirm-button-disabled': { opacity: 0.5 },
  'selfie-confirm-button-text': { ...pillText, color: colors.text.dark },
  'selfie-feedback-text': { ...note, marginTop: spacing.md },
  'selfie-processing-text': { ...note, marginTop: spacing.sm, color: colors.text.inverse },

  'selfie-face-badge': {
    ...centred,
    alignSelf: 'center',
    marginBottom: spacing.md,
    paddingVertical: 10,
    paddingHorizontal: 15,
    borderRadius: borderRadius.lg,
    borderWidth: 1,
  },
  'selfie-face-badge-required': { borderColor: '#8B1519', backgroundColor: '#C97171' },
  'selfie-face-badge-detected': { borderColor: '#15348B', backgroundColor: '#71C1C9' },
  'selfie-face-badge-complete': { borderColor: '#308B15', backgroundColor: '#94C971' },
  'selfie-face-badge-text': {
    ...instrument(fontWeight.semibold),
    fontSize: fontSize.lg,
    lineHeight: lineHeight.lg,
    textAlign: 'center',
  },
  'selfie-face-badge-text-required': { color: '#560808' },
  'selfie-face-badge-text-detected': { color: '#0E0633' },
  'selfie-face-badge-text-complete': { color: '#203306' },

  'selfie-management-container': page,
  'selfie-management-content': { flexGrow: 1, gap: spacing.lg, padding: 20 },
  'selfie-management-image': photo,
  'selfie-management-placeholder': {
    ...centred,
    ...photo,
    backgroundColor: colors.gray[800],
  },
  'selfie-management-status-text': { ...note, color: colors.text.success },
  'selfie-management-description': { ...note, color: colors.text.tertiary },
} satisfies NamedStyles;
