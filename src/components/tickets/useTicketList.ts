import { renewQueries } from '../../config/queryClient';
import { QUERY_KEYS } from '../../config/queryKeys';
import { useMyTickets } from '../../stores/useMyTickets';
import { useOnScreenFocus } from '../useOnScreenFocus';
import { useRefresh } from '../useRefresh';

/** The user's tickets. A friend can accept or send one at any time. */
export function useTicketList() {
  const { list, tickets } = useMyTickets(300_000);
  useOnScreenFocus(() => renewQueries(QUERY_KEYS.ticketsRoot));
  const { refreshControl } = useRefresh(list.refetch, { cms: true });
  return { list, tickets, refreshControl };
}
