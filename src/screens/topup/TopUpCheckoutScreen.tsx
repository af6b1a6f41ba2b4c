/*
 * Shows the cart's lines as cards with steppers, and below them the totals and the pay button. The
 * lines live in the cart store; the steppers change them through `useCartChanges`, whose modal is
 * drawn here, and the payment hook gets the same object. While a payment runs, its flag turns off
 * the steppers and the pressing of cards and puts the button into its loading state. The screen
 * proper sits inside `RequireAccount`, so its hooks run only once that renders its children.
 */
import { ScrollView, StyleSheet, Text, View } from 'react-native';

import { RequireAccount } from '../../components/auth/RequireAccount';
import { Button } from '../../components/Button';
import { QuantityStepper } from '../../components/commerce/QuantityStepper';
import { SummaryRow } from '../../components/payments/SummaryRow';
import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import type { ScreenProps } from '../../routing/appRoutes';
import { navigate } from '../../routing/navigationRef';
import {
  computeMaxTopUpQuantity,
  computeTopUpCartTotals,
  isPointsCart,
  type TopUpCartTotals,
} from '../../services/topup/cartRules';
import type { TopUp } from '../../services/topup/topUpRecord';
import { useTopUpCart } from '../../stores/TopUpCartStore';
import { formatServiceFeePercent } from '../../utils/topUpFees';
import { TopUpCard } from './TopUpCard';
import { cardName, CHECKOUT_ZONES, formatDisplayDate, getZoneBadge } from './topUpDescription';
import { BottomBar, LIST_CONTENT, ListEnd, OneTopUpBanner, TopUpFrame } from './TopUpFrame';
import { useCartChanges } from './useCartChanges';
import { useTopUpPayment } from './useTopUpPayment';

type Props = ScreenProps<'TopUpCheckout'>;

/** The cart with its totals and the pay button. */
export const TopUpCheckoutScreen = (props: Props) => (
  <RequireAccount>
    <TopUpCheckout {...props} />
  </RequireAccount>
);

function TopUpCheckout({ route, navigation }: Props) {
  const { t } = useTranslation();
  const cart = useTopUpCart();
  const { cartItems } = cart;
  // The first ticket that is known wins: the cart's origin ticket, then the selected one, then the
  // one from the route. Payment and quantity limits both use this guid, so they can't refer to
  // different tickets.
  const originTicketGuid =
    cart.originTicketGuid ?? cart.selectedTicketGuid ?? route.params?.originTicketGuid;
  const changes = useCartChanges('TopUpCheckout');
  const { isPaying, pay } = useTopUpPayment(originTicketGuid, changes);
  // Decided once for the whole cart, and used for the wording of all its cards, the banner and the
  // button.
  const isPoints = isPointsCart(cartItems);
  // Kept apart from the button's title, which is empty during the payment, so that screen readers
  // still have a name for the button.
  const payLabel = t(isPoints ? 'topUp.checkout' : 'topUp.payNow');

  // The quantity is set only in the callback, after the card check. It counts from the quantity
  // shown when the button was pressed: 2 becomes 3, however long the check takes.
  const increment = (topUp: TopUp, quantity: number) =>
    changes.afterCardCheck(topUp, (inputs) => changes.setQuantity(topUp, quantity + 1, inputs));
  // `lower` returns the quantity that is left. At 0 the screen goes back, but only while it is
  // focused, so a second quick press on a screen that is already closing doesn't navigate again.
  const decrement = (topUp: TopUp) => {
    if (changes.lower(topUp) === 0 && navigation.isFocused()) navigation.goBack();
  };

  return (
    <TopUpFrame title={t('topUp.yourCart')}>
      <ScrollView contentContainerStyle={LIST_CONTENT} showsVerticalScrollIndicator={false}>
        {!isPoints && <OneTopUpBanner />}
        {cartItems.map(({ topUp, quantity }) => {
          // Also the stepper's label, which tells the steppers of several lines apart. In an
          // upgrade's title the date comes first, and `trim` removes the space that would remain
          // if the date were empty.
          const name = cardName(topUp);
          // Worked out for each line. With a limit of 4, the stepper still goes from 3 to 4 and
          // then stops.
          const limit = computeMaxTopUpQuantity(topUp, originTicketGuid);
          return (
            // The quantity can't be changed during the payment.
            <TopUpCard
              key={topUp.id}
              topUp={topUp}
              title={isPoints ? name : `${formatDisplayDate(topUp.eventDate)} ${name}`.trim()}
              caption={isPoints ? (topUp.cmsSubtitle ?? name) : topUp.cmsSubtitle}
              zone={getZoneBadge(topUp, CHECKOUT_ZONES)}
              onPress={isPaying ? undefined : () => navigate('TopUpDetail', { topUp })}
              action={
                <QuantityStepper
                  quantity={quantity}
                  canDecrement={!isPaying}
                  canIncrement={!isPaying && quantity < limit}
                  onDecrement={() => decrement(topUp)}
                  onIncrement={() => increment(topUp, quantity)}
                  label={name}
                />
              }
            />
          );
        })}
        <ListEnd />
      </ScrollView>
      <BottomBar>
        <Totals {...computeTopUpCartTotals(cartItems)} />
        <Button
          title={isPaying ? '' : payLabel}
          accessibilityLabel={payLabel}
          variant="light"
          loading={isPaying}
          disabled={cartItems.length === 0}
          onPress={pay}
          testID="topup-pay"
        />
      </BottomBar>
      {changes.modal}
    </TopUpFrame>
  );
}

/**
 * Adds nothing up itself: the percentage in the fee's label and the amounts come from the same
 * computed totals, so they belong together.
 */
function Totals({ subTotal, serviceFee, serviceFeeRate, total, currency }: TopUpCartTotals) {
  const { t } = useTranslation();
  const percent = formatServiceFeePercent(serviceFeeRate);
  return (
    <View style={look.totals} testID="topup-totals">
      <Text style={look.heading} role="heading">
        {t('topUp.totalSummary')}
      </Text>
      <SummaryRow label={t('topUp.subTotal')} currency={currency} amount={subTotal} />
      <SummaryRow
        label={t('topUp.serviceFeeWithPercent', { percent })}
        currency={currency}
        amount={serviceFee}
      />
      <SummaryRow label={t('topUp.total')} currency={currency} amount={total} isTotal />
    </View>
  );
}

const look = StyleSheet.create({
  totals: { gap: 6 },
  heading: { ...font('semibold', 16, 22), color: colors.text.inverse },
});
