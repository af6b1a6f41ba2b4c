import { memo } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';

import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import type { CardTicket } from '../../services/tickets/ticketBundles';
import { isTransferPending } from '../../services/tickets/ticketFilters';
import type { WalletTicket } from '../../services/tickets/ticketRecord';
import { getSeatDisplay, seatLineColor } from '../../services/tickets/ticketSeat';
import { useAuthStore } from '../../stores/AuthStore';
import { brandMarkSize } from '../../utils/brandMark';
import { QrGlyphIcon } from '../qr/QrGlyphIcon';
import { RemoteImage } from '../RemoteImage';
import { Touchable } from '../Touchable';
import { CancelTransferButton } from './CancelTransferButton';
import { describeCard, TICKET_STATES } from './ticketDescription';
import { TicketTags } from './TicketTags';

const USED = { label: 'wallet.ticketStatusUsed', color: '#D5D83C' } as const;

interface TicketItemProps {
  /** Without counts, it is shown as a single ticket and not as a bundle. */
  ticket: WalletTicket & Partial<Pick<CardTicket, 'bundleCount' | 'scannableCount'>>;
  onPress: (ticket: WalletTicket) => void;
  onCancelTransfer?: (ticket: WalletTicket) => void;
  /** Highlights the ticket, in a list to choose from. */
  selected?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** The list item of a ticket, in the shape of a ticket stub. */
export const TicketItem = memo(function TicketItem({
  ticket,
  onPress,
  onCancelTransfer,
  selected,
  style,
}: TicketItemProps) {
  const { t } = useTranslation();
  const { user } = useAuthStore();

  const { mainLine, placeLine } = describeCard(ticket);
  const seat = getSeatDisplay(ticket);
  const brandMarkUrl = ticket.brandMarkUrl ?? '';
  const isPending = isTransferPending(ticket, user);
  const total = Math.max(ticket.bundleCount ?? 1, 1);
  const scannable = ticket.scannableCount ?? (ticket.status === 'active' ? 1 : 0);
  const isUsed = scannable === 0;

  const state = isUsed ? USED : TICKET_STATES[isPending ? 'pending' : 'active'];

  return (
    <View style={[style, isUsed && look.used]}>
      <Touchable
        style={[look.card, isPending && look.withButton]}
        pressedOpacity={0.85}
        onPress={() => onPress(ticket)}
        role={selected === undefined ? 'button' : 'radio'}
        aria-checked={selected}
        testID="ticket-item"
      >
        <ScallopedBackground selected={selected} />
        <View style={look.strip}>
          <Text style={look.label}>
            {ticket.is_b2b && <Text style={look.star}>★ </Text>}
            {t(ticket.is_b2b ? 'wallet.flexTransferTicket' : 'wallet.ticketLabel')}
          </Text>
          <TicketTags tags={ticket.tags} style={look.tags} />
        </View>
        {brandMarkUrl !== '' && (
          <RemoteImage
            uri={brandMarkUrl}
            style={[look.brandMark, brandMarkSize(brandMarkUrl)]}
            contentFit="contain"
          />
        )}
        <Text style={look.title} numberOfLines={1}>
          {ticket.eventTitle}
        </Text>
        <Text style={look.main} numberOfLines={2}>
          {mainLine}
        </Text>
        {seat?.kind === 'seated' && (
          <Text
            style={[look.main, { color: seatLineColor(ticket.primaryColor, colors.text.primary) }]}
            numberOfLines={1}
          >
            {seat.label}
          </Text>
        )}
        {seat?.kind === 'pending' && (
          <Text style={look.place} numberOfLines={1}>
            {t('wallet.seatPending')}
          </Text>
        )}
        {placeLine !== '' && (
          <Text style={look.place} numberOfLines={1}>
            {placeLine}
          </Text>
        )}
        <View style={look.foot}>
          <Text style={[look.state, { color: state.color }]}>{t(state.label)}</Text>
          <View style={look.counts}>
            <View style={look.count}>
              <Text style={look.countFigures}>
                {scannable}/{total}
              </Text>
              <QrGlyphIcon width={20} height={20} />
            </View>
            <Text style={look.countWords}>
              {t('wallet.ticketsScannableCount', { scannable, total })}
            </Text>
          </View>
        </View>
      </Touchable>
      {isPending && (
        <CancelTransferButton style={look.cancel} onPress={() => onCancelTransfer?.(ticket)} />
      )}
    </View>
  );
});

const NOTCH = 22;

/** A dark card with a round notch in the middle of its bottom edge. */
const ScallopedBackground = ({ selected = false }: { selected?: boolean }) => (
  <View style={[look.stub, selected && look.selected]} aria-hidden>
    <View style={[look.notch, selected && look.selected]} />
  </View>
);

const OUTLINE = '#4A4647';

const look = StyleSheet.create({
  stub: {
    ...StyleSheet.absoluteFill,
    borderWidth: 1,
    borderColor: OUTLINE,
    borderRadius: 16,
    backgroundColor: colors.background.secondary,
    boxShadow: '0 0 0 1px rgba(255, 255, 255, 0.06)',
  },
  // In the screen's background colour, covering a part of the card's edge.
  notch: {
    position: 'absolute',
    bottom: -1,
    left: '50%',
    width: 2 * NOTCH,
    height: NOTCH,
    marginLeft: -NOTCH,
    borderWidth: 1,
    borderBottomWidth: 0,
    borderColor: OUTLINE,
    borderTopLeftRadius: NOTCH,
    borderTopRightRadius: NOTCH,
    backgroundColor: colors.background.primary,
  },
  selected: { borderColor: colors.border.focused },
  used: { opacity: 0.4 },
  card: { minHeight: 179, paddingVertical: 14, paddingHorizontal: 16 },
  withButton: { paddingBottom: 56 },
  strip: { flexDirection: 'row', alignItems: 'flex-start', gap: 8, marginBottom: 6 },
  label: {
    paddingTop: 4,
    ...font('medium', 10, 14),
    letterSpacing: 0.7,
    color: colors.text.tertiary,
  },
  star: { color: colors.text.star },
  tags: { flex: 1, justifyContent: 'flex-end' },
  brandMark: { marginBottom: 6 },
  title: { ...font('semibold', 18, 24), color: colors.text.inverse },
  main: { ...font('medium', 13, 18), color: colors.text.primary },
  place: { ...font('regular', 12, 17), color: colors.text.tertiary },
  foot: {
    flexGrow: 1,
    flexDirection: 'row',
    alignItems: 'flex-end',
    justifyContent: 'space-between',
    marginTop: 8,
  },
  state: {
    maxWidth: '42%',
    ...font('semibold', 13, 18),
    textTransform: 'uppercase',
  },
  // The widths keep both sides clear of the notch between them.
  counts: { maxWidth: '42%', alignItems: 'flex-end' },
  count: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  countFigures: { ...font('semibold', 18, 22), color: colors.text.inverse },
  countWords: {
    ...font('display', 12, 15),
    color: colors.text.tertiary,
    textAlign: 'right',
    textTransform: 'uppercase',
  },
  cancel: { position: 'absolute', left: 16, bottom: 14 },
});
