/*
 * Shows the wallet's tickets as a scrolling list of cards and opens the details of a pressed card
 * over it. The hook supplies the query, the tickets and the pull-to-refresh control; the tickets
 * are grouped into cards, and the one piece of local state, the selected card, decides whether the
 * details are open. Loading, a failure without data and an empty wallet each return early with a
 * view of their own. Cancelling a transfer goes through the same function from the list and from
 * the details.
 */
import { useMemo, useState } from 'react';
import { FlatList, ScrollView, StyleSheet, Text, View } from 'react-native';

import { EmptyState } from '../../components/EmptyState';
import { LoadError } from '../../components/LoadError';
import { Loading } from '../../components/Loading';
import { TicketItem } from '../../components/tickets/TicketItem';
import { useTicketList } from '../../components/tickets/useTicketList';
import { font, FONT_FAMILIES } from '../../config/fonts';
import { colors, TAB_BAR_SPACE } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { longList } from '../../platform/longList';
import { navigateToBuyTickets } from '../../routing/navigateToBuyTickets';
import { navigate } from '../../routing/navigationRef';
import { listCards } from '../../services/tickets/ticketBundles';
import type { WalletTicket } from '../../services/tickets/ticketRecord';
import { TicketDetailModal } from './TicketDetailModal';

/**
 * Needs nothing from the component, so it stands outside and is the same function for the list's
 * items on every render.
 */
function cancelTransfer(ticket: WalletTicket) {
  navigate('TicketClaim', { mode: 'cancel-transfer', ticketGuid: ticket.ticketGuid, ticket });
}

/** The wallet's tickets tab: a card for each ticket or bundle, and the details of the open one. */
export function TicketsScreen() {
  const { t } = useTranslation();
  const { list, tickets, refreshControl } = useTicketList();
  // Rebuilt only when the tickets array is another one; opening or closing the details renders
  // this component again without grouping the tickets anew.
  const cards = useMemo(() => listCards(tickets), [tickets]);
  // Holds the pressed card itself, not its id. After a refresh the open details keep that object,
  // while `allTickets` is already the new list.
  const [selected, setSelected] = useState<WalletTicket>();

  if (list.isLoading) return <Loading />;
  // An error counts only while there is no data. If a refresh fails after an earlier success, the
  // query keeps its data, and the list stays on screen.
  if (list.isError && !list.data) {
    return (
      <LoadError
        error={list.error}
        title={t('wallet.failedToLoadTickets')}
        retryLabel={t('wallet.tryAgain')}
        onRetry={list.refetch}
        style={look.error}
      />
    );
  }
  // A ScrollView and not a plain View, because the refresh control needs something that scrolls:
  // an empty wallet can be pulled to refresh, too.
  if (cards.length === 0) {
    return (
      <ScrollView contentContainerStyle={look.content} refreshControl={refreshControl}>
        <TicketHistoryNotice />
        <View style={look.empty}>
          <EmptyState
            iconName="ticket-outline"
            title={t('wallet.noTicketsYet')}
            description={t('wallet.noTicketsDescription')}
            descriptionLine2={t('wallet.noTicketsPurchaseHint')}
            actionLabel={t('wallet.purchaseTicket')}
            onAction={() => void navigateToBuyTickets()}
            contentPosition="top"
            fillContainer={false}
          />
        </View>
      </ScrollView>
    );
  }
  // `windowSize` counts in visible lengths: 5 keeps the visible part and about two more on either
  // side of it rendered. The first 10 cards are drawn at once, the others one per batch.
  return (
    <>
      <FlatList
        data={cards}
        keyExtractor={({ id }) => id}
        renderItem={({ item }) => (
          <TicketItem
            ticket={item}
            onPress={setSelected}
            onCancelTransfer={cancelTransfer}
            style={look.item}
          />
        )}
        ListHeaderComponent={TicketHistoryNotice}
        refreshControl={refreshControl}
        contentContainerStyle={[look.content, longList.content]}
        showsVerticalScrollIndicator={false}
        initialNumToRender={10}
        // Larger batches would make scrolling a long list stutter.
        maxToRenderPerBatch={1}
        updateCellsBatchingPeriod={30}
        windowSize={5}
        removeClippedSubviews
      />
      {selected && (
        <TicketDetailModal
          visible
          ticket={selected}
          allTickets={tickets}
          onClose={() => setSelected(undefined)}
          onCancelTransfer={(ticket) => {
            // Clears the selection before navigating, so that the details aren't still open when
            // the user comes back to this tab.
            setSelected(undefined);
            cancelTransfer(ticket);
          }}
        />
      )}
    </>
  );
}

/** Explains why the list can contain tickets that weren't bought in this app. */
function TicketHistoryNotice() {
  const { t } = useTranslation();
  return (
    <View style={look.notice} testID="wallet-ticket-history-notice">
      <Text style={look.noticeText}>
        <Text style={look.noticeTitle}>{t('wallet.historyNoticeTitle')}</Text>{' '}
        {t('wallet.historyNotice')}
      </Text>
    </View>
  );
}

const { instrumentSans } = FONT_FAMILIES;

/**
 * The -20 of `empty` cancels the horizontal padding of 20 in `content`, so the empty state reaches
 * both edges of the screen.
 */
const look = StyleSheet.create({
  item: { ...longList.row, marginBottom: 12 },
  content: { paddingTop: 12, paddingBottom: TAB_BAR_SPACE, paddingHorizontal: 20 },
  // The empty state has its own margins.
  empty: { marginHorizontal: -20 },
  error: { paddingBottom: TAB_BAR_SPACE },
  notice: {
    marginBottom: 12,
    padding: 12,
    borderWidth: 1,
    borderColor: colors.border.dark,
    borderRadius: 12,
    backgroundColor: colors.background.secondary,
  },
  noticeText: { ...font('regular', 12, 17), color: colors.text.secondary, textAlign: 'justify' },
  noticeTitle: { fontFamily: instrumentSans.semibold, color: colors.text.primary },
});
