import { preferFilledText } from '../../../utils/text';
import type { Maybe } from '../cms/cmsTypes';
import { entryWithKey, readRows } from '../cms/reading';

/** A heading under which the event page lists some of its ticket types. */
export interface TicketCategory {
  _key?: Maybe<string>;
  title: string;
  ticketTypeIds: string[];
}

export interface StoredCategory {
  _key?: Maybe<string>;
  title?: Maybe<string>;
  ticketTypeIds?: Maybe<Maybe<string>[]>;
}

/** Removes empty and duplicate ids. */
export const distinctIds = (ids: Maybe<Maybe<string | number>[]>): string[] => [
  ...new Set((ids ?? []).map((id) => String(id ?? '')).filter((id) => id !== '')),
];

/** Drops categories without a title or ticket types, which would show as an empty heading. */
export function cleanTicketCategories(
  categories: Maybe<Maybe<StoredCategory>[]>,
): TicketCategory[] {
  return readRows(categories, ({ _key, title, ticketTypeIds }) => {
    const category = {
      _key,
      title: preferFilledText(title) ?? '',
      ticketTypeIds: distinctIds(ticketTypeIds),
    };
    return category.title !== '' && category.ticketTypeIds.length > 0 ? category : null;
  });
}

export const withTranslatedCategoryTitles = <T extends StoredCategory>(
  base: Maybe<Maybe<T>[]>,
  translated: Maybe<Maybe<StoredCategory>[]>,
): T[] =>
  readRows(base, (category) => {
    const title = preferFilledText(entryWithKey(translated, category._key)?.title);
    return title === undefined ? category : { ...category, title };
  });

export interface TicketGroup<T> {
  /** Null for the tickets of no category. */
  title: string | null;
  tickets: T[];
}

/** Groups tickets by category. A ticket in several categories is listed in the first one. */
export function groupTicketsByCategory<T extends { code?: Maybe<string | number> }>(
  tickets: Maybe<T[]>,
  categories: Maybe<Maybe<StoredCategory>[]>,
): TicketGroup<T>[] {
  const rest = new Set(tickets);
  const byCode = new Map<string, T>();
  for (const ticket of rest) {
    const code = String(ticket.code ?? '');
    if (code !== '' && !byCode.has(code)) byCode.set(code, ticket);
  }
  const groups: TicketGroup<T>[] = [];
  for (const { title, ticketTypeIds } of cleanTicketCategories(categories)) {
    const own = ticketTypeIds
      .map((id) => byCode.get(id))
      // `delete` returns false if the ticket is already in another group.
      .filter((ticket): ticket is T => ticket !== undefined && rest.delete(ticket));
    if (own.length > 0) groups.push({ title, tickets: own });
  }
  if (rest.size > 0 || groups.length === 0) groups.push({ title: null, tickets: [...rest] });
  return groups;
}
