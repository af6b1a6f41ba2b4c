import { queryOptions } from '@tanstack/react-query';

import { QUERY_KEYS } from '../../config/queryKeys';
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
