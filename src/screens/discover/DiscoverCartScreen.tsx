import { ActivityIndicator, ScrollView, StyleSheet, Text, View } from 'react-native';

import { BaseScreen } from '../../components/BaseScreen';
import { TZYFooter } from '../../components/cms/PoweredByLogo';
import { purchaseLook } from '../../components/commerce/purchaseLook';
import { PurchaseHeader } from '../../components/payments/PurchaseHeader';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { STATUS } from '../../platform/liveRegions';
import type { ScreenProps } from '../../routing/appRoutes';
import { isFilled } from '../../utils/text';
import { changeQuantity } from './cart/cartChanges';
import { CartLineCard } from './cart/CartLineCard';
import { CartSeats } from './cart/CartSeats';
import { CartSummary } from './cart/CartSummary';
import { useHeldOrder } from './cart/useHeldOrder';

/** The cart, whose tickets are held for the buyer until the time runs out. */
export function DiscoverCartScreen(props: ScreenProps<'DiscoverCart'>) {
  const { t } = useTranslation();
  const cart = props.route.params;
  const { order } = cart.purchase;
  const held = useHeldOrder(props);
  const { activity } = held;

  return (
    <BaseScreen withPadding={false} edges={['top']} testID="cart">
      <PurchaseHeader title={t('discover.yourCart')} backDisabled={activity !== null} />
      <ScrollView
        tabIndex={0}
        contentContainerStyle={look.lines}
        keyboardShouldPersistTaps="handled"
      >
        {isFilled(cart.eventTitle) && <Text style={purchaseLook.heading}>{cart.eventTitle}</Text>}
        {order.items.map((line, index) => (
          <CartLineCard
            key={`${line.ticketTypeId} ${index}`}
            cart={cart}
            line={line}
            disabled={activity !== null || held.isExpired}
            onStep={(step) => changeQuantity(held, line.ticketTypeId, step)}
          />
        ))}
        <CartSeats cart={cart} held={held} />
        <TZYFooter />
      </ScrollView>
      <CartSummary order={order} held={held} />

      {(activity === 'updating' || activity === 'confirming') && (
        <View style={[StyleSheet.absoluteFill, look.cover]} {...STATUS}>
          <ActivityIndicator size="large" color={colors.text.inverse} aria-hidden />
          <Text style={purchaseLook.heading}>
            {t(activity === 'updating' ? 'discover.updatingCart' : 'discover.processing')}
          </Text>
        </View>
      )}
    </BaseScreen>
  );
}

const look = StyleSheet.create({
  lines: { gap: 14, padding: 16, paddingTop: 8 },
  cover: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: 16,
    backgroundColor: colors.backdrop[80],
  },
});
