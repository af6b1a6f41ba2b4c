import { BottomTabBarHeightContext } from '@react-navigation/bottom-tabs';
import { useContext, useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';

import { EmptyState } from '../../components/EmptyState';
import { LoadError } from '../../components/LoadError';
import { Loading } from '../../components/Loading';
import { useTicketList } from '../../components/tickets/useTicketList';
import { UnderlinedTab } from '../../components/UnderlinedTab';
import { TAB_BAR_SPACE } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { navigate, openWallet } from '../../routing/navigationRef';
import type { WalletTicket } from '../../services/tickets/ticketRecord';
import { firstText } from '../../utils/text';
import { BookingCard } from './BookingCard';
import {
  BOOKING_TABS,
  bookingsOf,
  type BookingTab,
  isInWallet,
  toReservationParams,
} from './bookingRules';

const open = (booking: WalletTicket) =>
  isInWallet(booking)
    ? openWallet('tickets')
    : navigate('ReservationDetail', toReservationParams(booking));

/** The user's booked slots and invitations. Shown in a wallet tab and by `RSVPBookings`. */
export function BookingsScreen({ focusInviteId }: { focusInviteId?: string }) {
  const { t } = useTranslation();
  const { list, tickets, refreshControl } = useTicketList();
  const [tab, setTab] = useState<BookingTab>('upcoming');
  const isUnderTabBar = useContext(BottomTabBarHeightContext) !== undefined;

  const drawInstead = () => {
    if (list.isLoading) return <Loading message={t('rsvp.loadingBookings')} />;
    if (list.isError && !list.data) {
      return <LoadError title={t('rsvp.failedToLoad')} message="" onRetry={list.refetch} />;
    }
    return (
      <EmptyState
        iconName="calendar-outline"
        title={tab === 'upcoming' ? t('rsvp.noUpcomingBookings') : t('rsvp.noPastBookings')}
        actionLabel={t('rsvp.toSchedule')}
        onAction={() => navigate('Schedule')}
        fillContainer={false}
      />
    );
  };

  return (
    <>
      <View style={look.tabs} role="tablist">
        {BOOKING_TABS.map((name) => (
          <UnderlinedTab
            key={name}
            label={t(`rsvp.${name}`)}
            selected={name === tab}
            onPress={() => setTab(name)}
            style={look.tab}
          />
        ))}
      </View>
      <FlatList
        data={bookingsOf(tickets, tab, focusInviteId)}
        keyExtractor={({ inviteId, ticketGuid }) => firstText(inviteId, ticketGuid)}
        renderItem={({ item }) => (
          <View style={look.row}>
            <BookingCard ticket={item} onPress={() => open(item)} />
          </View>
        )}
        ListEmptyComponent={drawInstead()}
        refreshControl={refreshControl}
        contentContainerStyle={[look.list, isUnderTabBar && look.aboveTabBar]}
        showsVerticalScrollIndicator={false}
        testID="bookings-list"
      />
    </>
  );
}

const look = StyleSheet.create({
  tabs: { flexDirection: 'row', marginHorizontal: 20 },
  tab: { flex: 1 },
  list: { flexGrow: 1, paddingBottom: 16 },
  aboveTabBar: { paddingBottom: TAB_BAR_SPACE },
  row: { paddingTop: 12, paddingHorizontal: 20 },
});
