import { queryOptions } from '@tanstack/react-query';

import type { LanguageCode } from '../../i18n/i18n';
import { favouriteBoothIds, foodBoothId } from '../../utils/foodBooths';
import { isScheduleFavourite } from '../../utils/scheduleKeys';
import { isMerchKey } from '../shop/merchCards';
import { favouritesService } from './favouritesService';
import { sanityService } from './sanityService';

/** A query for the records of some favourites. It is disabled while there are none. */
const favouriteRecords = <Entry>(
  kind: string,
  keys: readonly string[],
  language: LanguageCode,
  find: () => Promise<Entry[]>,
  isWanted: (entry: Entry) => boolean,
) =>
  queryOptions<Entry[]>({
    queryKey: ['favourites', kind, keys, language],
    queryFn: find,
    enabled: keys.length > 0,
    // An empty list can also mean that there was no network, so it is stale at once.
    staleTime: ({ state }) => (state.data?.length === 0 ? 0 : 300_000),
    gcTime: 60_000,
    // When a favourite is removed, the other cards stay visible while the list is refetched.
    placeholderData: (before) => {
      const left = before?.filter(isWanted);
      return left?.length === 0 ? undefined : left;
    },
  });

/** The keys of schedule entries have no prefix, so all favourites are tried. */
export const scheduleFavourites = (favourites: readonly string[], language: LanguageCode) =>
  favouriteRecords(
    'schedule',
    favourites,
    language,
    () => favouritesService.getScheduleFavouritesDetails(favourites, language),
    (item) => isScheduleFavourite(item, favourites),
  );

export function foodFavourites(favourites: readonly string[], language: LanguageCode) {
  const ids = favouriteBoothIds(favourites);
  return favouriteRecords(
    'food',
    ids,
    language,
    () => sanityService.getFoodBoothsByIds(ids, language),
    (booth) => ids.includes(foodBoothId(booth)),
  );
}

export function merchFavourites(favourites: readonly string[], language: LanguageCode) {
  const keys = favourites.filter(isMerchKey);
  return favouriteRecords(
    'merch',
    keys,
    language,
    () => favouritesService.getMerchFavouritesDetails(keys, language),
    ({ id }) => keys.includes(id),
  );
}
