import { queryOptions } from '@tanstack/react-query';

import { QUERY_KEYS } from '../../config/queryKeys';
import { logError } from '../../utils/logError';
import { ticketsService } from './ticketsService';

/** All tickets of a visitor, by user id. An older list is replaced as soon as the answer comes. */
export const myTickets = (userKey: string) =>
  queryOptions({
    queryKey: QUERY_KEYS.tickets(userKey),
    queryFn: ({ client, queryKey }) =>
      ticketsService.getMyTickets({
        onLateAnswer: (result) => client.setQueryData(queryKey, result),
      }),
    staleTime: 30_000,
  });

/** What the phone holds of them: the placeholder of `myTickets`. */
export const storedTickets = (userKey: string) =>
  queryOptions({
    queryKey: QUERY_KEYS.storedTickets(userKey),
    queryFn: () => ticketsService.getStoredTickets(),
    staleTime: 0,
  });

/**
 * The code of a ticket. The service knows whether the last one still serves, so it is asked at every
 * opening, but for one that was fetched ahead a moment ago. Until it answers, the last one is shown
 * while its time lasts.
 */
export const ticketQr = (ticketGuid: string) =>
  queryOptions({
    queryKey: QUERY_KEYS.ticketQr(ticketGuid),
    queryFn: () =>
      ticketsService.refreshTicketQR(ticketGuid).catch((error: unknown) => {
        logError('[TicketsService]', 'There is no QR code to show', error);
        throw error;
      }),
    staleTime: 10_000,
    retry: false,
  });
