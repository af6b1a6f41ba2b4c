import { useIsFocused } from '@react-navigation/native';
import { FlatList, StyleSheet, Text, View } from 'react-native';

import { RequireAccount } from '../../components/auth/RequireAccount';
import { BaseScreen } from '../../components/BaseScreen';
import { EmptyState } from '../../components/EmptyState';
import { LoadError } from '../../components/LoadError';
import { Loading } from '../../components/Loading';
import { QrGlyphIcon } from '../../components/qr/QrGlyphIcon';
import { ScreenHeader } from '../../components/ScreenHeader';
import { Thumbnail } from '../../components/Thumbnail';
import { Touchable } from '../../components/Touchable';
import { borderRadius, colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import type { ScreenProps } from '../../routing/appRoutes';
import { navigate } from '../../routing/navigationRef';
import type { CollectionMetadata } from '../../services/content/sales/shopContent';
import { myWishlists } from '../../services/shop/shopQueries';
import type { Wishlist } from '../../services/shop/shopRecords';
import {
  collectionDisplay,
  usedNoteKey,
  wishlistShortCode,
} from '../../services/shop/wishlistDisplay';
import { useMemberId } from '../../stores/useMemberId';
import { logError } from '../../utils/logError';
import { shopLook } from './shopParts';
import { useShopQuery } from './useShopQuery';

/** The user's submitted wishlists. */
export function MyWishlistScreen({ navigation }: ScreenProps<'WishlistLanding'>) {
  const { t } = useTranslation();
  return (
    <RequireAccount>
      <BaseScreen withPadding={false} testID="wishlists-screen">
        <ScreenHeader title={t('wishlist.title')} onBackPress={() => navigation.popToTop()} />
        <Wishlists />
      </BaseScreen>
    </RequireAccount>
  );
}

function Wishlists() {
  const { t, i18n } = useTranslation();
  const { data, isLoading, error, refetch } = useShopQuery(
    // Disabled without the focus, so that it refetches on return: the till may have used a
    // wishlist.
    { ...myWishlists(useMemberId(), i18n.language), enabled: useIsFocused() },
    (failure) => logError('[MyWishlistScreen]', 'Failed to load wishlists', failure),
  );
  const { wishlists = [], collections = [] } = data ?? {};

  if (isLoading && wishlists.length === 0) return <Loading />;
  if (error && wishlists.length === 0) return <LoadError error={error} onRetry={refetch} />;
  return (
    <FlatList
      data={wishlists}
      keyExtractor={({ wishlist_id }) => wishlist_id}
      renderItem={({ item }) => <WishlistCard wishlist={item} collections={collections} />}
      ListHeaderComponent={<Text style={[shopLook.note, look.hint]}>{t('wishlist.timeHint')}</Text>}
      ListEmptyComponent={
        <EmptyState
          iconName="shirt-outline"
          title={t('wishlist.noUpcomingWishlists')}
          actionLabel={t('wishlist.preview')}
          onAction={() => navigate('ShopCollections')}
          fillContainer={false}
        />
      }
      contentContainerStyle={look.list}
    />
  );
}

interface WishlistCardProps {
  wishlist: Wishlist;
  collections: readonly CollectionMetadata[];
}

function WishlistCard({ wishlist, collections }: WishlistCardProps) {
  const { t } = useTranslation();
  const { title, imageUrl } = collectionDisplay(
    wishlist,
    collections,
    t('wishlist.defaultCollectionTitle'),
  );
  const usedNote = usedNoteKey(wishlist);
  return (
    <Touchable
      style={[shopLook.card, shopLook.row, look.card]}
      onPress={() => navigate('WishlistDetail', { wishlist })}
      testID="wishlist-card"
    >
      <Thumbnail uri={imageUrl} size={76} icon="shirt-outline" />
      <View style={shopLook.rowWords}>
        <Text style={shopLook.heading}>{title}</Text>
        <Text style={shopLook.note}>
          {wishlist.items.length} {t('wishlist.productsSelected')}
        </Text>
        <Text style={shopLook.body}>#{wishlistShortCode(wishlist.qr_code_token)}</Text>
        {usedNote !== undefined && <Text style={[shopLook.note, look.used]}>{t(usedNote)}</Text>}
      </View>
      <View style={look.badge} aria-hidden>
        <Text style={shopLook.body}>1</Text>
        <QrGlyphIcon />
      </View>
    </Touchable>
  );
}

const look = StyleSheet.create({
  list: { gap: 12, paddingTop: 8, paddingBottom: 24 },
  hint: { paddingHorizontal: 16, textAlign: 'center' },
  card: { marginHorizontal: 16, padding: 11 },
  used: { color: colors.status.pending },
  badge: {
    alignSelf: 'flex-end',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 10,
    paddingVertical: 4,
    borderRadius: borderRadius.full,
    backgroundColor: colors.background.control,
  },
});
