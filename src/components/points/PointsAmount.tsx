import { memo } from 'react';
import {
  StyleSheet,
  Text,
  View,
  type StyleProp,
  type TextStyle,
  type ViewStyle,
} from 'react-native';

import { formatMoneyAmount } from '../../utils/money';
import { TavoIcon } from './TavoIcon';

interface PointsAmountProps {
  /** A number is formatted, a string is shown unchanged. */
  amount: number | string;
  iconSize?: number;
  /** Shown before the amount and in its style, for example a plus sign. */
  prefix?: string;
  textStyle?: StyleProp<TextStyle>;
  style?: StyleProp<ViewStyle>;
  gap?: number;
  /** The minimum height. By default it is the text's line height. */
  rowHeight?: number;
}

/** Removed from `textStyle`, because they would move or stretch the text inside its row. */
const LAYOUT_KEYS =
  'width maxWidth minWidth alignSelf textAlign flex flexGrow flexShrink flexBasis'.split(' ');

/** An amount of points, followed by the points icon. */
export const PointsAmount = memo(function PointsAmount({
  amount,
  iconSize = 20,
  prefix = '',
  textStyle,
  style,
  gap = 4,
  rowHeight,
}: PointsAmountProps) {
  const type: TextStyle = Object.fromEntries(
    Object.entries(StyleSheet.flatten(textStyle) ?? {}).filter(
      ([key]) => !LAYOUT_KEYS.includes(key),
    ),
  );
  const baseSize = type.fontSize ?? iconSize;
  const lineHeight = Math.max(type.lineHeight ?? baseSize, baseSize);
  // `minHeight`, not `height`: Android clips text in a box lower than its line, and large system
  // text has taller lines.
  const cell = [look.cell, { minHeight: rowHeight ?? lineHeight }];
  const renderText = (text: string) => (
    <View style={cell}>
      <Text style={[type, look.figure, { lineHeight }]}>{text}</Text>
    </View>
  );

  return (
    <View style={[look.row, { gap }, style]}>
      {prefix !== '' && renderText(prefix)}
      {renderText(typeof amount === 'number' ? formatMoneyAmount(amount) : amount)}
      <View style={cell}>
        <TavoIcon size={iconSize} />
      </View>
    </View>
  );
});

const look = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', flexShrink: 1 },
  cell: { justifyContent: 'center', overflow: 'visible' },
  figure: { includeFontPadding: false, textAlignVertical: 'center' },
});
