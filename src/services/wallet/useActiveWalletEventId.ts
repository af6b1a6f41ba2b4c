import { useQuery } from '@tanstack/react-query';

import { QUERY_KEYS } from '../../config/queryKeys';
import { toWalletEventId } from '../content/edition/eventScope';
import { sanityService } from '../content/sanityService';

/** The back end's number of the event that the app shows; nothing while it isn't known. */
export function useActiveWalletEventId(): number | undefined {
  const { data } = useQuery({
    queryKey: QUERY_KEYS.activeWalletEventId,
    queryFn: async () =>
      toWalletEventId((await sanityService.getActiveEvent('en'))?.bookingId) ?? null,
    // Nothing may mean that the CMS couldn't be reached: the next look asks again.
    staleTime: ({ state }) => (state.data === null ? 0 : 300_000),
  });
  return data ?? undefined;
}
