import { useQuery } from '@tanstack/react-query';

import { myTickets, storedTickets } from '../services/tickets/ticketQueries';
import type { WalletTicket } from '../services/tickets/ticketRecord';
import { useAuthStore, useRequireAuth } from './AuthStore';

const NO_TICKETS: WalletTicket[] = [];

/** The user's tickets, including bookings. */
export function useMyTickets(refetchInterval?: number) {
  const isSignedIn = useRequireAuth();
  const userId = useAuthStore().user?.id ?? '';
  const enabled = isSignedIn && userId !== '';
  const stored = useQuery({ ...storedTickets(userId), enabled });
  const list = useQuery({
    ...myTickets(userId),
    enabled,
    placeholderData: stored.data ?? undefined,
    refetchInterval,
  });
  return { list, tickets: list.data?.data.items ?? NO_TICKETS };
}
