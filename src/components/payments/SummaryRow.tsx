/*
 * Shows a label and, at the other end of the row, a price. The label takes all the free width,
 * which pushes the price to the right edge. The row is one accessibility element, so a screen
 * reader reads the label and the price together.
 */
import { StyleSheet, Text, View } from 'react-native';

import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import { FormattedPrice } from '../commerce/FormattedPrice';

interface SummaryRowProps {
  label: string;
  currency: string;
  /** Null shows the label only. */
  amount: number | null;
  /** Shows the amount with a minus sign. */
  isDeducted?: boolean;
  isTotal?: boolean;
  testID?: string;
}

/** One line of the price summary above a pay button. */
export function SummaryRow({
  label,
  currency,
  amount,
  isDeducted = false,
  isTotal = false,
  testID,
}: SummaryRowProps) {
  // The total uses the inverse text colour, so it needs a different background from the other
  // lines.
  const text = isTotal ? look.total : look.part;
  return (
    <View style={look.row} accessible testID={testID}>
      <Text style={[text, look.label]}>{label}</Text>
      {isDeducted && <Text style={text}>−</Text>}
      {amount !== null && (
        <FormattedPrice currency={currency} amount={amount} labelStyle={text} amountStyle={text} />
      )}
    </View>
  );
}

const look = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'baseline', gap: 4 },
  label: { flex: 1 },
  part: { ...font('regular', 14, 20), color: colors.text.primary },
  total: { ...font('semibold', 18, 26), color: colors.text.inverse },
});
