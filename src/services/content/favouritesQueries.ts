import { queryOptions } from '@tanstack/react-query';

import type { LanguageCode } from '../../i18n/i18n';
import { favouriteBoothIds, foodBoothId } from '../../utils/foodBooths';
import { isScheduleFavourite } from '../../utils/scheduleKeys';
import { isMerchKey } from '../shop/merchCards';
import { favouritesService } from './favouritesService';
import { sanityService } from './sanityService';

/** The records behind some keys of the favourites; off while there are no keys. */
const recordsBehind = <Entry>(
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
    // A cleared heart takes its card away and leaves the others where they are.
    placeholderData: (before) => {
      const left = before?.filter(isWanted);
      return left?.length === 0 ? undefined : left;
    },
  });

/** The key of an entry has no form of its own, so all keys are tried. */
export const scheduleFavourites = (favourites: readonly string[], language: LanguageCode) =>
  recordsBehind(
    'schedule',
    favourites,
    language,
    () => favouritesService.getScheduleFavouritesDetails(favourites, language),
    (item) => isScheduleFavourite(item, favourites),
  );

export function foodFavourites(favourites: readonly string[], language: LanguageCode) {
  const ids = favouriteBoothIds(favourites);
  return recordsBehind(
    'food',
    ids,
    language,
    () => sanityService.getFoodBoothsByIds(ids, language),
    (booth) => ids.includes(foodBoothId(booth)),
  );
}

export function merchFavourites(favourites: readonly string[], language: LanguageCode) {
  const keys = favourites.filter(isMerchKey);
  return recordsBehind(
    'merch',
    keys,
    language,
    () => favouritesService.getMerchFavouritesDetails(keys, language),
    ({ id }) => keys.includes(id),
  );
}
