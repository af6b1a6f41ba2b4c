/*
 * Shows a top-up as a sheet in which a quantity is chosen and put into the cart. The quantity is
 * local state that starts from the cart's line and follows it; the line itself is changed here
 * only by the button. Raising the quantity and adding to the cart both pass the card check of
 * `useCartChanges` first, whose modal is drawn over the sheet. After adding, the checkout opens.
 */
import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';

import { RequireAccount } from '../../components/auth/RequireAccount';
import { Button } from '../../components/Button';
import { QuantityStepper } from '../../components/commerce/QuantityStepper';
import { RoundButton } from '../../components/RoundButton';
import { font } from '../../config/fonts';
import { borderRadius, colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import type { ScreenProps } from '../../routing/appRoutes';
import { navigate } from '../../routing/navigationRef';
import { computeMaxTopUpQuantity, findLine, lineAmount } from '../../services/topup/cartRules';
import type { TopUp } from '../../services/topup/topUpRecord';
import { useTopUpCart } from '../../stores/TopUpCartStore';
import { TopUpFacts } from './TopUpFacts';
import { BottomBar, OrderSummary } from './TopUpFrame';
import { useCartChanges } from './useCartChanges';

/** The details of a top-up, as a sheet. Its button adds the selected quantity to the cart. */
export const TopUpDetailScreen = ({ route }: ScreenProps<'TopUpDetail'>) => (
  <RequireAccount>
    <TopUpDetail key={route.params.topUp.id} topUp={route.params.topUp} />
  </RequireAccount>
);

/**
 * The screen gives it the top-up's id as key, so another top-up starts with fresh state instead of
 * the previous one's quantity.
 */
function TopUpDetail({ topUp }: { topUp: TopUp }) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const { cartItems, originTicketGuid, setConditionInputs } = useTopUpCart();
  const changes = useCartChanges('TopUpDetail');

  const line = findLine(cartItems, topUp);
  const [quantity, setQuantity] = useState(line?.quantity ?? 0);
  const [followedLine, setFollowedLine] = useState(line);
  // When the store has a new line object, say with 3 instead of 1, the quantity is taken over
  // during rendering, and React renders again before the old number is shown. `followedLine` must
  // be set as well, or the condition would stay true and rendering would never end. If the line
  // disappears, the chosen quantity stays.
  if (line && line !== followedLine) {
    setFollowedLine(line);
    setQuantity(line.quantity);
  }

  const limit = computeMaxTopUpQuantity(topUp, originTicketGuid);
  // Something else is in the cart. A line of this same top-up doesn't block, so its quantity can
  // still be changed.
  const isBlocked = cartItems.length > 0 && !line;

  const close = () => {
    changes.forgetCard();
    navigation.goBack();
  };
  // The pending check is cancelled first, so that an increment still waiting for it doesn't undo
  // this press. Lowering needs no check itself and stops at 0.
  const decrement = () => {
    changes.cancelPending();
    setQuantity((now) => Math.max(now - 1, 0));
  };
  const increment = () =>
    changes.afterCardCheck(topUp, (inputs) => {
      setConditionInputs(inputs);
      // Counts from the quantity at the time the check is done, not from when the button was
      // pressed. With a limit of 4, 3 becomes 4, and 4 stays 4.
      setQuantity((now) => Math.min(now + 1, limit));
    });
  const addToCart = () =>
    changes.afterCardCheck(topUp, (inputs) => {
      // Sets the line's quantity rather than adding to it: 1 in the cart, raised to 3 here, gives
      // 3 and not 4. If the change isn't made, the sheet stays open.
      if (changes.setQuantity(topUp, quantity, inputs)) navigate('TopUpCheckout');
    });

  return (
    <View style={look.backdrop}>
      <View style={look.sheet} testID="topup-detail">
        <ScrollView showsVerticalScrollIndicator={false}>
          <TopUpFacts topUp={topUp} />
        </ScrollView>
        <RoundButton
          icon="close"
          opaque
          label={t('common.close')}
          onPress={close}
          style={look.close}
        />
        <BottomBar>
          <OrderSummary
            currency={topUp.pricing.currency}
            amount={lineAmount({ topUp, quantity })}
          />
          <View style={look.actions}>
            <QuantityStepper
              quantity={quantity}
              canDecrement={quantity > 0}
              canIncrement={quantity < limit}
              onDecrement={decrement}
              onIncrement={increment}
              testID="topup-quantity"
            />
            <Button
              title={t('topUp.addToCart')}
              variant="light"
              disabled={quantity === 0 || isBlocked}
              onPress={addToCart}
              style={look.add}
            />
          </View>
          {isBlocked && <Text style={look.hint}>{t('topUp.oneUpgradePerOrder')}</Text>}
        </BottomBar>
      </View>
      {changes.modal}
    </View>
  );
}

/**
 * The sheet leaves 8% of the height to the backdrop, and its `overflow` cuts the content off at
 * the rounded corners.
 */
const look = StyleSheet.create({
  backdrop: { flex: 1, justifyContent: 'flex-end', backgroundColor: colors.backdrop[60] },
  sheet: {
    height: '92%',
    borderTopLeftRadius: borderRadius.xl,
    borderTopRightRadius: borderRadius.xl,
    backgroundColor: colors.background.secondary,
    overflow: 'hidden',
  },
  close: { position: 'absolute', top: 16, right: 16 },
  actions: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  add: { flex: 1, paddingHorizontal: 8 },
  hint: { ...font('regular', 12, 16), color: colors.text.tertiary },
});
