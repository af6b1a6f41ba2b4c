import { useFocusEffect } from '@react-navigation/native';
import { useQueryClient } from '@tanstack/react-query';
import { useCallback, useEffect, useEffectEvent, useRef } from 'react';

import { QUERY_KEYS } from '../../config/queryKeys';
import type { WalletTicket } from '../../services/tickets/ticketRecord';
import { ticketsService } from '../../services/tickets/ticketsService';
import { useMyTickets } from '../../stores/useMyTickets';
import { useRefresh } from '../useRefresh';

/** The user's tickets. Also stores what the phone needs to show their codes offline. */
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

  /** If new lists arrive while a sync is running, only the latest is synced afterwards. */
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
  // Runs after every fetch, even if the list is unchanged: the last payloads may have been lost on
  // the way, or may expire soon. If none is due, no request is sent.
  useEffect(() => {
    void syncPayloads();
  }, [list.dataUpdatedAt]);

  const { refreshControl } = useRefresh(list.refetch, { cms: true });
  return { list, tickets, refreshControl };
}
