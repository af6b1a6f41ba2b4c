import { useQueryClient } from '@tanstack/react-query';
import { useEffect, useLayoutEffect, useMemo, useRef, useState, type ComponentRef } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { contactSupport } from '../../components/contactSupport';
import { showAppAlert } from '../../components/dialogs/AppAlert';
import { BottomSheet } from '../../components/dialogs/BottomSheet';
import { InfoIcon } from '../../components/icons';
import { RemoteImage } from '../../components/RemoteImage';
import { CancelTransferButton } from '../../components/tickets/CancelTransferButton';
import { describeHeading, TICKET_STATES } from '../../components/tickets/ticketDescription';
import { TicketTags } from '../../components/tickets/TicketTags';
import { Touchable } from '../../components/Touchable';
import { font } from '../../config/fonts';
import { borderRadius, colors } from '../../config/theme';
import { i18n, useTranslation } from '../../i18n/i18n';
import { refreshHoldings } from '../../services/api/refreshHoldings';
import { getSeatsioConfig } from '../../services/seats/seatMapConfig';
import { listBundle } from '../../services/tickets/ticketBundles';
import { isTransferPending } from '../../services/tickets/ticketFilters';
import { ticketQr } from '../../services/tickets/ticketQueries';
import type { WalletTicket } from '../../services/tickets/ticketRecord';
import { useAuthStore } from '../../stores/AuthStore';
import { brandMarkSize } from '../../utils/brandMark';
import { canWalletTransferTicket } from '../../utils/transferRules';
import { useWalletTransfer } from '../claim/useWalletTransfer';
import { ChangeSeatModal } from '../seats/ChangeSeatModal';
import { EntryTimes } from './EntryTimes';
import { TicketQRCard } from './TicketQRCard';

/** The height of the close button's row, below which the content scrolls. */
const CLOSE_ROW = 64;

interface TicketDetailModalProps {
  visible: boolean;
  /** The first ticket of the bundle, as it was when its card was tapped. */
  ticket: WalletTicket;
  /** The current list of all the user's tickets. */
  allTickets: WalletTicket[];
  onClose: () => void;
  onCancelTransfer: (ticket: WalletTicket) => void;
}

/** The details and QR codes of a ticket and the others in its bundle. */
export function TicketDetailModal({
  visible,
  ticket: tapped,
  allTickets,
  onClose,
  onCancelTransfer,
}: TicketDetailModalProps) {
  const { t } = useTranslation();
  const insets = useSafeAreaInsets();
  const [openGuid, setOpenGuid] = useState<string>();
  const ticket = allTickets.find(({ id }) => id === tapped.id) ?? tapped;
  const bundle = useMemo(() => listBundle(ticket, allTickets), [ticket, allTickets]);
  const canTransfer = canWalletTransferTicket(ticket);
  const { user } = useAuthStore();
  const [seatMap] = useState(getSeatsioConfig);
  const [seatTicket, setSeatTicket] = useState<WalletTicket>();
  const offersSeatChange = seatMap !== null && !isTransferPending(ticket, user);

  // Prefetches the first QR code, because the user probably opens it next and the network may be
  // slow.
  const queryClient = useQueryClient();
  const next = bundle[0]?.status === 'active' ? bundle[0].ticketGuid : undefined;
  useEffect(() => {
    if (next !== undefined) void queryClient.prefetchQuery(ticketQr(next));
  }, [next, queryClient]);

  // Scrolls to an expanded card, whose QR code may be below the visible area.
  const scroller = useRef<ComponentRef<typeof ScrollView>>(null);
  const content = useRef<ComponentRef<typeof View>>(null);
  const openCard = useRef<ComponentRef<typeof View>>(null);
  const showOpenCard = () => {
    if (!content.current) return;
    openCard.current?.measureLayout(content.current, (_x, y) =>
      scroller.current?.scrollTo({ y, animated: true }),
    );
  };
  useLayoutEffect(showOpenCard, [openGuid]);

  const transfer = useWalletTransfer(ticket, onClose);
  if (transfer.form) return transfer.form;
  if (seatMap && seatTicket) {
    return (
      <ChangeSeatModal
        visible={visible}
        ticket={seatTicket}
        config={seatMap}
        onClose={() => setSeatTicket(undefined)}
        onSeatChanged={() => void refreshHoldings('tickets')}
      />
    );
  }

  return (
    <BottomSheet
      visible={visible}
      label={ticket.eventTitle}
      onClose={onClose}
      closeButton
      style={look.sheet}
      testID="ticket-detail"
    >
      <ScrollView ref={scroller} onLayout={showOpenCard} showsVerticalScrollIndicator={false}>
        <View ref={content} style={[look.content, { paddingBottom: insets.bottom + 32 }]}>
          <TicketHeading ticket={ticket} onCancelTransfer={onCancelTransfer} />
          <EntryTimes ticket={ticket} bundle={bundle} />
          {canTransfer && (
            <Touchable style={look.transfer} onPress={transfer.open}>
              <Text style={look.transferLabel}>{t('wallet.transferTicketTitle')}</Text>
            </Touchable>
          )}
          {bundle.map((one) => {
            const isOpen = one.ticketGuid === openGuid;
            return (
              <View key={one.ticketGuid} ref={isOpen ? openCard : undefined}>
                <TicketQRCard
                  ticket={one}
                  expanded={isOpen}
                  onToggleExpand={() => setOpenGuid(isOpen ? undefined : one.ticketGuid)}
                  onChangeSeat={offersSeatChange ? setSeatTicket : undefined}
                />
              </View>
            );
          })}
          {canTransfer && (
            <Touchable
              style={look.support}
              onPress={() => void contactSupport('[TicketDetailModal]')}
            >
              <Text style={look.supportLabel}>{t('profile.contactSupport')}</Text>
            </Touchable>
          )}
        </View>
      </ScrollView>
    </BottomSheet>
  );
}

const STATES = {
  active: TICKET_STATES.active,
  used: { label: 'wallet.used', color: colors.text.secondary },
  expired: { label: 'wallet.expired', color: colors.text.secondary },
} as const;

interface TicketHeadingProps {
  ticket: WalletTicket;
  onCancelTransfer: (ticket: WalletTicket) => void;
}

function TicketHeading({ ticket, onCancelTransfer }: TicketHeadingProps) {
  const { t } = useTranslation();
  const { user } = useAuthStore();
  const isPending = isTransferPending(ticket, user);
  const brandMarkUrl = ticket.brandMarkUrl ?? '';
  const place = ticket.eventLocation.trim();

  const state = isPending ? TICKET_STATES.pending : STATES[ticket.status];

  return (
    <View style={look.heading}>
      <TicketTags tags={ticket.tags} />
      {brandMarkUrl !== '' && (
        <RemoteImage uri={brandMarkUrl} style={brandMarkSize(brandMarkUrl)} contentFit="contain" />
      )}
      <Text style={look.title} role="heading">
        {ticket.eventTitle}
      </Text>
      <Text style={look.date}>{describeHeading(ticket)}</Text>
      {place !== '' && <Text style={look.place}>{place}</Text>}
      <Text style={[look.state, { color: state.color }]}>{t(state.label)}</Text>
      {isPending && <CancelTransferButton onPress={() => onCancelTransfer(ticket)} />}
      {ticket.is_b2b && (
        <Touchable style={look.flex} onPress={explainFlexTicket}>
          <Text style={look.star}>★</Text>
          <Text style={look.flexLabel}>{t('wallet.flexTransferTicket')}</Text>
          <InfoIcon color={colors.text.primary} />
        </Touchable>
      )}
    </View>
  );
}

const explainFlexTicket = () =>
  showAppAlert(
    i18n.t('wallet.flexTransferTicketAlertTitle'),
    i18n.t('wallet.flexTransferTicketAlertBody'),
  );

const look = StyleSheet.create({
  sheet: { height: '90%', paddingTop: CLOSE_ROW },
  content: { gap: 16, paddingHorizontal: 16 },

  heading: { alignItems: 'flex-start', gap: 6 },
  title: {
    ...font('semibold', 22, 28),
    color: colors.text.inverse,
  },
  date: { ...font('display', 30, 34), color: colors.text.primary },
  place: { ...font('regular', 14, 20), color: colors.text.tertiary },
  state: { ...font('semibold', 14, 20), textTransform: 'uppercase' },
  flex: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 8 },
  star: { fontSize: 16, color: colors.text.star },
  flexLabel: { ...font('medium', 14), color: colors.text.primary },

  transfer: {
    alignSelf: 'flex-end',
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: 20,
    borderWidth: 1,
    borderColor: colors.text.primary,
    borderRadius: borderRadius.full,
  },
  transferLabel: { ...font('semibold', 14), color: colors.text.primary },
  support: { minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  supportLabel: { ...font('regular', 14), color: colors.text.tertiary },
});
