import { StyleSheet, Text, View } from 'react-native';

import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import type { WalletTicket } from '../../services/tickets/ticketRecord';
import { getSeatDisplay } from '../../services/tickets/ticketSeat';

/** Shows the seat or the queue number above the QR code, for the staff. */
export function TicketStrip({ ticket }: { ticket: WalletTicket }) {
  const { t } = useTranslation();
  const seat = getSeatDisplay(ticket);
  if (seat) {
    return (
      <View style={[look.strip, look.apart]}>
        <Text style={look.name}>{t('wallet.seat')}</Text>
        <Text style={[look.value, look.seat]}>
          {seat.kind === 'seated' ? seat.compact : t('wallet.seatPendingShort')}
        </Text>
      </View>
    );
  }
  if (ticket.isBundle || ticket.hideQueueNumber) return null;
  return (
    <View style={look.strip}>
      <Text style={look.name}>Queue No.</Text>
      <Text style={look.value}>{ticket.queueNumber ?? 'N/A'}</Text>
    </View>
  );
}

const look = StyleSheet.create({
  strip: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
    paddingVertical: 6,
    paddingHorizontal: 12,
    borderRadius: 12,
    backgroundColor: colors.queue.background,
  },
  apart: { justifyContent: 'space-between' },
  name: { ...font('semibold', 13, 18), color: colors.queue.text, textTransform: 'uppercase' },
  value: { ...font('semibold', 22, 28), color: colors.queue.text },
  seat: {
    flexShrink: 1,
    fontSize: 17,
    lineHeight: 24,
    textAlign: 'right',
    textTransform: 'uppercase',
  },
});
