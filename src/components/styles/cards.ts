/*
 * Defines the looks of cards, chips, status labels, the queue number and the tab bar as one table
 * of named styles. Measurements come largely from the theme's component tokens and colours from
 * its palette. Variants work in two ways: the raised cards repeat the whole base card and can be
 * used alone, while the chip and status variants carry only what differs and need their base style
 * beneath them.
 */
import { borderRadius, colors, componentTokens, shadows, typography } from '../../config/theme';
import { centred, faintWhite, instrument, row, type NamedStyles } from './shared';

const { fontSize, fontWeight, letterSpacing } = typography;
const { queue, tabBar } = componentTokens;

/**
 * Both an entry of its own and the start of the two raised cards, so a new padding or radius here
 * reaches all three. 'card-modal' is written out separately and doesn't follow.
 */
const card = {
  marginVertical: componentTokens.card.marginVertical,
  padding: componentTokens.card.padding,
  borderRadius: componentTokens.card.borderRadius,
  backgroundColor: colors.background.card,
};

/**
 * `alignSelf` makes the chip as wide as its content, where a column would otherwise stretch it.
 * The height is a minimum, so larger text isn't cut off.
 */
const chip = {
  ...row,
  minHeight: componentTokens.chip.height,
  alignSelf: 'flex-start',
  paddingVertical: componentTokens.chip.paddingVertical,
  paddingHorizontal: componentTokens.chip.paddingHorizontal,
  borderRadius: componentTokens.chip.borderRadius,
} as const;

/**
 * The raised cards set `elevation` next to `boxShadow`, so both need a look when a shadow changes.
 * The round tab button is centred in two steps: `left: '50%'` puts its left edge on the middle of
 * the bar, and the negative margin moves it back by half its width. With a size of 60, the margin
 * is -30 and the radius 30, which makes a circle; all of it follows from `fabSize`.
 */
export const cardStyles = {
  card,
  'card-elevated': {
    ...card,
    boxShadow: '0px 4px 8px rgba(0, 0, 0, 0.16)',
    elevation: shadows.md.elevation,
  },
  'card-modal': {
    margin: 15,
    padding: 20,
    borderRadius: componentTokens.modal.borderRadius,
    backgroundColor: colors.background.card,
  },
  'ticket-card': {
    ...card,
    boxShadow: '0px 0px 3px rgba(0, 0, 0, 0.15)',
    elevation: shadows.ticketCard.elevation,
  },
  'success-banner': {
    padding: 12,
    borderRadius: borderRadius.md,
    borderWidth: 1,
    borderColor: colors.success.border,
    backgroundColor: colors.success.background,
  },

  chip,
  'chip-front-zone': { backgroundColor: colors.chip['front-zone'].background },
  'chip-ga': { backgroundColor: colors.chip.ga.background },
  'chip-vip': {
    borderWidth: 1,
    borderColor: colors.chip.vip.border,
    backgroundColor: colors.chip.vip.background,
  },
  'chip-text': {
    ...instrument(fontWeight.semibold),
    fontSize: fontSize.xs,
    letterSpacing: letterSpacing.wider,
  },
  'chip-text-front-zone': { color: colors.chip['front-zone'].text },
  'chip-text-ga': { color: colors.chip.ga.text },
  'chip-text-vip': { color: colors.chip.vip.text },

  status: {
    alignSelf: 'flex-start',
    paddingVertical: componentTokens.status.paddingVertical,
    paddingHorizontal: componentTokens.status.paddingHorizontal,
    borderRadius: componentTokens.status.borderRadius,
  },
  'status-active': { backgroundColor: colors.status.active },
  'status-pending': { backgroundColor: colors.status.pending },
  'status-cancelled': { backgroundColor: colors.status.cancelled },
  'status-text': {
    ...instrument(fontWeight.regular),
    fontSize: fontSize.sm,
    letterSpacing: letterSpacing.wider,
    color: colors.text.inverse,
    textTransform: 'uppercase',
  },

  'queue-number': {
    ...centred,
    padding: queue.padding,
    borderTopLeftRadius: queue.borderRadiusTop,
    borderTopRightRadius: queue.borderRadiusTop,
    borderBottomLeftRadius: queue.borderRadiusBottom,
    borderBottomRightRadius: queue.borderRadiusBottom,
    backgroundColor: colors.queue.background,
  },
  'queue-number-text': {
    ...instrument(fontWeight.semibold),
    fontSize: fontSize['4xl'],
    letterSpacing: letterSpacing.wide,
    color: colors.queue.text,
  },

  'tab-bar': {
    ...row,
    height: tabBar.height,
    paddingVertical: 10,
    paddingHorizontal: 4,
    borderRadius: tabBar.borderRadius,
    backgroundColor: faintWhite,
  },
  'tab-bar-fab': {
    ...centred,
    position: 'absolute',
    bottom: 0,
    left: '50%',
    width: tabBar.fabSize,
    height: tabBar.fabSize,
    marginLeft: -tabBar.fabSize / 2,
    borderRadius: tabBar.fabSize / 2,
    backgroundColor: colors.text.primary,
    boxShadow: '0px 4px 4px rgba(0, 0, 0, 0.25)',
    elevation: 5,
  },
} satisfies NamedStyles;
