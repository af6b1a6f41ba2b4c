import { StyleSheet, Text, View } from 'react-native';

import { Dialog, DialogButton } from '../../components/dialogs/Dialog';
import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import type { TransferFeeQuote } from '../../services/claim/claimRecords';
import { formatHandlingFeePercent } from '../../utils/transferRules';
import { Paragraph } from './ClaimPanel';
import { feeText } from './claimRules';

interface PaymentSummaryModalProps {
  quote: TransferFeeQuote;
  /** The payment is running. The back key still closes the dialog. */
  loading: boolean;
  onPayNow: () => void;
  onCancel: () => void;
}

/** The price summary of the handling fee, before it is paid. */
export function PaymentSummaryModal({
  quote,
  loading,
  onPayNow,
  onCancel,
}: PaymentSummaryModalProps) {
  const fee = feeText(quote);
  return (
    <Dialog
      visible
      title="Total Summary"
      onRequestClose={onCancel}
      buttons={
        <>
          <DialogButton title="Pay Now" onPress={onPayNow} busy={loading} />
          <DialogButton title="Cancel" onPress={onCancel} disabled={loading} outlined />
        </>
      }
    >
      <View style={look.content}>
        <View style={look.row}>
          <Text style={look.item}>
            {`Handling Fee ${formatHandlingFeePercent(quote) ?? ''}`.trim()}
          </Text>
          <Text style={look.item}>{fee}</Text>
        </View>
        <View style={[look.row, look.sum]}>
          <Text style={look.totalLabel}>Total</Text>
          <Text style={look.total}>{fee}</Text>
        </View>
        <Paragraph
          text={`A <b>${fee}</b> handling fee applies to cover processing costs for this transfer`}
        />
      </View>
    </Dialog>
  );
}

const look = StyleSheet.create({
  content: { gap: 14, paddingTop: 12, paddingHorizontal: 5 },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  sum: { paddingTop: 14, borderTopWidth: 1, borderTopColor: colors.border.light },
  item: { ...font('regular', 15, 22), color: colors.text.dark },
  totalLabel: { ...font('semibold', 16, 22), color: colors.text.dark },
  total: { ...font('semibold', 24, 30), color: colors.text.dark },
});
