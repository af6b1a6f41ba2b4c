import { useFocusEffect } from '@react-navigation/native';
import { useQueryClient } from '@tanstack/react-query';
import { useCallback, useEffect, useEffectEvent, useRef } from 'react';

import { useRefresh } from '../../components/useRefresh';
import { QUERY_KEYS } from '../../config/queryKeys';
import { ticketsService } from '../../services/tickets/ticketsService';
import { useMyTickets } from '../../stores/useMyTickets';

/** The list of the tickets tab: kept fresh, with what the phone needs to show the codes offline. */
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

  const isSyncing = useRef(false);
  const syncPayloads = useEffectEvent(async () => {
    if (isSyncing.current || tickets.length === 0) return;
    isSyncing.current = true;
    await ticketsService.syncOfflinePayloads(tickets);
    isSyncing.current = false;
  });
  // With every list, though it be the same: the last payloads may have got lost on the way here, or
  // end soon. Where none is due, nothing is asked for.
  useEffect(() => {
    void syncPayloads();
  }, [list.dataUpdatedAt]);

  const { refreshControl } = useRefresh(list.refetch, { cms: true });
  return { list, tickets, refreshControl };
}
