/*
 * Defines the looks of the account details, language and account deletion screens as one flat
 * table of named styles. Sizes and colours come mostly from the theme, and layout fragments from
 * the shared styles. The constants before the table hold what several entries have in common; some
 * entries use such a constant as it is, others spread it and add their own keys. Changing a
 * constant therefore changes every entry built on it, often on more than one screen.
 */
import { borderRadius, colors, typography } from '../../config/theme';
import {
  centred,
  circle,
  faintWhite,
  instrument,
  noto,
  page,
  row,
  type NamedStyles,
} from './shared';

const { fontSize, fontWeight, letterSpacing, lineHeight } = typography;

/**
 * The side of the square photo box and the size passed to `circle` for the photo and its
 * placeholder. They have to agree, or the picture no longer fills the box that the edit button is
 * placed against.
 */
const PHOTO = 100;

/**
 * `as const` keeps 'center' as a literal. Widened to `string`, it would no longer fit the type of
 * `textAlign`. The same goes for the other constants here with layout keywords.
 */
const hint = {
  ...noto(fontWeight.regular),
  fontSize: fontSize.md,
  lineHeight: lineHeight.md,
  color: colors.text.tertiary,
  textAlign: 'center',
} as const;
const photoPlaceholder = {
  ...centred,
  ...circle(PHOTO),
  backgroundColor: colors.background.secondary,
} as const;
/**
 * Taken out of the layout and pinned to the lower right corner of its parent, so it overlaps the
 * photo only when it is placed inside the photo's box.
 */
const photoEdit = {
  ...centred,
  ...circle(32),
  position: 'absolute',
  right: 0,
  bottom: 0,
  backgroundColor: colors.background.card,
} as const;
/**
 * Needs no `as const`, as none of the keys written here takes a fixed set of keywords.
 */
const question = {
  ...noto(fontWeight.medium),
  marginBottom: 8,
  fontSize: fontSize.lg,
  color: colors.text.primary,
};

/**
 * Has no colour: the entry for a chosen country and the one for the placeholder each add theirs.
 * `flex: 1` takes the free width of the row, which leaves whatever follows the text at the far
 * edge.
 */
const countryText = {
  ...instrument(fontWeight.regular),
  flex: 1,
  fontSize: fontSize.xl,
  lineHeight: lineHeight.xl,
};

/**
 * The colour must come after the spread, because the later key wins if `page` sets a background as
 * well. Entries that use `page` directly don't get this colour.
 */
const listPage = { ...page, backgroundColor: colors.background.header };
/**
 * Fills the parent up to 335, then stays centred. On a screen 375 wide, a padding of 20 on both
 * sides leaves exactly 335; on one 430 wide, 390 is left, so the list keeps 27.5 free on either
 * side.
 */
const narrowList = { width: '100%', maxWidth: 335, alignSelf: 'center' } as const;
const footer = { alignItems: 'center', paddingVertical: 20 } as const;

/**
 * `satisfies` checks the entries against the style type but keeps the exact key names, so a
 * misspelt name is still a type error where the table is used. An entry such as
 * 'delete-account-checkbox-checked' holds only what differs and has to be applied on top of its
 * base. The list rows have a minimum height, not a fixed one, so that long or enlarged text can
 * make them grow. `textAlignVertical` matters on Android, where the text of a tall input would
 * otherwise be centred vertically.
 */
export const accountStyles = {
  'account-info-container': page,
  'account-info-header': { ...row, minHeight: 56, paddingHorizontal: 20 },
  'account-info-back-button': { ...centred, width: 44, height: 44 },
  'account-info-title': {
    ...instrument(fontWeight.semibold),
    flex: 1,
    fontSize: fontSize.xxl,
    lineHeight: lineHeight.xl,
    color: colors.text.primary,
    textAlign: 'center',
  },
  'account-info-content': { padding: 20 },
  'account-info-photo-section': { alignItems: 'center', gap: 12, marginBottom: 20 },
  'account-info-photo-container': { width: PHOTO, height: PHOTO },
  'account-info-photo': circle(PHOTO),
  'account-info-photo-placeholder': photoPlaceholder,
  'account-info-photo-upload-button': photoEdit,
  'account-info-photo-hint': hint,
  'account-info-question-label': question,
  'account-info-save-button-container': { padding: 20 },
  'account-info-footer': footer,

  'screen-account-info-keyboard-view': { flex: 1 },
  'screen-account-info-container': listPage,
  'screen-account-info-scroll': { flex: 1 },
  'screen-account-info-scroll-content': { paddingVertical: 20, paddingHorizontal: 32 },
  'screen-account-info-photo-container': { alignItems: 'center', gap: 12, marginBottom: 20 },
  'screen-account-info-photo-wrapper': { width: PHOTO, height: PHOTO },
  'screen-account-info-photo-placeholder': photoPlaceholder,
  'screen-account-info-photo-edit-button': photoEdit,
  'screen-account-info-photo-hint': hint,
  'screen-account-info-form': { gap: 8 },
  'screen-account-info-field-label': question,
  'screen-account-info-country-button': {
    ...row,
    minHeight: 48,
    justifyContent: 'space-between',
    paddingVertical: 4,
    paddingHorizontal: 12,
    borderRadius: borderRadius.md,
    borderWidth: 1,
    borderColor: colors.border.inactive,
  },
  'screen-account-info-country-text': { ...countryText, color: colors.text.inverse },
  'screen-account-info-country-placeholder': { ...countryText, color: colors.text.tertiary },
  'screen-account-info-submit-button': { width: '100%', minHeight: 48, marginTop: 16 },
  'screen-account-info-footer': footer,

  'language-screen-container': listPage,
  'language-screen-scroll': { flex: 1 },
  'language-screen-scroll-content': { flexGrow: 1, padding: 20 },
  'language-options-list': narrowList,
  'language-option-item': { minHeight: 54 },
  'language-option-content': { ...row, minHeight: 54, justifyContent: 'space-between', gap: 12 },
  'language-option-label-selected': {
    ...instrument(fontWeight.medium),
    flexShrink: 1,
    fontSize: fontSize.xl,
    lineHeight: lineHeight.xxl,
    color: colors.text.primary,
  },
  'language-option-label': {
    ...instrument(fontWeight.regular),
    flexShrink: 1,
    fontSize: fontSize.xl,
    lineHeight: lineHeight.xl,
    color: colors.text.primary,
  },
  'language-option-circle': {
    ...circle(20),
    marginRight: 2,
    borderWidth: 1.5,
    borderColor: colors.text.muted,
  },
  'language-option-divider': { height: 1, backgroundColor: faintWhite },
  'language-screen-footer': footer,

  'delete-account-container': page,
  'delete-account-scroll': { flex: 1 },
  'delete-account-scroll-content': { padding: 20 },
  'delete-account-reason-title': {
    ...instrument(fontWeight.semibold),
    marginBottom: 16,
    fontSize: fontSize.xxxl,
    lineHeight: lineHeight.xxl,
    letterSpacing: letterSpacing.wide,
    color: colors.text.primary,
    textAlign: 'center',
  },
  'delete-account-reasons-list': narrowList,
  'delete-account-reason-item': {
    ...row,
    gap: 12,
    minHeight: 54,
    maxWidth: 335,
    paddingVertical: 8,
  },
  'delete-account-checkbox-container': centred,
  'delete-account-checkbox': {
    ...centred,
    width: 20,
    height: 20,
    borderRadius: borderRadius.sm,
    borderWidth: 1,
    borderColor: colors.border.inactive,
  },
  'delete-account-checkbox-checked': { backgroundColor: colors.text.medium },
  'delete-account-reason-text': {
    ...instrument(fontWeight.regular),
    flex: 1,
    fontSize: fontSize.xl,
    lineHeight: lineHeight.xl,
    color: colors.text.primary,
  },
  'delete-account-reason-divider': { height: 1, backgroundColor: faintWhite },
  'delete-account-others-input-container': { ...narrowList, marginTop: 12 },
  'delete-account-others-input': {
    ...instrument(fontWeight.regular),
    height: 150,
    padding: 12,
    borderRadius: borderRadius.md,
    borderWidth: 1,
    borderColor: colors.border.inactive,
    fontSize: fontSize.xl,
    lineHeight: lineHeight.xl,
    color: colors.text.primary,
    textAlignVertical: 'top',
  },
  'delete-account-button-container': { width: '100%' },
  'delete-account-button-fixed': {
    width: '100%',
    padding: 20,
    backgroundColor: colors.background.primary,
  },
} satisfies NamedStyles;
