import { useQuery } from '@tanstack/react-query';

import { QUERY_KEYS } from '../../../config/queryKeys';
import { useTranslation, type LanguageCode } from '../../../i18n/i18n';
import { favouritesService } from '../../../services/content/favouritesService';
import { sanityService } from '../../../services/content/sanityService';
import { isMerchKey } from '../../../services/shop/merchCards';
import { useFavorites } from '../../../stores/FavoritesStore';
import { favouriteBoothIds, foodBoothId } from '../../../utils/foodBooths';
import { isScheduleFavourite } from '../../../utils/scheduleKeys';

/** The records behind some keys of the favourites; off while there are no keys. */
function useLookup<Entry>(
  kind: string,
  keys: readonly string[],
  find: (language: LanguageCode) => Promise<Entry[]>,
  isWanted: (entry: Entry) => boolean,
) {
  const { language } = useTranslation().i18n;
  return useQuery<Entry[]>({
    queryKey: QUERY_KEYS.favourites(kind, keys, language),
    queryFn: () => find(language),
    enabled: keys.length > 0,
    // Nothing may mean that there was no network: the next look asks again.
    staleTime: ({ state }) => (state.data?.length === 0 ? 0 : 300_000),
    gcTime: 60_000,
    // A cleared heart takes its card away and leaves the others where they are.
    placeholderData: (before) => {
      const left = before?.filter(isWanted);
      return left?.length === 0 ? undefined : left;
    },
  });
}

/** The key of an entry has no form of its own, so all keys are tried. */
export function useScheduleFavouritesDetails() {
  const { favorites } = useFavorites();
  return useLookup(
    'schedule',
    favorites,
    (language) => favouritesService.getScheduleFavouritesDetails(favorites, language),
    (item) => isScheduleFavourite(item, favorites),
  );
}

export function useFoodFavouritesDetails() {
  const ids = favouriteBoothIds(useFavorites().favorites);
  return useLookup(
    'food',
    ids,
    (language) => sanityService.getFoodBoothsByIds(ids, language),
    (booth) => ids.includes(foodBoothId(booth)),
  );
}

export function useMerchFavouritesDetails() {
  const keys = useFavorites().favorites.filter(isMerchKey);
  return useLookup(
    'merch',
    keys,
    (language) => favouritesService.getMerchFavouritesDetails(keys, language),
    ({ id }) => keys.includes(id),
  );
}
