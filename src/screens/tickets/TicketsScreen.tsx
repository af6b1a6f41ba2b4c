import { useMemo, useState } from 'react';
import { FlatList, ScrollView, StyleSheet, Text, View } from 'react-native';

import { BaseScreen } from '../../components/BaseScreen';
import { Button } from '../../components/Button';
import { EmptyState } from '../../components/EmptyState';
import { Icon } from '../../components/icons';
import { Loading } from '../../components/Loading';
import { PullToRefresh } from '../../components/PullToRefresh';
import { FONT_FAMILIES } from '../../config/fonts';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { navigate } from '../../routing/navigationRef';
import { longList } from '../../platform/longList';
import { getApiErrorMessage } from '../../services/api/errors';
import type { WalletTicket } from '../../services/tickets/ticketRecord';
import { navigateToBuyTickets } from '../discover/navigateToBuyTickets';
import { listCards } from './ticketBundles';
import { TicketDetailModal } from './TicketDetailModal';
import { TicketItem } from './TicketItem';
import { useTicketList } from './useTicketList';

function cancelTransfer(ticket: WalletTicket) {
  navigate('TicketClaim', { mode: 'cancel-transfer', ticketGuid: ticket.ticketGuid, ticket });
}

/** The wallet's tab of tickets: a card for each, and the sheet of the one that was tapped. */
export function TicketsScreen() {
  const { t } = useTranslation();
  const { list, tickets, isRefreshing, refresh } = useTicketList();
  const cards = useMemo(() => listCards(tickets), [tickets]);
  const [selected, setSelected] = useState<WalletTicket>();

  const pull = <PullToRefresh refreshing={isRefreshing} onRefresh={() => void refresh()} />;

  if (list.isLoading) return <Loading />;
  if (list.isError && !list.data) {
    return <TicketsError error={list.error} onRetry={() => void list.refetch()} />;
  }
  if (cards.length === 0) {
    return (
      <ScrollView contentContainerStyle={look.content} refreshControl={pull}>
        <TicketHistoryNotice />
        <View style={look.empty}>
          <EmptyState
            iconName="ticket-outline"
            title={t('wallet.noTicketsYet')}
            description={t('wallet.noTicketsDescription')}
            descriptionLine2={t('wallet.noTicketsPurchaseHint')}
            actionLabel={t('wallet.purchaseTicket')}
            onAction={navigateToBuyTickets}
            contentPosition="top"
            fillContainer={false}
          />
        </View>
      </ScrollView>
    );
  }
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
        refreshControl={pull}
        contentContainerStyle={[look.content, longList.content]}
        showsVerticalScrollIndicator={false}
        initialNumToRender={10}
        // More at once would show as a jerk in a long wallet.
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
            setSelected(undefined);
            cancelTransfer(ticket);
          }}
        />
      )}
    </>
  );
}

function TicketsError({ error, onRetry }: { error: unknown; onRetry: () => void }) {
  const { t } = useTranslation();
  return (
    <BaseScreen withPadding={false} edges={[]}>
      <View style={look.error}>
        <Icon name="alert-circle-outline" size={64} color={colors.error[500]} />
        <Text style={look.errorTitle} role="heading">
          {t('wallet.failedToLoadTickets')}
        </Text>
        <Text style={look.errorText}>{getApiErrorMessage(error, t('common.error'))}</Text>
        <Button title={t('wallet.tryAgain')} onPress={onRetry} />
      </View>
    </BaseScreen>
  );
}

/** Says why there can be tickets that nobody remembers buying here. */
export function TicketHistoryNotice() {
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

/** The tab bar floats over the end of the list. */
const BELOW_TAB_BAR = 170;

const { instrumentSans } = FONT_FAMILIES;

const look = StyleSheet.create({
  item: { ...longList.row, marginBottom: 12 },
  content: { paddingTop: 12, paddingBottom: BELOW_TAB_BAR, paddingHorizontal: 20 },
  // It brings margins of its own.
  empty: { marginHorizontal: -20 },
  error: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 16,
    paddingHorizontal: 32,
    paddingBottom: BELOW_TAB_BAR,
  },
  errorTitle: {
    fontFamily: instrumentSans.semibold,
    fontSize: 20,
    lineHeight: 26,
    color: colors.error[500],
    textAlign: 'center',
  },
  errorText: {
    fontFamily: instrumentSans.regular,
    fontSize: 15,
    lineHeight: 22,
    color: colors.text.primary,
    textAlign: 'center',
  },
  notice: {
    marginBottom: 12,
    padding: 12,
    borderWidth: 1,
    borderColor: colors.border.dark,
    borderRadius: 12,
    backgroundColor: colors.background.secondary,
  },
  noticeText: {
    fontFamily: instrumentSans.regular,
    fontSize: 12,
    lineHeight: 17,
    color: colors.text.secondary,
    textAlign: 'justify',
  },
  noticeTitle: { fontFamily: instrumentSans.semibold, color: colors.text.primary },
});
