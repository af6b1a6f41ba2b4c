import { useFocusEffect } from '@react-navigation/native';
import { useQueryClient } from '@tanstack/react-query';
import { useCallback } from 'react';

import { QUERY_KEYS } from '../../config/queryKeys';
import { useMyTickets } from '../../stores/useMyTickets';
import { useRefresh } from '../useRefresh';

/** The user's tickets, which are refetched each time the screen gains focus. */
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

  const { refreshControl } = useRefresh(list.refetch, { cms: true });
  return { list, tickets, refreshControl };
}
