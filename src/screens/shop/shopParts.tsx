/*
 * Draws the small pieces that the shop's screens share: a warning line, a price and a style sheet
 * for cards, rows, chips and footers. Both components take their data from props and hold no
 * state. Their own styles sit in a private sheet, so a change to the exported one doesn't touch
 * them.
 */
import { StyleSheet, Text, View } from 'react-native';

import { FormattedPrice } from '../../components/commerce/FormattedPrice';
import { Icon } from '../../components/icons';
import { SHOP_CURRENCY } from '../../config/constants';
import { font } from '../../config/fonts';
import { borderRadius, colors } from '../../config/theme';
import { STATUS } from '../../platform/liveRegions';

/** The warning that a wishlist doesn't reserve anything. */
export const WarningLine = ({ text }: { text: string }) => (
  <View style={look.warning} {...STATUS}>
    <Icon name="alert-circle-outline" size={20} color={colors.status.cancelled} />
    <Text style={look.warningText}>{text}</Text>
  </View>
);

/**
 * The third font argument grows with the size: the default 16 gives 22, the same pair as in
 * `shopLook.heading`. `look.amount` comes after the font in the array, and a later style wins, so
 * it decides the colour.
 */
export const ShopPrice = ({ amount, size = 16 }: { amount: number; size?: number }) => (
  <FormattedPrice
    currency={SHOP_CURRENCY}
    amount={amount}
    labelStyle={look.currency}
    amountStyle={[font('semibold', size, size + 6), look.amount]}
  />
);

/** The shared styles of the shop's screens. */
export const shopLook = StyleSheet.create({
  title: { ...font('semibold', 24, 30), color: colors.text.inverse },
  heading: { ...font('semibold', 16, 22), color: colors.text.inverse },
  body: { ...font('regular', 14, 20), color: colors.text.primary },
  note: { ...font('regular', 13, 18), color: colors.gray[400] },
  card: {
    borderRadius: borderRadius.lg,
    borderWidth: 1,
    borderColor: colors.border.product,
    backgroundColor: colors.background.secondary,
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  rowWords: { flex: 1, gap: 3 },
  apart: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 8,
  },
  chip: {
    minWidth: 52,
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 16,
    borderRadius: borderRadius.full,
    borderWidth: 1,
    borderColor: colors.border.chip,
  },
  chipText: { ...font('medium', 14, 20), color: colors.text.primary },
  footer: { gap: 10, padding: 16, borderTopWidth: 1, borderTopColor: colors.border.product },
});

/**
 * Declared below the components that use it. That works because they read it only when they
 * render, after the whole module has run.
 */
const look = StyleSheet.create({
  warning: { flexDirection: 'row', gap: 8 },
  warningText: { ...font('medium', 14, 20), flex: 1, color: colors.status.cancelled },
  currency: { ...font('regular', 12, 18), color: colors.gray[400] },
  amount: { color: colors.text.inverse },
});
