import { StyleSheet, Text, View } from 'react-native';

import { Icon } from '../../components/icons';
import { QrGlyphIcon } from '../../components/qr/QrGlyphIcon';
import { Thumbnail } from '../../components/Thumbnail';
import { Touchable } from '../../components/Touchable';
import { ENV } from '../../config/env';
import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import type { WalletTicket } from '../../services/tickets/ticketRecord';
import { firstText } from '../../utils/text';
import { isInWallet } from './bookingRules';

const BADGES = {
  complete: {
    label: 'rsvp.completeBadge',
    look: { backgroundColor: '#BDF0B5', color: '#085C00' },
  },
  unpaid: {
    label: 'rsvp.unpaidBadge',
    look: { backgroundColor: colors.chip.waiting.background, color: colors.chip.waiting.text },
  },
} as const;

export function BookingCard({ ticket, onPress }: { ticket: WalletTicket; onPress: () => void }) {
  const { t } = useTranslation();
  const isComplete = isInWallet(ticket);
  const badge = ticket.paymentDue ? BADGES.unpaid : isComplete ? BADGES.complete : undefined;
  const date = ticket.showDateOnTicket ? firstText(ticket.displayDate, ticket.eventDate) : '';

  return (
    <Touchable style={look.card} onPress={onPress} testID="booking-card">
      <View style={look.body}>
        <Thumbnail uri={firstText(ticket.eventImage, ENV.BOOKING_PLACEHOLDER_URL)} size={80} />
        <View style={look.words}>
          <View style={look.row}>
            <Text style={look.title} numberOfLines={1}>
              {firstText(ticket.eventTitle, 'Event')}
            </Text>
            {badge && <Text style={[look.badge, badge.look]}>{t(badge.label)}</Text>}
          </View>
          <Line text={ticket.displayTime} />
          <Line text={date} />
          <View style={look.row}>
            <Line text={ticket.eventLocation} />
            {!badge && (
              <View style={look.mark}>
                <Text style={look.count}>1</Text>
                <QrGlyphIcon width={16} height={16} />
              </View>
            )}
          </View>
        </View>
      </View>
      {isComplete && <WalletStrip count={ticket.bookingTicketCount} />}
    </Touchable>
  );
}

const Line = ({ text }: { text: string }) =>
  text !== '' && (
    <Text style={look.line} numberOfLines={1}>
      {text}
    </Text>
  );

function WalletStrip({ count }: { count: number | null }) {
  const { t } = useTranslation();
  const words = () => {
    if (count === null) return t('rsvp.findTicketsInWallet');
    return count === 1 ? t('rsvp.oneTicketInWallet') : t('rsvp.ticketsInWallet', { count });
  };
  return (
    // Not a button itself, because it is inside the card's button.
    <View style={look.strip}>
      <Icon name="wallet-outline" size={18} color={colors.text.inverse} />
      <Text style={look.stripText} numberOfLines={1}>
        {words()}
      </Text>
      <Icon name="chevron-forward" size={16} color={colors.text.inverse} />
    </View>
  );
}

const look = StyleSheet.create({
  card: {
    overflow: 'hidden',
    borderWidth: 1,
    borderColor: colors.text.medium,
    borderRadius: 16,
    backgroundColor: colors.background.secondary,
  },
  body: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 12 },
  words: { flex: 1, gap: 1 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { ...font('semibold', 16, 22), flex: 1, color: colors.text.inverse },
  line: { ...font('regular', 13, 18), flexShrink: 1, color: colors.gray[400] },
  badge: {
    ...font('semibold', 10, 14),
    overflow: 'hidden',
    paddingHorizontal: 8,
    paddingVertical: 3,
    borderRadius: 10,
    textTransform: 'uppercase',
  },
  mark: { flexDirection: 'row', alignItems: 'center', gap: 4, marginLeft: 'auto' },
  count: { ...font('semibold', 14, 18), color: colors.text.inverse },
  strip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    padding: 12,
    backgroundColor: colors.background.inset,
  },
  stripText: {
    ...font('medium', 13, 18),
    flex: 1,
    color: colors.text.inverse,
    textDecorationLine: 'underline',
  },
});
