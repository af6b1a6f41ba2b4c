import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Icon } from '../../components/icons';
import { QrGlyphIcon } from '../../components/qr/QrGlyphIcon';
import { RemoteImage } from '../../components/RemoteImage';
import { describeQrHeader } from '../../components/tickets/ticketDescription';
import { Touchable } from '../../components/Touchable';
import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import { isLightColor } from '../../services/commerce/commerce';
import type { WalletTicket } from '../../services/tickets/ticketRecord';
import { SeatChangeLine } from './SeatChangeLine';
import { TicketCode } from './TicketCode';

interface TicketQRCardProps {
  ticket: WalletTicket;
  /** Without it, the card manages its own state. */
  expanded?: boolean;
  onToggleExpand?: () => void;
  onChangeSeat?: (ticket: WalletTicket) => void;
}

/** A ticket's card, which expands to show its QR code. The code renews itself while visible. */
export function TicketQRCard({
  ticket,
  expanded,
  onToggleExpand,
  onChangeSeat,
}: TicketQRCardProps) {
  const [ownOpen, setOwnOpen] = useState(false);
  const isOpen = expanded ?? ownOpen;

  const headerColor = ticket.primaryColor;
  const textColor = isLightColor(headerColor) ? colors.text.dark : colors.text.primary;
  const bundleIconUrl = ticket.isBundle ? (ticket.bundleIconUrl ?? '') : '';
  const instruction = ticket.isBundle ? (ticket.qrInstructionText ?? '') : '';
  const text = instruction === '' ? ticket.description : instruction;

  return (
    <View>
      <View style={[look.card, { borderColor: ticket.secondaryColor }]}>
        <Touchable
          style={[look.header, { backgroundColor: headerColor }]}
          onPress={onToggleExpand ?? (() => setOwnOpen(!ownOpen))}
          aria-expanded={isOpen}
          testID="ticket-qr-header"
        >
          {bundleIconUrl === '' ? (
            <QrGlyphIcon color={textColor} />
          ) : (
            <RemoteImage uri={bundleIconUrl} style={look.bundleIcon} contentFit="contain" />
          )}
          <Text style={[look.title, { color: textColor }]} numberOfLines={1}>
            {describeQrHeader(ticket)}
          </Text>
          <Icon name={isOpen ? 'chevron-up' : 'chevron-down'} size={22} color={textColor} />
        </Touchable>
        {isOpen && (
          <View style={[look.body, { backgroundColor: headerColor }]}>
            {text !== '' && <Text style={[look.text, { color: textColor }]}>{text}</Text>}
            <TicketCode ticket={ticket} textColor={textColor} />
          </View>
        )}
      </View>
      {isOpen && onChangeSeat && <SeatChangeLine ticket={ticket} onChangeSeat={onChangeSeat} />}
    </View>
  );
}

const look = StyleSheet.create({
  card: {
    borderWidth: 1,
    borderRadius: 16,
    overflow: 'hidden',
    backgroundColor: colors.background.card,
  },
  header: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingVertical: 12,
    paddingHorizontal: 16,
  },
  bundleIcon: { width: 24, height: 24 },
  title: {
    flex: 1,
    ...font('semibold', 16, 22),
  },
  body: { alignItems: 'center', gap: 12, paddingTop: 4, paddingBottom: 16 },
  text: {
    paddingHorizontal: 16,
    ...font('regular', 14, 20),
    textAlign: 'center',
  },
});
