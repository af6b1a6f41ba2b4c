/*
 * Lets the user check the wishlist, change quantities and submit it. The items, the total and the
 * permission to submit come from the wishlist store, and each press on a stepper writes back to
 * it, so the rows, the total and the warning about the limit follow the same state. Sending the
 * wishlist and the busy state belong to `useSubmitWishlist`.
 */
import { FlatList, StyleSheet, Text, View } from 'react-native';

import { BaseScreen } from '../../components/BaseScreen';
import { Button } from '../../components/Button';
import { PoweredByLogo } from '../../components/cms/PoweredByLogo';
import { QuantityStepper } from '../../components/commerce/QuantityStepper';
import { ScreenHeader } from '../../components/ScreenHeader';
import { useTranslation } from '../../i18n/i18n';
import type { ScreenProps } from '../../routing/appRoutes';
import { toWishlistLine } from '../../services/shop/shopRecords';
import { overLimit } from '../../services/shop/wishlistLimits';
import { useWishlist } from '../../stores/WishlistStore';
import { shopLook, ShopPrice, WarningLine } from './shopParts';
import { useSubmitWishlist } from './useSubmitWishlist';
import { WishlistRow } from './WishlistLines';

/** Reviews the wishlist before it is submitted. */
export function WishlistSummaryScreen({ navigation }: ScreenProps<'WishlistSummary'>) {
  const { t } = useTranslation();
  // `canCheckout` alone enables the button. The warning about the limit is computed separately
  // from the items and the limit, and only informs.
  const { wishlistItems, updateQuantity, totalAmount, canCheckout, collectionLimit } =
    useWishlist();
  const { isSubmitting, submit } = useSubmitWishlist(navigation);

  // A row shows the price of one unit: 3 units at 25 show 25 next to the stepper, unlike the card
  // of a submitted wishlist. At a quantity of 1, a decrement asks the store for 0; this screen
  // sets no bounds itself. The variant id is the key, so a row is kept when its quantity changes,
  // and a variant may be in the list only once. While submitting, the button's title is empty, and
  // the accessibility label keeps its name for screen readers.
  return (
    <BaseScreen withPadding={false} testID="wishlist-summary-screen">
      <ScreenHeader title={t('shop.yourWishlistSummary')} />
      <FlatList
        data={wishlistItems}
        keyExtractor={({ variantId }) => variantId}
        renderItem={({ item }) => (
          <WishlistRow line={toWishlistLine(item)} amount={item.price}>
            <QuantityStepper
              quantity={item.quantity}
              label={`${item.productTitle} ${item.variantTitle}`.trim()}
              onDecrement={() => updateQuantity(item.variantId, item.quantity - 1)}
              onIncrement={() => updateQuantity(item.variantId, item.quantity + 1)}
            />
          </WishlistRow>
        )}
        ListHeaderComponent={
          <View style={look.heading}>
            <Text style={shopLook.body}>{t('shop.pleaseDoubleCheck')}</Text>
            <WarningLine text={t('shop.importantNotReserved')} />
          </View>
        }
        ListFooterComponent={<PoweredByLogo style={look.logo} />}
        contentContainerStyle={look.list}
      />
      <View style={shopLook.footer}>
        <View style={shopLook.apart} testID="wishlist-total">
          <Text style={shopLook.heading}>{t('shop.total')}</Text>
          <ShopPrice amount={totalAmount} size={20} />
        </View>
        {overLimit(wishlistItems, collectionLimit) && <WarningLine text={t('shop.overLimit')} />}
        <Button
          variant="light"
          title={isSubmitting ? '' : t('shop.submit')}
          accessibilityLabel={t('shop.submit')}
          loading={isSubmitting}
          disabled={!canCheckout}
          onPress={submit}
        />
      </View>
    </BaseScreen>
  );
}

const look = StyleSheet.create({
  list: { gap: 20, padding: 16 },
  heading: { gap: 12 },
  logo: { width: 100, height: 100, alignSelf: 'center' },
});
