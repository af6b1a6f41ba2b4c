/*
 * Splits a price into currency and amount and draws them as two texts on one baseline, so that
 * each can have its own style.
 */
import { memo } from 'react';
import {
  StyleSheet,
  Text,
  View,
  type StyleProp,
  type TextStyle,
  type ViewStyle,
} from 'react-native';

import { formatMoneyParts } from '../../utils/money';

interface FormattedPriceProps {
  currency?: string | null;
  amount?: number | string | null;
  /**
   * Styles the currency part.
   */
  labelStyle?: StyleProp<TextStyle>;
  amountStyle?: StyleProp<TextStyle>;
  /** Crosses the price out, for the former price beside a reduced one. */
  strikethrough?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** A price with separately styled currency and amount. */
export const FormattedPrice = memo(function FormattedPrice({
  currency,
  amount,
  labelStyle,
  amountStyle,
  strikethrough = false,
  style,
}: FormattedPriceProps) {
  const price = formatMoneyParts(currency, amount);
  // Last in both style lists, so the line wins over a decoration in the caller's styles. Each text
  // is struck separately, which leaves the gap between them uncrossed.
  const line = strikethrough && look.struck;
  return (
    <View style={[look.row, style]}>
      <Text style={[look.text, labelStyle, line]} numberOfLines={1}>
        {price.label}
      </Text>
      <Text style={[look.text, amountStyle, line]} numberOfLines={1}>
        {price.amount}
      </Text>
    </View>
  );
});

/**
 * Nothing here shrinks or wraps, so in a tight row the neighbours have to give way to the price.
 */
const look = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'nowrap', flexShrink: 0, alignItems: 'baseline', gap: 5 },
  text: { flexShrink: 0 },
  struck: { textDecorationLine: 'line-through' },
});
