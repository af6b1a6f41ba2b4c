/*
 * Draws a one-line label on a coloured patch pinned to the top right corner of its parent. The
 * patch is positioned absolutely, so it takes no room in the parent's layout, and touches pass
 * through it.
 */
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';

import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import { COMMERCE_CARD_COLORS } from '../commerce/commerceCardColors';

/**
 * The label's 16 plus the padding of 10 above and below, at the default text size. It must change
 * together with those styles.
 */
export const OFFER_BADGE_HEIGHT = 36;

interface OfferCornerBadgeProps {
  label: string;
  backgroundColor?: string;
  color?: string;
  style?: StyleProp<ViewStyle>;
}

/** An offer's label, placed over the top right corner of the card that contains it. */
export const OfferCornerBadge = ({
  label,
  backgroundColor = COMMERCE_CARD_COLORS.discountBadge,
  color = colors.text.inverse,
  style,
}: OfferCornerBadgeProps) => (
  <View style={[look.badge, { backgroundColor }, style]}>
    <Text style={[look.label, { color }]} numberOfLines={1}>
      {label}
    </Text>
  </View>
);

/**
 * The offsets of -1 move the badge one unit past the parent's inner edge, which covers a border of
 * that width.
 */
const look = StyleSheet.create({
  badge: {
    position: 'absolute',
    top: -1,
    right: -1,
    zIndex: 1,
    padding: 10,
    borderTopRightRadius: 16,
    borderBottomLeftRadius: 16,
    pointerEvents: 'none',
  },
  label: font('semibold', 12, 16),
});
