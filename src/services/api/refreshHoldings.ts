import { queryClient } from '../../config/queryClient';
import { QUERY_KEYS } from '../../config/queryKeys';
import { answerWithin } from '../../utils/answerWithin';

const QUERY_ROOTS = {
  tickets: QUERY_KEYS.ticketsRoot,
  slots: QUERY_KEYS.eventSlotsRoot,
  vouchers: QUERY_KEYS.vouchersRoot,
  walletCards: QUERY_KEYS.walletCardsRoot,
  walletHistory: QUERY_KEYS.walletHistoryRoot,
  pricingSessions: QUERY_KEYS.pricingEligibleSessionsRoot,
  votes: QUERY_KEYS.votingSummaryRoot,
};

export type HoldingKind = keyof typeof QUERY_ROOTS;

/** With its retries a list can take minutes to fail, and a confirmation waits behind it. */
const REFRESH_WAIT_MS = 2000;

/**
 * After something changed what the visitor holds: marks those lists stale and reloads the ones in
 * use. It never rejects, since what the back end has accepted stands whatever becomes of a reload,
 * and a slow reload goes on behind the caller's back.
 */
export async function refreshHoldings(...kinds: HoldingKind[]): Promise<void> {
  const reloads = kinds.map((kind) =>
    queryClient.invalidateQueries({ queryKey: QUERY_ROOTS[kind] }),
  );
  await answerWithin(Promise.allSettled(reloads), REFRESH_WAIT_MS);
}
