/*
 * Shows the result of a submission from the route params alone, without a request of its own. The
 * token gives both the QR code and the short code, and the items are converted to the lines that
 * the card takes.
 */
import { ScrollView, StyleSheet } from 'react-native';

import { BaseScreen } from '../../components/BaseScreen';
import { TZYFooter } from '../../components/cms/PoweredByLogo';
import { ScreenHeader } from '../../components/ScreenHeader';
import { useTranslation } from '../../i18n/i18n';
import type { ScreenProps } from '../../routing/appRoutes';
import { navigate } from '../../routing/navigationRef';
import { toWishlistLine } from '../../services/shop/shopRecords';
import { wishlistShortCode } from '../../services/shop/wishlistDisplay';
import { countUnits } from '../../services/shop/wishlistLimits';
import { WarningLine } from './shopParts';
import { WishlistLinesCard } from './WishlistLines';
import { WishlistQrBlock } from './WishlistQrBlock';

/** Shows the wishlist just submitted, with its QR code. */
export function WishlistResultScreen({ route }: ScreenProps<'WishlistResult'>) {
  const { t } = useTranslation();
  const { qrToken, items } = route.params;
  // The header's back button leads to the collections, not one step back. `isLoading` is not
  // passed to the QR block, so its default of false applies and the code appears without a
  // spinner. The items go through `toWishlistLine` because `WishlistLinesCard` expects the same
  // form as for an earlier wishlist.
  return (
    <BaseScreen withPadding={false} testID="wishlist-result-screen">
      <ScreenHeader
        title={t('shop.rezodovIdoExclusiveShop')}
        onBackPress={() => navigate('ShopCollections')}
      />
      <ScrollView contentContainerStyle={look.content}>
        <WarningLine text={t('shop.wishlistSelectionsNotGuaranteed')} />
        <WishlistQrBlock
          token={qrToken}
          shortCode={wishlistShortCode(qrToken)}
          caption={`${countUnits(items)} ${t('shop.productsSelected')}`}
        />
        <WishlistLinesCard lines={items.map(toWishlistLine)} />
        <TZYFooter />
      </ScrollView>
    </BaseScreen>
  );
}

const look = StyleSheet.create({ content: { gap: 24, padding: 16 } });
