import { errorFacts } from '../../utils/logError';
import { asRecord } from '../../utils/record';
import { isFilled } from '../../utils/text';
import { apiClient } from '../api/apiClient';
import { throwIfRefused, unwrapOrThrow } from '../api/envelope';
import { NoAnswerError } from '../api/errors';

const ENDPOINT = '/api/user-service/me/favorites';

/** The favourites of an account. The back end stores their keys as plain strings. */
export class FavoritesService {
  /**
   * Returns null if the list can't be read, which isn't the same as an empty list. Never rejects.
   */
  async getUserFavorites(): Promise<string[] | null> {
    try {
      const { favorites } = asRecord(unwrapOrThrow(await apiClient.get(ENDPOINT)));
      if (!Array.isArray(favorites)) throw new NoAnswerError();
      return favorites.filter(isFilled);
    } catch (error) {
      console.warn('[FavoritesService] Failed to read the favourites', errorFacts(error));
      return null;
    }
  }

  /** Replaces the whole list. */
  async updateFavorites(favorites: readonly string[]): Promise<void> {
    try {
      throwIfRefused(await apiClient.put(ENDPOINT, { favorites }));
    } catch (error) {
      console.warn('[FavoritesService] Failed to send the favourites', errorFacts(error));
      throw error;
    }
  }
}

export const favoritesService = new FavoritesService();
