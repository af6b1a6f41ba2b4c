import { queryOptions, useQuery } from '@tanstack/react-query';

import { QUERY_KEYS } from '../../config/queryKeys';
import { NoAnswerError } from '../api/errors';
import { toWalletEventId } from '../content/edition/eventScope';
import { sanityService } from '../content/sanityService';

/** The number that the app's active event has at the back end; null if it has none. */
export const activeWalletEventId = queryOptions({
  queryKey: QUERY_KEYS.activeWalletEventId,
  queryFn: async () => {
    const event = await sanityService.getActiveEvent('en');
    // The festival always has one, so the CMS couldn't be reached.
    if (!event) throw new NoAnswerError();
    return toWalletEventId(event.bookingId) ?? null;
  },
  refetchOnWindowFocus: true,
});

/** Undefined while the number isn't known, and if there is none. */
export const useActiveWalletEventId = (): number | undefined =>
  useQuery(activeWalletEventId).data ?? undefined;
