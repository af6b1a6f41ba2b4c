/*
 * Holds the rows of a profile page as one flat table, built from constants that several rows
 * share. Many rows exist both with and without `-new`, and the two sets use the same constants for
 * icons, menu rows, labels and member lines, so editing a constant changes both. The table is
 * merged into `rawStyles`, whose keys become the accepted style names.
 */
import { FONT_FAMILIES } from '../../config/fonts';
import { borderRadius, colors, spacing, typography } from '../../config/theme';
import {
  body,
  centred,
  circle,
  faintWhite,
  instrument,
  page,
  row,
  type NamedStyles,
} from './shared';

const { fontSize, fontWeight, letterSpacing, lineHeight } = typography;

/**
 * Picture, placeholder, clip and container share this size and have to stay equal, so that a badge
 * in the container's corner sits at the picture's edge. `circle(AVATAR)` gives a radius of 38.
 */
const AVATAR = 76;

/**
 * `profile-name-new-cjk` goes on top of this and replaces the family, line height and letter
 * spacing; size 30 and the colour still come from here.
 */
const name = {
  fontFamily: FONT_FAMILIES.tungsten.semibold,
  fontSize: 30,
  lineHeight: 38,
  letterSpacing: 1,
  color: colors.text.primary,
};
/**
 * Leaves out `textAlign`: the rows without `-new` add 'center', the others keep the default.
 */
const memberLine = {
  fontFamily: FONT_FAMILIES.notoSansTC.regular,
  fontSize: fontSize.lg,
  lineHeight: lineHeight.lg,
  color: colors.text.tertiary,
};

/**
 * `flex: 1` gives the buttons of a row equal widths, and the minimum height lets a wrapped label
 * make them taller.
 */
const quickAction = {
  ...centred,
  flex: 1,
  minHeight: 72,
  borderRadius: borderRadius.lg,
  backgroundColor: faintWhite,
} as const;
const quickActionLabel = {
  ...instrument(fontWeight.medium),
  fontSize: fontSize.md,
  lineHeight: lineHeight.md,
  color: colors.text.primary,
  textAlign: 'center',
} as const;

const icon = { width: 24, height: 24 };
/**
 * `profile-menu-item-content` lowers the minimum to 59, which with the 1 high divider makes 60
 * again, the minimum of `profile-menu-item-new`.
 */
const menuRow = { ...row, justifyContent: 'space-between', gap: 12, minHeight: 60 } as const;
/**
 * Takes the width that the right side leaves, so a long label doesn't push the value or arrow out.
 */
const menuRowLeft = { ...row, flex: 1, gap: 12 } as const;
const menuRowRight = { ...row, gap: 8 } as const;
/**
 * Without `flexShrink`, a long label beside the icon would keep its full width in React Native and
 * not wrap.
 */
const menuLabel = {
  ...instrument(fontWeight.medium),
  flexShrink: 1,
  fontSize: fontSize.xl,
  lineHeight: lineHeight.xxl,
  color: colors.text.primary,
};
/**
 * A quarter turn anticlockwise: an image that points down shows as pointing right.
 */
const arrow = { width: 15, height: 15, transform: [{ rotate: '-90deg' }] };
const description = {
  fontFamily: FONT_FAMILIES.notoSansTC.regular,
  fontSize: fontSize.md,
  lineHeight: lineHeight.md,
};

/**
 * As wide as `topBarButton`, so an empty side still takes 44 and the logo stays in the middle.
 * `profile-top-bar-side-right` only changes the alignment and goes on top of this.
 */
const topBarSide = { minWidth: 44, alignItems: 'flex-start' } as const;
const topBarButton = { ...centred, width: 44, height: 44 } as const;
const logo = { width: 115, height: 37 };

/**
 * Some numbers depend on each other. The header's bottom padding of 57 and the sheet's margin of
 * -37 let the sheet cover the header's lowest 37 and leave 20 free; `zIndex` keeps the sheet on
 * top. The description's left padding of 36 is the icon's 24 plus the row's gap of 12, so it
 * starts under the label. `profile-avatar-clip` cuts its content to the circle, while
 * `profile-avatar-container` doesn't, so a badge placed in the container stays whole.
 */
export const profileStyles = {
  'profile-header': { alignItems: 'center', padding: 20 },
  'profile-avatar': circle(AVATAR),
  'profile-avatar-placeholder': {
    ...centred,
    ...circle(AVATAR),
    backgroundColor: colors.background.secondary,
  },
  'profile-name': {
    ...instrument(fontWeight.semibold),
    marginTop: 12,
    fontSize: fontSize.xxxl,
    lineHeight: lineHeight.xxl,
    letterSpacing: letterSpacing.wide,
    color: colors.text.primary,
    textAlign: 'center',
  },
  'profile-member-id': { ...memberLine, textAlign: 'center' },
  'profile-member-since': { ...memberLine, textAlign: 'center' },
  'profile-quick-actions': { ...row, gap: 10, paddingHorizontal: 20 },
  'profile-quick-action-button': quickAction,
  'profile-quick-action-icon': icon,
  'profile-quick-action-label': quickActionLabel,
  'profile-menu-section': { paddingHorizontal: 20 },
  'profile-menu-item': menuRow,
  'profile-menu-item-left': menuRowLeft,
  'profile-menu-icon': icon,
  'profile-menu-label': menuLabel,
  'profile-menu-item-right': menuRowRight,
  'profile-menu-value': {
    ...body,
    color: colors.text.tertiary,
  },
  'profile-arrow': arrow,

  'profile-container': page,
  'profile-header-gradient': {
    overflow: 'hidden',
    paddingBottom: 57,
    borderBottomLeftRadius: borderRadius.xl,
    borderBottomRightRadius: borderRadius.xl,
  },
  'profile-content-sheet': { zIndex: 1, marginTop: -37 },
  'profile-top-bar': { ...row, justifyContent: 'space-between', paddingHorizontal: 20 },
  'profile-top-bar-side': topBarSide,
  'profile-top-bar-side-right': { alignItems: 'flex-end' },
  'profile-top-bar-center': { ...centred, flex: 1 },
  'profile-top-bar-logo': logo,
  'profile-top-bar-menu-button': topBarButton,
  'profile-top-bar-button': topBarButton,
  'profile-info-section': { ...row, gap: 16, paddingTop: 16, paddingHorizontal: 20 },
  'profile-info-text': { flex: 1 },
  'profile-avatar-container': { width: AVATAR, height: AVATAR },
  'profile-avatar-clip': {
    ...centred,
    ...circle(AVATAR),
    overflow: 'hidden',
    borderWidth: 0.667,
    borderColor: '#4A3728',
  },
  'profile-avatar-new': { width: '100%', height: '100%' },
  'profile-avatar-placeholder-new': {
    ...centred,
    width: '100%',
    height: '100%',
    backgroundColor: colors.background.secondary,
  },
  'profile-avatar-badge': {
    ...centred,
    ...circle(24),
    position: 'absolute',
    right: 0,
    bottom: 0,
    backgroundColor: colors.background.card,
  },
  'profile-avatar-badge-logo': { width: 16, height: 16 },
  'profile-name-new': name,
  // For names with Chinese characters. The display font has none, and the font that does needs
  // taller lines.
  'profile-name-new-cjk': {
    fontFamily: FONT_FAMILIES.notoSansTC.medium,
    lineHeight: 40,
    letterSpacing: 0,
    marginTop: 2,
  },
  'profile-member-id-new': memberLine,
  'profile-member-since-new': memberLine,
  'profile-points-card-wrap': { width: '100%', paddingHorizontal: 16 },
  'profile-quick-actions-new': { marginTop: spacing.md, paddingHorizontal: 20 },
  'profile-quick-actions-row': { ...row, gap: 10 },
  'profile-action-button': { ...quickAction, elevation: 8 },
  'profile-action-button-content': { ...centred, gap: 6, padding: 10 },
  'profile-action-icon': icon,
  'profile-action-label': quickActionLabel,
  'profile-menu-section-new': {
    width: '88%',
    maxWidth: 330,
    alignSelf: 'center',
    marginTop: spacing.md,
  },
  'profile-menu-item-new': { minHeight: 60 },
  'profile-menu-item-content': { ...menuRow, minHeight: 59 },
  'profile-menu-item-left-new': menuRowLeft,
  'profile-menu-icon-new': { ...centred, ...icon },
  'profile-menu-label-new': menuLabel,
  'profile-menu-label-danger': { color: '#9C0202' },
  'profile-menu-item-right-new': menuRowRight,
  'profile-menu-arrow-icon': arrow,
  'profile-menu-description': { paddingBottom: 10, paddingLeft: 36 },
  'profile-menu-description-text': { ...description, color: colors.text.secondary },
  'profile-menu-description-text-warning': { ...description, color: '#FF9500' },
  'profile-menu-divider': { height: 1, backgroundColor: faintWhite },
  'profile-footer': { alignItems: 'center', gap: 12, paddingVertical: spacing.lg },
  'profile-footer-text': { ...description, color: colors.text.secondary, textAlign: 'center' },
  'profile-footer-logo': logo,
} satisfies NamedStyles;
