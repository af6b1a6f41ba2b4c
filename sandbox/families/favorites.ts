/*
 * Keeps one list per visitor in memory. A PUT replaces the whole list, and only if each entry is a
 * string; before the first PUT, a GET answers with an empty list.
 */
import { readBody, refuse, success } from '../http.ts';
import type { Family } from '../state.ts';

/** Each visitor's favourites, as a list of strings. `userService.ts` requires the sign-in. */
export const favorites: Family = (app) => {
  const lists = new Map<string, unknown[]>();

  app
    .get('/api/user-service/me/favorites', (c) =>
      success(c, { favorites: lists.get(c.var.visitor.id) ?? [] }),
    )
    .put(async (c) => {
      const { favorites: list } = await readBody(c);
      if (!Array.isArray(list) || list.some((key) => typeof key !== 'string')) {
        throw refuse(400, 'INVALID_FIELD', '"favorites" must be a list of texts');
      }
      lists.set(c.var.visitor.id, list);
      return success(c);
    });
};
