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

/** With its retries a list can take minutes to fail, while a confirmation screen waits for it. */
const REFRESH_WAIT_MS = 2000;

/**
 * Marks the user's tickets, points and so on as stale after a change, and refetches the lists in
 * use. Never rejects, since a failed refetch doesn't undo what the back end has accepted. A slow
 * refetch continues in the background.
 */
export async function refreshHoldings(...kinds: HoldingKind[]): Promise<void> {
  const reloads = kinds.map((kind) =>
    queryClient.invalidateQueries({ queryKey: QUERY_ROOTS[kind] }),
  );
  await answerWithin(Promise.allSettled(reloads), REFRESH_WAIT_MS);
}
