import { queryOptions, type QueryState } from '@tanstack/react-query';

import { QUERY_KEYS } from '../../config/queryKeys';
import type { LanguageCode } from '../../i18n/i18n';
import { textOf } from '../../utils/text';
import type { CmsTicketType } from '../content/sales/ticketTypes';
import { sanityService } from '../content/sanityService';
import { isSellable, type DiscoverFeedItem } from './discoverFeed';
import { discoverService } from './discoverService';

const HALF_HOUR_MS = 1_800_000;

/**
 * Whether the events are fetched again on a return to the app or the network. The price of each is
 * a call of its own, and whoever returns mostly shows a ticket.
 */
function isDue({ state }: { state: QueryState<DiscoverFeedItem[]> }): boolean {
  const { data = [], dataUpdatedAt } = state;
  // A missing price may have failed to load.
  const isComplete = data.every((item) => item.fromPrice !== null || !isSellable(item));
  return data.length === 0 || !isComplete || Date.now() - dataUpdatedAt > HALF_HOUR_MS;
}

export const discoverFeed = (place: 'home' | 'list', language: LanguageCode) =>
  queryOptions({
    queryKey: [...QUERY_KEYS.discoverRoot, 'feed', place, language],
    queryFn: () => discoverService.getDiscoverFeed(language),
    // An empty list can also mean that the CMS couldn't be reached, so it is stale at once.
    staleTime: ({ state }) => (state.data?.length === 0 ? 0 : 60_000),
    refetchOnWindowFocus: isDue,
    refetchOnReconnect: isDue,
  });

/**
 * Not fetched again on a return to the app: tickets that the buyer holds meanwhile would read as
 * sold out.
 */
export const ticketTypesOnSale = (item: DiscoverFeedItem) =>
  queryOptions({
    queryKey: [...QUERY_KEYS.discoverRoot, 'types', item.eventId],
    queryFn: () => discoverService.fetchEventTicketAvailability(textOf(item.eventId)),
    enabled: isSellable(item) && textOf(item.eventId) !== '',
    staleTime: 30_000,
    retry: false,
  });

/** The CMS records of these ticket types, by their codes. */
export const ticketTypeRecords = (
  { eventRef, eventId }: DiscoverFeedItem,
  codes: string[],
  language: LanguageCode,
) =>
  queryOptions({
    queryKey: [...QUERY_KEYS.discoverRoot, 'ticketCms', language, eventRef, codes.join(',')],
    queryFn: async () => {
      const scope = { parentEventId: eventRef, bookingId: eventId };
      const records: Record<string, CmsTicketType> = {};
      await Promise.all(
        codes.map(async (code) => {
          const record = await sanityService.getTicketTypeByCode(code, language, scope);
          if (record) records[code] = record;
        }),
      );
      return records;
    },
    enabled: codes.length > 0,
    staleTime: 300_000,
  });
