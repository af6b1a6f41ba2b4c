import { useQuery } from '@tanstack/react-query';

import { useTranslation } from '../../../i18n/i18n';
import { distinctIds } from '../../../services/content/sales/ticketCategories';
import type { DiscoverFeedItem } from '../../../services/discover/discoverFeed';
import { ticketTypeRecords, ticketTypesOnSale } from '../../../services/discover/discoverQueries';
import { listedTicketTypes, NOTHING_ON_SALE } from '../../../services/discover/ticketAvailability';
import { firstText } from '../../../utils/text';
import type { ListedTicket } from './ticketOffer';

/** The ticket types of an event. They are shown before their CMS content has loaded. */
export function useEventTickets(item: DiscoverFeedItem) {
  const { language } = useTranslation().i18n;
  const availability = useQuery(ticketTypesOnSale(item));
  const { ticketTypes, maxTicketsPerPerson } =
    (availability.isEnabled ? availability.data : undefined) ?? NOTHING_ON_SALE;
  const listed = listedTicketTypes(ticketTypes, item.ticketTypeIds);
  const codes = distinctIds(listed.map(({ code }) => code));
  const records = useQuery(ticketTypeRecords(item, codes, language));

  const tickets = listed.map((type): ListedTicket => {
    const record = type.code === null ? undefined : records.data?.[type.code];
    return { ...type, name: firstText(record?.name, type.name), record };
  });
  const reload = () =>
    Promise.allSettled(
      [availability, records].filter((query) => query.isEnabled).map((query) => query.refetch()),
    );
  return { tickets, eventCap: maxTicketsPerPerson, isLoading: availability.isLoading, reload };
}
