import { useCallback, useEffect, useRef, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { RequireAccount } from '../../components/auth/RequireAccount';
import { BaseScreen } from '../../components/BaseScreen';
import { Button } from '../../components/Button';
import { TZYFooter } from '../../components/cms/PoweredByLogo';
import { purchaseLook } from '../../components/commerce/purchaseLook';
import { DetailHeroLayout, type ScrollToView } from '../../components/DetailHeroLayout';
import { PurchaseHeader } from '../../components/payments/PurchaseHeader';
import { SummaryRow } from '../../components/payments/SummaryRow';
import { useRefresh } from '../../components/useRefresh';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import type { ScreenProps } from '../../routing/appRoutes';
import { sanityService } from '../../services/content/sanityService';
import { isSellable } from '../../services/discover/discoverFeed';
import { DiscoverPurchaseErrorModal } from './detail/DiscoverPurchaseErrorModal';
import { EventPanel, ExternalLinkButton } from './detail/EventPanel';
import { resolveDiscoverOrderCurrency, ticketCountOf, totalOf } from './detail/selectionRules';
import { TicketDetailsSheet } from './detail/TicketDetailsSheet';
import { TicketGroups } from './detail/TicketGroups';
import { type ListedTicket, ticketOfferOf } from './detail/ticketOffer';
import { TicketTypeCard } from './detail/TicketTypeCard';
import { useEventTickets } from './detail/useEventTickets';
import { useTicketSelection } from './detail/useTicketSelection';

type Props = ScreenProps<'DiscoverDetail'>;

/** The page of an event, on which tickets are selected. */
export const DiscoverDetailScreen = (props: Props) => (
  <RequireAccount when={isSellable(props.route.params.item)}>
    <EventPage key={props.route.params.item._id} {...props} />
  </RequireAccount>
);

function EventPage({ route, navigation }: Props) {
  const { item } = route.params;
  const { t } = useTranslation();
  const insets = useSafeAreaInsets();
  const { tickets, eventCap, isLoading, reload } = useEventTickets(item);
  const { selection, ...order } = useTicketSelection(item, tickets, eventCap);
  const { isRefreshing, refresh } = useRefresh(reload, { cms: true });

  const [openId, setOpenId] = useState<string | null>(null);
  const opened = tickets.find(({ id }) => id === openId);
  const isSheetOpen = opened !== undefined;
  const closeSheet = () => setOpenId(null);
  useEffect(
    () => navigation.setOptions({ gestureEnabled: !isSheetOpen }),
    [navigation, isSheetOpen],
  );

  const scrollToView = useRef<ScrollToView>(undefined);
  const keepScroller = useCallback((controls: { scrollToView: ScrollToView }) => {
    scrollToView.current = controls.scrollToView;
  }, []);

  const isOnSale = tickets.length > 0;
  const currency = resolveDiscoverOrderCurrency(tickets, selection, item.currency);
  const total = totalOf(tickets, selection);
  const canCheckOut = total > 0 && !order.isReserving && tickets.some(({ available }) => available);
  const offerOf = (ticket: ListedTicket) =>
    ticketOfferOf(ticket, { selection, eventCap, currency }, t);

  const footer = (
    <View style={[purchaseLook.footer, { paddingBottom: insets.bottom + 16 }]}>
      <SummaryRow
        label={t('discover.orderSummary')}
        currency={currency}
        amount={total}
        isTotal
        testID="order-total"
      />
      <Button
        variant="light"
        title={t('discover.checkout')}
        disabled={!canCheckOut && !order.isReserving}
        loading={order.isReserving}
        onPress={order.checkout}
      />
    </View>
  );

  return (
    <BaseScreen withPadding={false} edges={['top']}>
      <View style={purchaseLook.grows} aria-hidden={isSheetOpen}>
        <PurchaseHeader
          title={isOnSale ? t('discover.buyTickets') : t('discover.eventDetails', 'Event Details')}
          onBack={isSheetOpen ? closeSheet : undefined}
          cart={
            isOnSale
              ? { count: ticketCountOf(selection), onPress: order.checkout, disabled: !canCheckOut }
              : undefined
          }
        />
        <DetailHeroLayout
          imageUrl={sanityService.getImageUrl(item.heroImage, { width: 1200, fit: 'max' })}
          imageContentFit="contain"
          showHeroPlaceholder
          showBackButton={false}
          contentInnerStyle={look.content}
          refreshing={isRefreshing}
          onRefresh={() => void refresh()}
          onScrollReady={keepScroller}
          footer={isOnSale ? footer : undefined}
        >
          <EventPanel item={item} />
          {isLoading && <ActivityIndicator size="large" color={colors.text.inverse} aria-hidden />}
          {!isSellable(item) && <ExternalLinkButton item={item} />}
          {isOnSale && (
            <>
              <TicketGroups
                tickets={tickets}
                categories={item.ticketCategories}
                eventCap={eventCap}
                onJump={(group) => scrollToView.current?.(group, 12)}
                drawTicket={(ticket) => (
                  <TicketTypeCard
                    key={ticket.id}
                    offer={offerOf(ticket)}
                    onOpen={() => setOpenId(ticket.id)}
                    onAddFirst={() => order.addFirst(ticket)}
                    onIncrement={() => order.increment(ticket)}
                    onDecrement={() => order.decrement(ticket)}
                  />
                )}
              />
              <TZYFooter />
            </>
          )}
        </DetailHeroLayout>
      </View>
      {opened && (
        <TicketDetailsSheet
          eventName={item.title}
          offer={offerOf(opened)}
          onIncrement={() => order.increment(opened)}
          onDecrement={() => order.decrement(opened)}
          onClose={closeSheet}
        />
      )}
      <DiscoverPurchaseErrorModal error={order.error} onClose={order.clearError} />
      {order.cardDialog}
    </BaseScreen>
  );
}

const look = StyleSheet.create({ content: { gap: 24, paddingTop: 20 } });
