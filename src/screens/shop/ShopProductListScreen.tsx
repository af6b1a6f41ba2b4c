/*
 * Shows the products of one collection in two columns, below the rules and a filter by type, and
 * opens a sheet for the product that is tapped. The picked units live in the wishlist store: this
 * screen reads them for the counts on the cards and in the footer, and writes the collection's
 * handle, title and limit there. The filter and the sheet are local state. The footer, with its
 * ways to clear or view the wishlist, is there only while the store counts at least one item.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';

import { BaseScreen } from '../../components/BaseScreen';
import { Button } from '../../components/Button';
import { showAppAlert } from '../../components/dialogs/AppAlert';
import { Loading } from '../../components/Loading';
import { ScreenHeader } from '../../components/ScreenHeader';
import { useTranslation } from '../../i18n/i18n';
import type { ScreenProps } from '../../routing/appRoutes';
import { navigate } from '../../routing/navigationRef';
import { collectionProducts } from '../../services/shop/shopQueries';
import type { ShopProduct } from '../../services/shop/shopRecords';
import { unitsOfProduct } from '../../services/shop/wishlistLimits';
import { useWishlist } from '../../stores/WishlistStore';
import { firstText, isFilled } from '../../utils/text';
import { ProductCard } from './ProductCard';
import { ProductDetailsModal } from './ProductDetailsModal';
import { shopLook } from './shopParts';
import { TypeChips } from './TypeChips';
import { useShopQuery } from './useShopQuery';
import { WishlistRules } from './WishlistRules';

/** The products of a collection, to add to the wishlist. */
export function ShopProductListScreen({ route }: ScreenProps<'ShopProductList'>) {
  const { collectionHandle, collectionTitle } = route.params;
  const { t, i18n } = useTranslation();
  const { data, isLoading } = useShopQuery(collectionProducts(collectionHandle, i18n.language));
  // The limit has three states: undefined is not known yet, null is a loaded answer without a
  // limit, and a number is the limit itself.
  useRecordedCollection(
    collectionHandle,
    collectionTitle,
    isLoading ? undefined : data?.collectionLimit,
  );

  const { wishlistItems, totalItemsCount } = useWishlist();
  // Undefined lists all types, as in `TypeChips`.
  const [type, setType] = useState<string>();
  // Closing changes only `isVisible` and keeps the product, so the sheet still has its content
  // while it disappears.
  const [sheet, setSheet] = useState<{ product?: ShopProduct; isVisible: boolean }>({
    isVisible: false,
  });

  const products = data?.products ?? [];
  // Products without a variant are left out, whatever the filter. With two shirts, one of them
  // without variants, and a cap, the type of the shirts lists one product. `TypeChips` gets the
  // unfiltered `products`, or else choosing one type would remove the chips of the others.
  const listed = products.filter(
    ({ variants, productType }) =>
      variants.edges.length > 0 && (type === undefined || productType === type),
  );

  return (
    <BaseScreen withPadding={false} testID="products-screen">
      <ScreenHeader title={firstText(collectionTitle, t('shop.rezodovIdoExclusiveShop'))} />
      {isLoading ? (
        <Loading />
      ) : (
        <FlatList
          data={listed}
          numColumns={2}
          keyExtractor={({ id }) => id}
          renderItem={({ item: product }) => (
            <ProductCard
              product={product}
              unitsPicked={unitsOfProduct(wishlistItems, product.id)}
              onPress={() => setSheet({ product, isVisible: true })}
            />
          )}
          ListHeaderComponent={
            <>
              <WishlistRules rules={data?.rules ?? null} />
              <TypeChips products={products} selected={type} onSelect={setType} />
            </>
          }
          columnWrapperStyle={look.gridRow}
        />
      )}
      {totalItemsCount > 0 && <WishlistFooter />}
      <ProductDetailsModal {...sheet} onClose={() => setSheet({ ...sheet, isVisible: false })} />
    </BaseScreen>
  );
}

/**
 * Stores the current collection and its limit in the wishlist store, and again whenever that was
 * cleared. Otherwise the next wishlist would have no limit and no collection. `limit` is undefined
 * until it has loaded.
 */
function useRecordedCollection(handle: string, title: string, limit: number | null | undefined) {
  // The effect does not read `recorded` itself but has it as a dependency, so that a reset to null
  // runs it again.
  const { collectionHandle: recorded, setCollectionInfo, setCollectionLimit } = useWishlist();
  // The list of another collection may be open above this one, and must not be overwritten.
  const isInCharge = useIsFocused() || recorded === null || recorded === handle;

  useEffect(() => {
    // Say list B is open above list A and B is recorded: A is neither focused nor recorded, so it
    // writes nothing. When B closes, A gains the focus and records itself again. With the summary
    // above A, A is still the recorded one and stays in charge without the focus.
    if (!isInCharge) return;
    // The title comes with the route and can be stored at once, while the limit arrives later. The
    // two are therefore written separately, and a missing title does not hold back the limit.
    if (isFilled(handle) && isFilled(title)) setCollectionInfo(handle, title);
    // Null has to pass, as it replaces the limit of an earlier collection. Undefined must not,
    // since nothing is known yet.
    if (limit !== undefined) setCollectionLimit(limit);
  }, [isInCharge, recorded, handle, title, limit, setCollectionInfo, setCollectionLimit]);
}

function WishlistFooter() {
  const { t } = useTranslation();
  const { totalItemsCount, clearWishlist } = useWishlist();
  // Nothing is cleared until the second button of the alert is pressed. There is no navigation
  // afterwards: the footer goes away by itself once the count in the store is 0.
  const askToClear = () =>
    showAppAlert(t('shop.clearWishlistTitle'), t('shop.clearWishlistMessage'), [
      { text: t('common.cancel'), style: 'cancel' },
      { text: t('common.clear', 'Clear'), onPress: clearWishlist },
    ]);

  return (
    <View style={shopLook.footer}>
      <Button title={t('shop.clearMyList')} onPress={askToClear} />
      <Button
        variant="light"
        title={`${t('shop.viewWishlistSummary')} (${totalItemsCount})`}
        onPress={() => navigate('WishlistSummary')}
      />
    </View>
  );
}

const look = StyleSheet.create({ gridRow: { gap: 12, paddingHorizontal: 16, paddingBottom: 20 } });
