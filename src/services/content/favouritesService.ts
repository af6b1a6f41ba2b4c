import type { LanguageCode } from '../../i18n/i18n';
import { logError } from '../../utils/logError';
import { isScheduleFavourite } from '../../utils/scheduleKeys';
import { getMerchCards, type MerchDisplayCard } from '../shop/merchCards';
import type { ScheduleItem } from './programme/schedule';
import { getMainSchedule } from './programmeHooks';

async function lookUp<T>(keys: readonly string[], find: () => Promise<T[]>): Promise<T[]> {
  try {
    return keys.length === 0 ? [] : await find();
  } catch (error) {
    logError('[FavouritesService]', 'The favourites could not be looked up', error);
    return [];
  }
}

/** Finds the records of the user's favourites. Unknown keys are ignored. */
export class FavouritesService {
  /** In the order of the programme. */
  getScheduleFavouritesDetails(
    keys: readonly string[],
    language: LanguageCode = 'en',
  ): Promise<ScheduleItem[]> {
    return lookUp(keys, async () =>
      (await getMainSchedule(language)).filter((item) => isScheduleFavourite(item, keys)),
    );
  }

  /** Previews first, then collections. */
  getMerchFavouritesDetails(
    keys: readonly string[],
    language: LanguageCode = 'en',
  ): Promise<MerchDisplayCard[]> {
    return lookUp(keys, async () =>
      (await getMerchCards(language))
        .filter(({ id }) => keys.includes(id))
        .map(({ displayOrder: _order, qrCodeSecret: _secret, ...card }) => card),
    );
  }
}

export const favouritesService = new FavouritesService();
