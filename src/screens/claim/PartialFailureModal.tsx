import { StyleSheet, Text, View } from 'react-native';

import { Dialog, DialogButton } from '../../components/dialogs/Dialog';
import { Icon } from '../../components/icons';
import { font } from '../../config/fonts';
import { colors } from '../../config/theme';

interface PartialFailureModalProps {
  failedItems: unknown[];
  onDismiss: () => void;
}

/** Shown when the tickets were claimed, but some of their bonus items couldn't be issued. */
export const PartialFailureModal = ({ failedItems, onDismiss }: PartialFailureModalProps) => (
  <Dialog
    visible
    icon={<Icon name="alert-circle" size={56} color="#F57C00" />}
    title="Ticket Claimed with Notice"
    onRequestClose={onDismiss}
    buttons={<DialogButton title="I Understand" onPress={onDismiss} />}
  >
    <Text style={look.success}>Your main ticket has been successfully claimed!</Text>
    <View style={look.box}>
      <Text style={look.words}>
        However, the following bonus items could not be issued due to limited availability:
      </Text>
      <Text style={look.missed}>
        {`• ${failedItems.length} bonus item(s) missed (e.g. SubTickets/Vouchers)`}
      </Text>
    </View>
    <Text style={look.footnote}>Please contact support if you believe this is an error.</Text>
  </Dialog>
);

const look = StyleSheet.create({
  success: { ...font('medium', 15, 22), color: '#1B7F3B', textAlign: 'center' },
  box: { gap: 8, marginVertical: 14, padding: 14, borderRadius: 12, backgroundColor: '#FFF6EB' },
  words: { ...font('regular', 14, 20), color: colors.text.dark },
  missed: { ...font('semibold', 14, 20), color: '#B45300' },
  footnote: { ...font('regular', 12, 17), color: colors.text.muted, textAlign: 'center' },
});
