import { memo, useState } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';

import { QrGlyphIcon } from '../../components/QrGlyphIcon';
import { Touchable } from '../../components/Touchable';
import { FONT_FAMILIES } from '../../config/fonts';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import type { WalletTicket } from '../../services/tickets/ticketRecord';
import { getSeatDisplay, seatLineColor } from '../../services/tickets/ticketSeat';
import { useAuthStore } from '../../stores/AuthStore';
import { brandMarkSize } from '../../utils/brandMark';
import { CancelTransferButton } from './CancelTransferButton';
import type { CardTicket } from './ticketBundles';
import { describeCard, isTransferPending } from './ticketDescription';
import { TicketTags } from './TicketTags';

const HEIGHT = 179;

interface TicketItemProps {
  /** Without counts it stands for itself alone. */
  ticket: WalletTicket & Partial<Pick<CardTicket, 'bundleCount' | 'scannableCount'>>;
  onPress: (ticket: WalletTicket) => void;
  onCancelTransfer?: (ticket: WalletTicket) => void;
  /** Marks the chosen one where a ticket is to be picked. */
  selected?: boolean;
}

/** A ticket in a list, in the shape of a ticket stub. */
export const TicketItem = memo(function TicketItem({
  ticket,
  onPress,
  onCancelTransfer,
  selected = false,
}: TicketItemProps) {
  const { t } = useTranslation();
  const { user } = useAuthStore();
  const [size, setSize] = useState({ width: 350, height: HEIGHT });

  const { mainLine, placeLine } = describeCard(ticket);
  const seat = getSeatDisplay(ticket);
  const brandMarkUrl = ticket.brandMarkUrl ?? '';
  const isPending = isTransferPending(ticket, user);
  const total = Math.max(ticket.bundleCount ?? 1, 1);
  const scannable = ticket.scannableCount ?? (ticket.status === 'active' ? 1 : 0);
  const isUsed = scannable === 0;

  let state = { label: t('wallet.ticketStatusActive'), color: '#5DFF9E' };
  if (isPending) state = { label: t('wallet.ticketStatusPendingTransfer'), color: '#FFB800' };
  if (isUsed) state = { label: t('wallet.ticketStatusUsed'), color: '#D5D83C' };

  return (
    <View style={isUsed && look.used}>
      <Touchable
        style={[
          look.card,
          !isPending && !seat && brandMarkUrl === '' && look.fixed,
          isPending && look.withButton,
        ]}
        pressedOpacity={0.85}
        onPress={() => onPress(ticket)}
        onLayout={({ nativeEvent: { layout } }) => {
          if (layout.width !== size.width || layout.height !== size.height) setSize(layout);
        }}
        testID="ticket-item"
      >
        <ScallopedBackground {...size} selected={selected} />
        <View style={look.strip}>
          <Text style={look.label}>
            {ticket.is_b2b && <Text style={look.star}>★ </Text>}
            {ticket.is_b2b ? t('wallet.flexTransferTicket') : t('wallet.ticketLabel')}
          </Text>
          <TicketTags tags={ticket.tags} style={look.tags} />
        </View>
        {brandMarkUrl !== '' && (
          <Image
            source={{ uri: brandMarkUrl }}
            style={[look.brandMark, brandMarkSize(brandMarkUrl)]}
            resizeMode="contain"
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
          <Text style={[look.state, { color: state.color }]}>{state.label}</Text>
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

interface ScallopedBackgroundProps {
  width: number;
  height: number;
  selected?: boolean;
}

const CORNER = 16;
const NOTCH = 22;

/** A ticket stub: a dark card with a round bite in the middle of its bottom edge. */
export const ScallopedBackground = memo(function ScallopedBackground({
  width,
  height,
  selected = false,
}: ScallopedBackgroundProps) {
  // The outline is as wide as its glow, and stays inside the card.
  const [left, top, right, bottom] = [2, 2, width - 2, height - 2];
  const round = (x: number, y: number) => `a${CORNER} ${CORNER} 0 0 1 ${x} ${y}`;
  const outline = [
    `M${left + CORNER} ${top}H${right - CORNER}${round(CORNER, CORNER)}`,
    `V${bottom - CORNER}${round(-CORNER, CORNER)}`,
    `H${width / 2 + NOTCH}a${NOTCH} ${NOTCH} 0 0 0 ${-2 * NOTCH} 0`,
    `H${left + CORNER}${round(-CORNER, -CORNER)}V${top + CORNER}${round(CORNER, -CORNER)}Z`,
  ].join('');
  return (
    <View style={StyleSheet.absoluteFill}>
      <Svg width={width} height={height} aria-hidden>
        <Path d={outline} stroke="#FFFFFF" strokeOpacity={0.08} strokeWidth={4} />
        <Path
          d={outline}
          fill={colors.background.secondary}
          stroke={selected ? '#FFFFFF' : '#4A4647'}
          strokeWidth={selected ? 2 : 1}
        />
      </Svg>
    </View>
  );
});

const { instrumentSans, tungsten } = FONT_FAMILIES;

const look = StyleSheet.create({
  used: { opacity: 0.4 },
  card: { minHeight: HEIGHT, paddingVertical: 14, paddingHorizontal: 16 },
  fixed: { height: HEIGHT },
  withButton: { paddingBottom: 56 },
  strip: { flexDirection: 'row', alignItems: 'flex-start', gap: 8, marginBottom: 6 },
  label: {
    paddingTop: 4,
    fontFamily: instrumentSans.medium,
    fontSize: 10,
    lineHeight: 14,
    letterSpacing: 0.7,
    color: colors.text.tertiary,
  },
  star: { color: '#FFD700' },
  tags: { flex: 1, justifyContent: 'flex-end' },
  brandMark: { marginBottom: 6 },
  title: {
    fontFamily: instrumentSans.semibold,
    fontSize: 18,
    lineHeight: 24,
    color: colors.text.inverse,
  },
  main: {
    fontFamily: instrumentSans.medium,
    fontSize: 13,
    lineHeight: 18,
    color: colors.text.primary,
  },
  place: {
    fontFamily: instrumentSans.regular,
    fontSize: 12,
    lineHeight: 17,
    color: colors.text.tertiary,
  },
  foot: {
    flexGrow: 1,
    flexDirection: 'row',
    alignItems: 'flex-end',
    justifyContent: 'space-between',
    // Clear of the notch between the two.
    gap: 2 * NOTCH,
    marginTop: 8,
  },
  state: {
    fontFamily: instrumentSans.semibold,
    fontSize: 13,
    lineHeight: 18,
    textTransform: 'uppercase',
  },
  counts: { flexShrink: 1, alignItems: 'flex-end' },
  count: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  countFigures: {
    fontFamily: instrumentSans.semibold,
    fontSize: 18,
    lineHeight: 22,
    color: colors.text.inverse,
  },
  countWords: {
    fontFamily: tungsten.medium,
    fontSize: 12,
    lineHeight: 15,
    letterSpacing: 0.2,
    color: colors.text.tertiary,
    textAlign: 'right',
    textTransform: 'uppercase',
  },
  cancel: { position: 'absolute', left: 16, bottom: 14 },
});
