import { queryOptions } from '@tanstack/react-query';

import { QUERY_KEYS } from '../../config/queryKeys';
import { logError } from '../../utils/logError';
import { ticketsService } from './ticketsService';

/**
 * A user's tickets. If the service returns the stored list first, the new one replaces it once it
 * arrives.
 */
export const myTickets = (userKey: string) =>
  queryOptions({
    queryKey: QUERY_KEYS.tickets(userKey),
    queryFn: ({ client, queryKey }) =>
      ticketsService.getMyTickets({
        onLateAnswer: (result) => client.setQueryData(queryKey, result),
      }),
    staleTime: 30_000,
    // Without a network, the stored list counts as fresh too.
    refetchOnReconnect: 'always',
  });

/** The stored tickets, as the placeholder data of `myTickets`. */
export const storedTickets = (userKey: string) =>
  queryOptions({
    queryKey: ['storedTickets', userKey],
    queryFn: () => ticketsService.getStoredTickets(),
    staleTime: 0,
  });

/**
 * The QR code of a ticket. It is fetched each time the ticket opens, unless it was prefetched just
 * before, since only the service knows whether the last code can still be used. Until then the last
 * code shows while it is valid.
 */
export const ticketQr = (ticketGuid: string) =>
  queryOptions({
    queryKey: ['ticketQr', ticketGuid],
    queryFn: () =>
      ticketsService.refreshTicketQR(ticketGuid).catch((error: unknown) => {
        logError('[TicketsService]', 'There is no QR code to show', error);
        throw error;
      }),
    staleTime: 10_000,
    retry: false,
  });
