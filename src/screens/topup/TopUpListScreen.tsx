/*
 * Shows the upgrades or points packages that can be bought and lets the user fill the cart and go
 * to the checkout. The route decides the mode and may bring a ticket; `useTopUpList` supplies the
 * matching top-ups, and the cart store holds what is chosen. An increase passes through the card
 * check of `useCartChanges` before it reaches the cart, while a decrease goes to `lower` directly.
 * Quantities, muted cards and the total are derived from the cart on each render, so the cards
 * need no state of their own.
 */
import { useEffect } from 'react';
import { FlatList, StyleSheet, Text, View } from 'react-native';

import { RequireAccount } from '../../components/auth/RequireAccount';
import { Button } from '../../components/Button';
import { LoadError } from '../../components/LoadError';
import { Loading } from '../../components/Loading';
import { TavoIcon } from '../../components/points/TavoIcon';
import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import type { ScreenProps } from '../../routing/appRoutes';
import { navigate } from '../../routing/navigationRef';
import type { WalletTicket } from '../../services/tickets/ticketRecord';
import {
  computeMaxTopUpQuantity,
  findLine,
  getTopUpCartCurrency,
  getTopUpCartItemCount,
} from '../../services/topup/cartRules';
import type { TopUp } from '../../services/topup/topUpRecord';
import { useTopUpCart } from '../../stores/TopUpCartStore';
import { getCurrencyLabel, MAJOR_UNITS_PER_POINT } from '../../utils/money';
import { firstText } from '../../utils/text';
import {
  BottomBar,
  Instruction,
  LIST_CONTENT,
  ListEnd,
  OneTopUpBanner,
  OrderSummary,
  TopUpFrame,
} from './TopUpFrame';
import { TopUpListCard } from './TopUpListCard';
import { useCartChanges } from './useCartChanges';
import { useTopUpList } from './useTopUpList';

/** The list of upgrades for a ticket, or of points packages. */
export const TopUpListScreen = ({ route }: ScreenProps<'TopUpList'>) => (
  <RequireAccount>
    <TopUpList
      isPoints={route.params?.mode === 'points'}
      selectedTicket={route.params?.selectedTicket}
    />
  </RequireAccount>
);

interface TopUpListProps {
  isPoints: boolean;
  /**
   * Set only if the route brings a ticket. Without it the screen falls back to the guids in the
   * cart.
   */
  selectedTicket?: WalletTicket;
}

function TopUpList({ isPoints, selectedTicket }: TopUpListProps) {
  const { t } = useTranslation();
  const cart = useTopUpCart();
  const changes = useCartChanges('TopUpList');
  const { list, topUps, hasPendingTransfer, refreshControl } = useTopUpList(
    isPoints,
    selectedTicket,
  );

  const { cartItems, prepareFor, chooseTicket } = cart;
  // The ticket that the user chose, from the route or else from the cart. It is null if there is
  // none, and the effect below tests for that.
  const chosenGuid = selectedTicket?.ticketGuid ?? cart.selectedTicketGuid;
  // Unlike `chosenGuid`, this also considers a ticket that was assigned automatically, and prefers
  // it to the one chosen earlier. The final `undefined` replaces the cart's null, as `add`
  // compares with undefined.
  const originTicketGuid =
    selectedTicket?.ticketGuid ?? cart.originTicketGuid ?? cart.selectedTicketGuid ?? undefined;

  // Runs again if the mode or the ticket changes. It depends on the two functions and not on the
  // whole cart, so a change of quantity alone doesn't trigger it.
  useEffect(() => {
    prepareFor(isPoints);
    // Points packages aren't tied to a ticket, so none is chosen in that mode even if a guid is
    // known.
    if (!isPoints && chosenGuid !== null) chooseTicket(chosenGuid);
  }, [isPoints, chosenGuid, prepareFor, chooseTicket]);

  // `quantity` is the new total and not the difference. The cart is changed only in the callback,
  // so a check that doesn't pass leaves it as it was.
  const add = (topUp: TopUp, quantity: number) =>
    changes.afterCardCheck(topUp, (inputs) => {
      // Taking two entries is enough to tell one eligible ticket from several. With one, `another`
      // is undefined and the ticket is assigned; with two, or with an empty list, nothing is
      // assigned.
      const [origin, another] = topUp.eligible_origin_tickets;
      if (originTicketGuid === undefined && !isPoints && origin && !another) {
        cart.setOriginTicketGuid(origin.ticket_guid);
      }
      changes.setQuantity(topUp, quantity, inputs);
    });

  const count = getTopUpCartItemCount(cartItems);
  // Shared by the header's cart and the button in the bar, which are both disabled while the cart
  // is empty. The guid is undefined if no ticket has been settled yet.
  const checkOut = () => navigate('TopUpCheckout', { originTicketGuid });
  const title = t(isPoints ? 'topUp.pointsScreenTitle' : 'topUp.upgradeTicket');

  // Only the first load replaces the page. If a later refresh fails, the data is still there and
  // the list stays. During a retry `isFetching` hides the old error behind the loading state.
  if (!list.data) {
    return (
      <TopUpFrame title={title}>
        {list.isError && !list.isFetching ? (
          <LoadError title={t('topUp.failedToLoad')} error={list.error} onRetry={list.refetch} />
        ) : (
          <Loading />
        )}
      </TopUpFrame>
    );
  }
  return (
    <TopUpFrame title={title} cart={{ count, onPress: checkOut, disabled: count === 0 }}>
      <FlatList
        data={topUps}
        keyExtractor={({ id }) => String(id)}
        renderItem={({ item }) => {
          // A top-up without a line in the cart counts as 0. If the cart holds 2 of one top-up,
          // that card shows 2 and the others, with 0 of their own, are muted.
          const quantity = findLine(cartItems, item)?.quantity ?? 0;
          return (
            <TopUpListCard
              topUp={item}
              quantity={quantity}
              limit={computeMaxTopUpQuantity(item, originTicketGuid)}
              isMuted={count > 0 && quantity === 0}
              onIncrement={() => add(item, quantity + 1)}
              onDecrement={() => changes.lower(item)}
            />
          );
        }}
        ListHeaderComponent={isPoints ? <PointsIntro /> : <UpgradeIntro ticket={selectedTicket} />}
        ListEmptyComponent={
          <EmptyList kind={isPoints ? 'points' : hasPendingTransfer ? 'transfer' : 'upgrades'} />
        }
        ListFooterComponent={ListEnd}
        refreshControl={refreshControl}
        contentContainerStyle={LIST_CONTENT}
        showsVerticalScrollIndicator={false}
      />
      <BottomBar style={look.bar}>
        <OrderSummary currency={getTopUpCartCurrency(cartItems)} amount={cart.totalAmount} />
        <Button
          title={t('topUp.checkout')}
          variant="light"
          disabled={count === 0}
          onPress={checkOut}
          style={look.checkOut}
        />
      </BottomBar>
      {changes.modal}
    </TopUpFrame>
  );
}

/**
 * Names the ticket only if the route brought one; a ticket known just from the cart isn't shown
 * here.
 */
function UpgradeIntro({ ticket }: { ticket?: WalletTicket }) {
  const { t } = useTranslation();
  return (
    <View style={look.intro}>
      {ticket && (
        <Text style={look.note}>
          {t('topUp.currentTicket')}{' '}
          <Text style={look.strong}>{firstText(ticket.ticketTypeName, ticket.ticketType)}</Text>
        </Text>
      )}
      <OneTopUpBanner />
    </View>
  );
}

/**
 * Explains what one point is worth. The points icon stands between two texts, so the sentence is
 * built from a fixed "1", the icon and a translated rest.
 */
function PointsIntro() {
  const { t } = useTranslation();
  // The amount comes from the constant for converting money to points, so the text follows if the
  // rate changes. The currency is fixed to HKD and doesn't depend on the packages.
  const rate = { amount: MAJOR_UNITS_PER_POINT, currency: getCurrencyLabel('HKD') };
  return (
    <View style={look.intro}>
      <Instruction text={t('topUp.pointsIntro')} />
      <View style={look.rate}>
        <Text style={look.strong}>1 </Text>
        <TavoIcon height={18} />
        <Text style={look.strong}>{t('topUp.pointsRateEquals', rate)}</Text>
      </View>
    </View>
  );
}

/**
 * The title and description for each reason why the list can be empty. `as const` keeps the keys
 * as literal types, so that a mistyped one is caught when it is passed to `t`.
 */
const EMPTY_TEXTS = {
  points: ['topUp.noPointsPackages', 'topUp.noPointsPackagesDescription'],
  transfer: ['topUp.noUpgradesPendingTitle', 'topUp.noUpgradesPendingDescription'],
  upgrades: ['topUp.noUpgradesAvailable', 'topUp.noUpgradesDescription'],
} as const;

/**
 * A pending transfer has its own text, because upgrades may exist but be left out while their
 * ticket is leaving.
 */
function EmptyList({ kind }: { kind: keyof typeof EMPTY_TEXTS }) {
  const { t } = useTranslation();
  const [title, description] = EMPTY_TEXTS[kind];
  return (
    <View style={look.nothing}>
      <Text style={[look.strong, look.centred]} role="heading">
        {t(title)}
      </Text>
      <Text style={[look.note, look.centred]}>{t(description)}</Text>
    </View>
  );
}

/**
 * The `bar` style only changes the direction and alignment of BottomBar; its padding, border and
 * background stay.
 */
const look = StyleSheet.create({
  intro: { gap: 12, paddingBottom: 4 },
  note: { ...font('regular', 14, 22), color: colors.text.tertiary },
  strong: { ...font('semibold', 16, 22), color: colors.text.inverse },
  rate: { flexDirection: 'row', alignItems: 'center' },
  nothing: { flexGrow: 1, justifyContent: 'center', gap: 8, padding: 24 },
  centred: { textAlign: 'center' },
  bar: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  checkOut: { width: 160, flexShrink: 1 },
});
