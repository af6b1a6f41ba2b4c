/*
 * Lists merchandise cards and sends each tap on by what the card carries: a collection handle
 * leads to the scan screen, a picture alone to the image preview. The query belongs to
 * `MerchList`, so it starts when the list is rendered inside `RequireAccount`, not with the screen
 * itself. The button for the terms ends the list, and is there for an empty list too.
 */
import { FlatList, StyleSheet, Text } from 'react-native';

import { RequireAccount } from '../../components/auth/RequireAccount';
import { BaseScreen } from '../../components/BaseScreen';
import { Button } from '../../components/Button';
import { MerchCard } from '../../components/commerce/MerchCard';
import { EmptyState } from '../../components/EmptyState';
import { Loading } from '../../components/Loading';
import { ScreenHeader } from '../../components/ScreenHeader';
import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { longList } from '../../platform/longList';
import type { ScreenProps } from '../../routing/appRoutes';
import { navigate } from '../../routing/navigationRef';
import type { MerchDisplayCard } from '../../services/shop/merchCards';
import { merchCards } from '../../services/shop/shopQueries';
import { useShopQuery } from './useShopQuery';

/** The shop's first screen: merchandise to view, and collections to pick from. */
export function ShopCollectionsScreen({ navigation }: ScreenProps<'ShopCollections'>) {
  const { t } = useTranslation();
  return (
    <RequireAccount>
      <BaseScreen withPadding={false} testID="shop-screen">
        {/* On the first screen of the shop's stack, this returns to the main stack's tabs. */}
        <ScreenHeader title={t('shop.merchPreview')} onBackPress={() => navigation.popToTop()} />
        <MerchList />
      </BaseScreen>
    </RequireAccount>
  );
}

/**
 * The handle takes precedence: a card with both a handle and a preview picture opens `ScanMock`. A
 * card with neither does nothing when tapped.
 */
function open({ title, handle, qrCodeSecret, previewImageUrl }: MerchDisplayCard) {
  if (handle !== undefined) {
    // The secret is passed on as it is, filled or not. `ScanMock` shows the scanner only if it is
    // filled, and otherwise goes straight to the lookup.
    navigate('ScanMock', { collectionHandle: handle, collectionTitle: title, qrCodeSecret });
  } else if (previewImageUrl !== undefined) {
    navigate('MerchImagePreview', { imageUrl: previewImageUrl, title });
  }
}

function MerchList() {
  const { t, i18n } = useTranslation();
  // The language is part of the query, so after a change of language the cards are asked for in
  // the new one.
  const { data: cards, isLoading } = useShopQuery(merchCards(i18n.language));

  // Without this return, the list would say that there is no merchandise while the cards are still
  // on their way. If `cards` is still undefined after loading, FlatList treats it as an empty list
  // and shows the `EmptyState`.
  if (isLoading) return <Loading />;
  return (
    <FlatList
      data={cards}
      keyExtractor={({ id }) => id}
      renderItem={({ item }) => (
        <MerchCard card={item} onPress={() => open(item)}>
          {item.type === 'collection' && (
            <Text style={look.status}>{t('shop.wishlistAvailable')}</Text>
          )}
        </MerchCard>
      )}
      ListEmptyComponent={
        <EmptyState
          iconName="shirt-outline"
          title={t('shop.noMerchPreview')}
          fillContainer={false}
        />
      }
      ListFooterComponent={
        <Button
          title={t('homeScreen.footer.merchTerms')}
          onPress={() => navigate('TermsConditions', { documentType: 'merch' })}
        />
      }
      ListFooterComponentStyle={look.terms}
      contentContainerStyle={longList.content}
    />
  );
}

const look = StyleSheet.create({
  status: { ...font('semibold', 12, 18), color: colors.status.active },
  terms: { paddingHorizontal: 16, paddingVertical: 24 },
});
