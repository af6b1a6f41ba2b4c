/*
 * Holds the rows for a screen header and for the home, events, legal and debug screens, plus a
 * footer logo. The legal rows style a rich text document: block rows for headings, paragraphs and
 * lists, and inline rows such as `legal-screen-text-bold` that set only what differs, because a
 * nested `Text` inherits the rest. Inline rows that set the same property don't add up: with
 * underline and strikethrough, the later `textDecorationLine` wins.
 */
import { FONT_FAMILIES } from '../../config/fonts';
import { borderRadius, colors, typography } from '../../config/theme';
import { centred, instrument, page, row, type NamedStyles } from './shared';

const { fontSize, fontWeight, lineHeight } = typography;
/**
 * Used directly as `fontFamily`, so a row that wants a weight sets it separately; `instrument`
 * supplies both together.
 */
const { regular, semibold, italic } = FONT_FAMILIES.instrumentSans;

/**
 * Loading, error and empty share this object, so the area keeps its place when one state replaces
 * another.
 */
const stateArea = { alignItems: 'center', paddingTop: 100, paddingHorizontal: 20 } as const;
/**
 * The loading text adds a top margin after the spread, and the error text replaces the colour
 * there; placed before the spread, that colour would be lost.
 */
const stateText = {
  fontFamily: regular,
  fontSize: fontSize.xl,
  lineHeight: lineHeight.xl,
  color: colors.text.secondary,
  textAlign: 'center',
} as const;

/**
 * Also the base of the list rows, so a bullet or number has the same line height as its text and
 * stays level with the first line. The fixed widths of 20 and 24 make the texts of a list start at
 * one left edge.
 */
const paragraph = {
  fontFamily: regular,
  fontSize: fontSize.lg,
  lineHeight: 22,
  color: colors.text.primary,
};
/**
 * Sizes above 26 get bold and the rest semibold: 32 is bold, while 26 itself is semibold. The
 * family is the same for both. The calls below pass a line height 4 above the size, such as 42 for
 * 38; `below` is the space under the heading.
 */
const heading = (size: number, line: number, below: number) => ({
  fontFamily: semibold,
  fontSize: size,
  fontWeight: size > 26 ? fontWeight.bold : fontWeight.semibold,
  lineHeight: line,
  marginBottom: below,
  color: colors.text.primary,
});

/**
 * The back button is absolute, so it takes no width from the title; `left: 20` matches the
 * header's horizontal padding, and `zIndex` keeps the button above the title. The header's minimum
 * of 72 less 24 of padding leaves 48, enough for the 44 high button.
 * `screen-header-title-instrument-bold` goes on top of `screen-header-title`, which supplies its
 * colour and alignment. The footer's height equals its logo's 37, so the two have to change
 * together.
 */
export const screenStyles = {
  'screen-header-container': {
    ...row,
    minHeight: 72,
    paddingVertical: 12,
    paddingHorizontal: 20,
    borderBottomWidth: 1,
    borderBottomColor: colors.border.light,
    backgroundColor: colors.background.header,
  },
  'screen-header-back-button': {
    ...centred,
    position: 'absolute',
    left: 20,
    zIndex: 10,
    width: 44,
    height: 44,
  },
  'screen-header-side-slot': { width: 40 },
  'screen-header-title-container': { ...centred, flex: 1 },
  'screen-header-title': {
    fontFamily: FONT_FAMILIES.tungsten.medium,
    fontSize: 35,
    lineHeight: 44,
    color: colors.text.inverse,
    textAlign: 'center',
  },
  'screen-header-title-instrument-bold': {
    fontFamily: semibold,
    fontSize: 20,
    fontWeight: fontWeight.bold,
    lineHeight: 30,
    letterSpacing: 0,
  },

  'screen-home': page,
  'screen-events': page,
  'events-search-bar': { marginVertical: 16, marginHorizontal: 20 },
  'events-list': { gap: 16, paddingHorizontal: 20 },

  'home-quick-actions-bar': { flexDirection: 'row', minHeight: 56 },
  'home-quick-action-item': { flex: 1, minHeight: 56, borderRadius: borderRadius.lg },
  'home-quick-action-content': { alignItems: 'center', gap: 4, paddingTop: 6 },
  'home-quick-action-label': {
    fontFamily: regular,
    fontSize: fontSize.sm,
    lineHeight: 13,
    letterSpacing: -0.3,
    color: colors.text.inverse,
    textAlign: 'center',
  },
  'home-quick-action-separator-wrap': { ...centred, width: 1, height: 50 },
  'home-quick-action-separator': { width: 1, height: 50 },

  'tzy-footer-container': { ...centred, flexDirection: 'column', height: 37, marginTop: 20 },
  'tzy-footer-logo': { width: 115, height: 37 },

  'legal-screen-container': page,
  'legal-screen-scroll-content': { flexGrow: 1, padding: 20 },
  'legal-screen-loading-container': stateArea,
  'legal-screen-loading-text': { ...stateText, marginTop: 16 },
  'legal-screen-error-container': stateArea,
  'legal-screen-error-text': { ...stateText, color: colors.error[500] },
  'legal-screen-empty-container': stateArea,
  'legal-screen-empty-text': stateText,
  'legal-screen-content-container': { width: '100%', gap: 12 },
  'legal-screen-paragraph': paragraph,
  'legal-screen-paragraph-wrapper': { marginBottom: 12 },
  'legal-screen-heading-1': heading(38, 42, 8),
  'legal-screen-heading-2': heading(32, 36, 6),
  'legal-screen-heading-3': heading(26, 30, 4),
  'legal-screen-heading-4': heading(22, 26, 4),
  'legal-screen-heading-5': heading(18, 22, 4),
  'legal-screen-blockquote': {
    marginBottom: 12,
    paddingLeft: 12,
    borderLeftWidth: 2,
    borderLeftColor: colors.border.dark,
  },
  'legal-screen-list': { marginBottom: 12 },
  'legal-screen-list-item': { flexDirection: 'row', marginBottom: 4 },
  'legal-screen-list-bullet': { ...paragraph, width: 20 },
  'legal-screen-list-number': { ...paragraph, width: 24 },
  'legal-screen-list-text': { ...paragraph, flex: 1 },
  'legal-screen-text-bold': { fontFamily: semibold, fontWeight: fontWeight.bold },
  'legal-screen-text-italic': { fontFamily: italic, fontStyle: 'italic' },
  'legal-screen-text-underline': { textDecorationLine: 'underline' },
  'legal-screen-text-strikethrough': { textDecorationLine: 'line-through' },
  'legal-screen-text-code': {
    fontFamily: 'monospace',
    backgroundColor: colors.background.secondary,
  },
  'legal-screen-text-link': { color: colors.primary[300], textDecorationLine: 'underline' },

  'debug-screen-container': page,
  'debug-screen-scroll-content': { padding: 16 },
  'debug-screen-subtitle': { ...paragraph, marginBottom: 8 },
  'debug-screen-log-count': { ...paragraph, marginBottom: 16, color: colors.text.tertiary },
  'debug-screen-actions': { flexDirection: 'row', flexWrap: 'wrap', gap: 8, marginBottom: 20 },
  'debug-screen-button': {
    ...centred,
    flex: 1,
    minWidth: 80,
    minHeight: 44,
    paddingHorizontal: 12,
    borderRadius: 8,
    backgroundColor: colors.primary[500],
  },
  'debug-screen-button-danger': { backgroundColor: colors.error[500] },
  'debug-screen-button-text': {
    ...instrument(fontWeight.semibold),
    fontSize: fontSize.lg,
    color: colors.text.inverse,
    textAlign: 'center',
  },
  'debug-screen-body': {
    fontFamily: 'monospace',
    fontSize: fontSize.md,
    lineHeight: 18,
    color: colors.text.primary,
  },
  'debug-screen-footer': { padding: 16, backgroundColor: colors.background.secondary },
  'debug-screen-footer-text': {
    ...instrument(fontWeight.regular),
    fontSize: fontSize.md,
    lineHeight: lineHeight.md,
    color: colors.text.tertiary,
    textAlign: 'center',
  },
} satisfies NamedStyles;
