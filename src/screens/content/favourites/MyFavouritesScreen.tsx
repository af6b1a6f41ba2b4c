/*
 * Shows the favourites of a signed-in user in three tabs. The ids in the favourites store,
 * together with the current language, go into three queries, whose results the shared `Cards`
 * component turns into a loading message, an error, an empty state or a list. Each tab brings its
 * own way to key and draw an entry, and its own empty state. Events open in details drawn over the
 * tabs, whereas merchandise leads to another screen.
 */
import { useQuery, type UseQueryResult } from '@tanstack/react-query';
import { useState, type ReactElement } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';

import { RequireAccount } from '../../../components/auth/RequireAccount';
import { BaseScreen } from '../../../components/BaseScreen';
import { MerchCard } from '../../../components/commerce/MerchCard';
import { EmptyState } from '../../../components/EmptyState';
import { LoadError } from '../../../components/LoadError';
import { Loading } from '../../../components/Loading';
import { ScreenHeader } from '../../../components/ScreenHeader';
import { UnderlinedTab } from '../../../components/UnderlinedTab';
import { colors } from '../../../config/theme';
import { useTranslation } from '../../../i18n/i18n';
import { longList } from '../../../platform/longList';
import { navigate } from '../../../routing/navigationRef';
import {
  foodFavourites,
  merchFavourites,
  scheduleFavourites,
} from '../../../services/content/favouritesQueries';
import type { MerchDisplayCard } from '../../../services/shop/merchCards';
import { useFavorites } from '../../../stores/FavoritesStore';
import { foodBoothId } from '../../../utils/foodBooths';
import { BoothCard } from '../booths/BoothCard';
import { LONG_LIST_PROPS } from '../longListProps';
import { ScheduleCard } from '../schedule/ScheduleCard';
import { useEventDetails } from '../schedule/useEventDetails';

/**
 * Sets the order of the tabs and the type of the active one. Each name is also the end of a
 * translation key, such as `favourites.food`, so a new tab needs a text as well as a branch in
 * `Favourites`.
 */
const TABS = ['food', 'events', 'merch'] as const;

/** The user's favourites: programme, food booths and merchandise. */
export function MyFavouritesScreen() {
  // The list is a component of its own inside `RequireAccount`, so that its hooks belong to the
  // part that needs an account.
  const { t } = useTranslation();
  return (
    <RequireAccount>
      <BaseScreen withPadding={false} testID="favourites-screen">
        <ScreenHeader title={t('favourites.myFavourites')} />
        <Favourites />
      </BaseScreen>
    </RequireAccount>
  );
}

/**
 * The preview picture goes first: a card with both a picture and a handle opens the picture. A
 * card with neither does nothing when tapped.
 */
function openMerch({ title, previewImageUrl, handle }: MerchDisplayCard) {
  if (previewImageUrl !== undefined) {
    navigate('MerchImagePreview', { imageUrl: previewImageUrl, title });
  } else if (handle !== undefined) {
    navigate('ScanMock', { collectionHandle: handle, collectionTitle: title });
  }
}

function Favourites() {
  const { t, i18n } = useTranslation();
  const { favorites } = useFavorites();
  // Kept in this component, so the screen starts on food again whenever it is mounted anew.
  const [activeTab, setActiveTab] = useState<(typeof TABS)[number]>('food');
  // The three queries stay mounted whichever tab is open, so a change of tab only changes which
  // result is drawn. Because they are built from `favorites`, a heart tapped on a card leads to
  // new queries on the next render.
  const food = useQuery(foodFavourites(favorites, i18n.language));
  const events = useQuery(scheduleFavourites(favorites, i18n.language));
  const merch = useQuery(merchFavourites(favorites, i18n.language));
  // `details` is rendered after the tabs and outside their conditions, so it doesn't depend on
  // which list is shown.
  const { openDetails, details } = useEventDetails();

  return (
    <>
      <View style={look.tabs} role="tablist">
        {TABS.map((tab) => (
          <UnderlinedTab
            key={tab}
            label={t(`favourites.${tab}`)}
            inCapitals
            selected={tab === activeTab}
            onPress={() => setActiveTab(tab)}
            style={look.tab}
          />
        ))}
      </View>
      {activeTab === 'food' && (
        <Cards
          lookup={food}
          keyOf={foodBoothId}
          draw={(booth) => <BoothCard booth={booth} isFavouriteRow />}
        >
          <EmptyState
            iconName="restaurant-outline"
            title={t('favourites.noFoodFavourited')}
            description={t('favourites.goToFoodToAdd')}
            actionLabel={t('favourites.openFoodBooths')}
            onAction={() => navigate('FoodBoothsEntry')}
          />
        </Cards>
      )}
      {activeTab === 'events' && (
        <Cards
          lookup={events}
          keyOf={({ _id }) => _id}
          draw={(item) => <ScheduleCard item={item} onPress={openDetails} />}
        >
          <EmptyState
            iconName="calendar-outline"
            title={t('favourites.noEventsFavourited')}
            description={t('favourites.goToScheduleToAdd')}
          />
        </Cards>
      )}
      {activeTab === 'merch' && (
        <Cards
          lookup={merch}
          keyOf={({ id }) => id}
          draw={(card) => <MerchCard card={card} onPress={() => openMerch(card)} />}
        >
          <EmptyState
            iconName="shirt-outline"
            title={t('favourites.noMerchFavourited')}
            description={t('favourites.goToMerchToAdd')}
          />
        </Cards>
      )}
      {details}
    </>
  );
}

interface CardsProps<Entry> {
  lookup: UseQueryResult<Entry[]>;
  /**
   * Has to be unique within the list, since it becomes the key of the row.
   */
  keyOf: (entry: Entry) => string;
  draw: (entry: Entry) => ReactElement;
  /** Shown instead of an empty list. */
  children: ReactElement;
}

/**
 * The order of the checks matters. Loading and failure come before the test for an empty list,
 * because `entries` is empty in both cases and the user would be told that there are no
 * favourites.
 */
function Cards<Entry>({ lookup, keyOf, draw, children }: CardsProps<Entry>) {
  const { t } = useTranslation();
  const entries = lookup.data ?? [];

  if (lookup.isLoading) return <Loading message={t('common.loading')} />;
  // A failed refresh keeps the entries that were loaded before. The error takes their place only
  // when there is nothing to show.
  if (lookup.isError && !lookup.data) {
    return <LoadError error={lookup.error} onRetry={lookup.refetch} />;
  }
  // Also reached by a query that is switched off and so has no data, as it is neither loading nor
  // failed.
  if (entries.length === 0) return children;
  // The shared properties come first, so those set here win over them.
  return (
    <FlatList
      {...LONG_LIST_PROPS}
      data={entries}
      keyExtractor={keyOf}
      renderItem={({ item }) => draw(item)}
      contentContainerStyle={look.list}
    />
  );
}

/**
 * In `list`, the padding follows the spread, so it replaces any bottom padding from the shared
 * style.
 */
const look = StyleSheet.create({
  tabs: { flexDirection: 'row', borderBottomWidth: 1, borderBottomColor: colors.gray[800] },
  tab: { flex: 1 },
  list: { ...longList.content, paddingBottom: 24 },
});
