import { useQuery } from '@tanstack/react-query';

import { QUERY_KEYS } from '../../config/queryKeys';
import { toWalletEventId } from '../content/edition/eventScope';
import { sanityService } from '../content/sanityService';

/** The number that the app's active event has at the back end; undefined while it isn't known. */
export function useActiveWalletEventId(): number | undefined {
  const { data } = useQuery({
    queryKey: QUERY_KEYS.activeWalletEventId,
    queryFn: async () =>
      toWalletEventId((await sanityService.getActiveEvent('en'))?.bookingId) ?? null,
    // Null can also mean that the CMS couldn't be reached, so it is stale at once.
    staleTime: ({ state }) => (state.data === null ? 0 : 300_000),
    refetchOnWindowFocus: true,
  });
  return data ?? undefined;
}
