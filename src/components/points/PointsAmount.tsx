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
  /** A text is shown as it is. */
  amount: number | string;
  iconSize?: number;
  /** Before the figure and in its style: a sign. */
  prefix?: string;
  textStyle?: StyleProp<TextStyle>;
  style?: StyleProp<ViewStyle>;
  gap?: number;
  /** The least height; without it, the line height of the figure. */
  rowHeight?: number;
}

/** A style that was made for a text of its own would move or stretch the figure with these. */
const LAYOUT_KEYS =
  'width maxWidth minWidth alignSelf textAlign flex flexGrow flexShrink flexBasis'.split(' ');

/** An amount of points: the figure, and the token after it. */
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
  // Not `height`: Android cuts a text off at the edge of a lower box, and larger text has higher lines.
  const cell = [look.cell, { minHeight: rowHeight ?? lineHeight }];
  const write = (text: string) => (
    <View style={cell}>
      <Text style={[type, look.figure, { lineHeight }]}>{text}</Text>
    </View>
  );

  return (
    <View style={[look.row, { gap }, style]}>
      {prefix !== '' && write(prefix)}
      {write(typeof amount === 'number' ? formatMoneyAmount(amount) : amount)}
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
