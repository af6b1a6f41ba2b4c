import { createContext, type ReactNode, useContext, useEffect, useMemo, useState } from 'react';

import { personId } from '../services/session/sessionUser';
import { stateRegistry } from '../services/session/stateRegistry';
import { FavoritesList } from '../services/user/favoritesList';
import { useAuthStore } from './AuthStore';

/**
 * One list holds all kinds of favourites. A key is a schedule entry's id, "brand:" and a booth's
 * id, "preview-" and a card's order and position, or a shop collection's id.
 */
interface Favorites {
  /** In the order they were added. */
  favorites: readonly string[];
  isFavorite(key: string): boolean;
  toggleFavorite(key: string): void;
}

const FavoritesContext = createContext<Favorites>({
  favorites: [],
  isFavorite: () => false,
  toggleFavorite: () => undefined,
});

export function FavoritesProvider({ children }: { children: ReactNode }) {
  const { user, isAuthenticated, isLoading } = useAuthStore();
  const [favorites, setFavorites] = useState<readonly string[]>([]);
  const [list] = useState(() => new FavoritesList(setFavorites));

  // Depends on `user` too, since a new user record may belong to a new session.
  useEffect(() => {
    if (!isLoading) list.follow(isAuthenticated ? personId(user) : null);
  }, [list, isAuthenticated, isLoading, user]);

  useEffect(() => stateRegistry.register('Favorites', () => list.clear()), [list]);

  const [toggleFavorite] = useState(() => (key: string) => list.toggle(key));
  const value = useMemo<Favorites>(
    () => ({
      favorites,
      isFavorite: (key) => favorites.includes(key),
      toggleFavorite,
    }),
    [favorites, toggleFavorite],
  );
  return <FavoritesContext value={value}>{children}</FavoritesContext>;
}

/** Outside the provider the list is empty, and nothing can be added. */
export const useFavorites = (): Favorites => useContext(FavoritesContext);
