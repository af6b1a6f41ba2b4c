import { useFocusEffect } from '@react-navigation/native';
import { useQueryClient } from '@tanstack/react-query';
import { useCallback, useEffect, useEffectEvent, useRef } from 'react';

import { QUERY_KEYS } from '../../config/queryKeys';
import type { WalletTicket } from '../../services/tickets/ticketRecord';
import { ticketsService } from '../../services/tickets/ticketsService';
import { useMyTickets } from '../../stores/useMyTickets';
import { useRefresh } from '../useRefresh';

/** The list behind tickets and bookings: kept fresh, with what the phone needs to show the codes offline. */
export function useTicketList() {
  const queryClient = useQueryClient();
  const { list, tickets } = useMyTickets(300_000);

  useFocusEffect(
    useCallback(() => {
      void queryClient.invalidateQueries(
        { queryKey: QUERY_KEYS.ticketsRoot },
        { cancelRefetch: false },
      );
    }, [queryClient]),
  );

  /** Of the lists that come while a sync runs, the last one is synced after it. */
  const sync = useRef<{ isRunning: boolean; next?: WalletTicket[] }>({ isRunning: false });
  const syncPayloads = useEffectEvent(async () => {
    if (tickets.length === 0) return;
    sync.current.next = tickets;
    if (sync.current.isRunning) return;
    sync.current.isRunning = true;
    while (sync.current.next) {
      const due = sync.current.next;
      sync.current.next = undefined;
      await ticketsService.syncOfflinePayloads(due);
    }
    sync.current.isRunning = false;
  });
  // With every list, though it be the same: the last payloads may have got lost on the way here, or
  // end soon. Where none is due, nothing is asked for.
  useEffect(() => {
    void syncPayloads();
  }, [list.dataUpdatedAt]);

  const { refreshControl } = useRefresh(list.refetch, { cms: true });
  return { list, tickets, refreshControl };
}
