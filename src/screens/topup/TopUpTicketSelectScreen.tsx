/*
 * Lets the user pick which ticket to upgrade and then opens the list of upgrades for it. The
 * tickets come from the shared store and are narrowed to candidates for the current user. A tap
 * only marks a ticket in local state; the button below commits it to the cart and navigates. The
 * outer component handles the account and the way back, which differs after a purchase.
 */
import { useMemo, useState } from 'react';
import { FlatList, StyleSheet, Text } from 'react-native';

import { RequireAccount } from '../../components/auth/RequireAccount';
import { Button } from '../../components/Button';
import { LoadError } from '../../components/LoadError';
import { Loading } from '../../components/Loading';
import { TicketItem } from '../../components/tickets/TicketItem';
import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { useBackKey } from '../../platform/useBackKey';
import type { ScreenProps } from '../../routing/appRoutes';
import { navigate } from '../../routing/navigationRef';
import { upgradeCandidates } from '../../services/topup/upgradeCandidates';
import { useAuthStore } from '../../stores/AuthStore';
import { useTopUpCart } from '../../stores/TopUpCartStore';
import { useMyTickets } from '../../stores/useMyTickets';
import { BottomBar, Instruction, LIST_CONTENT, ListEnd, TopUpFrame } from './TopUpFrame';

/** Selects the ticket to upgrade. */
export function TopUpTicketSelectScreen({ route, navigation }: ScreenProps<'TopUpTicketSelect'>) {
  const { t } = useTranslation();
  // After a purchase, back leads to the tabs instead of the finished purchase.
  const isAfterPurchase = route.params?.fromSuccessScreen === true;
  // Used for both the back key and the header's back button, so that the two lead to the same
  // place.
  const toTabs = () => navigation.popToTop();
  // The second argument limits the handler to visits after a purchase; otherwise the key isn't
  // redirected to the tabs.
  useBackKey(toTabs, isAfterPurchase);

  return (
    <RequireAccount>
      <TopUpFrame title={t('topUp.upgradeTicket')} onBack={isAfterPurchase ? toTabs : undefined}>
        <TicketChoice />
      </TopUpFrame>
    </RequireAccount>
  );
}

function TicketChoice() {
  const { t } = useTranslation();
  const { user } = useAuthStore();
  const { chooseTicket } = useTopUpCart();
  const { list, tickets } = useMyTickets();
  // Filters again only if the tickets or the user change, and not on each tap.
  const candidates = useMemo(() => upgradeCandidates(tickets, user), [tickets, user]);
  // Holds the id and not the ticket, so the choice survives a reload that brings new ticket
  // objects.
  const [chosenId, setChosenId] = useState<string>();
  // Looked up again on each render. If the chosen ticket is no longer a candidate, this becomes
  // undefined and the button is disabled. The result is an element of `candidates`, so the list
  // can compare items with it by identity.
  const chosen = candidates.find(({ id }) => id === chosenId);

  const goOn = () => {
    if (!chosen) return;
    // The cart keeps only the guid, while the route carries the whole ticket, whose type the list
    // also needs for its filter and its heading.
    chooseTicket(chosen.ticketGuid);
    navigate('TopUpList', { selectedTicket: chosen });
  };

  if (list.isLoading) return <Loading />;
  // An error replaces the list only if there is nothing to show. Tickets from an earlier load stay
  // usable.
  if (list.isError && !list.data) {
    const title = t('wallet.failedToLoadTickets');
    return <LoadError title={title} error={list.error} onRetry={list.refetch} />;
  }
  return (
    <>
      <FlatList
        data={candidates}
        keyExtractor={({ id }) => id}
        renderItem={({ item }) => (
          <TicketItem
            ticket={item}
            selected={item === chosen}
            onPress={({ id }) => setChosenId(id)}
          />
        )}
        ListHeaderComponent={<Instruction text={t('topUp.pickTicket')} />}
        ListEmptyComponent={<Text style={look.empty}>{t('wallet.noAvailableTickets')}</Text>}
        ListFooterComponent={ListEnd}
        contentContainerStyle={LIST_CONTENT}
        showsVerticalScrollIndicator={false}
        initialNumToRender={5}
        windowSize={5}
      />
      <BottomBar>
        <Button title={t('topUp.next')} variant="light" disabled={!chosen} onPress={goOn} />
      </BottomBar>
    </>
  );
}

const look = StyleSheet.create({
  empty: {
    ...font('regular', 16, 22),
    paddingVertical: 80,
    color: colors.text.tertiary,
    textAlign: 'center',
  },
});
