import { queryOptions } from '@tanstack/react-query';

import { ticketsService } from '../tickets/ticketsService';

/** Never cached, since the fee rises with each transfer. */
export const nextTransferFee = (ticketGuid: string) =>
  queryOptions({
    queryKey: ['transferFee', ticketGuid],
    queryFn: () => ticketsService.getNextTransferFee(ticketGuid),
    gcTime: 0,
    staleTime: 0,
    retry: false,
    refetchOnReconnect: false,
  });
