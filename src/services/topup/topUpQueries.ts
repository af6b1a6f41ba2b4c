import { queryOptions } from '@tanstack/react-query';

import { logError } from '../../utils/logError';
import { sanityService } from '../content/sanityService';
import { ticketsService } from '../tickets/ticketsService';
import { excludeHiddenTopUps } from './cartRules';
import { topUpService } from './topUpService';

async function fetchOffers() {
  try {
    const [topUps, hiddenIds, tickets] = await Promise.all([
      topUpService.fetchTopUps(),
      sanityService.getHiddenTopUpIds(),
      ticketsService.getMyTickets().then(
        ({ data }) => data.items,
        () => [],
      ),
    ]);
    return { topUps: excludeHiddenTopUps(topUps, hiddenIds), tickets };
  } catch (error) {
    logError('[TopUpList]', 'Failed to load the top-ups', error);
    throw error;
  }
}

/**
 * The top-ups on sale, and the tickets that they can be for. Never cached, since the stock changes.
 */
export const topUpOffers = (userKey: string, language: string) =>
  queryOptions({
    queryKey: ['topUpOffers', userKey, language],
    queryFn: fetchOffers,
    staleTime: 0,
    gcTime: 0,
    retry: false,
  });

/** The packages on sale. The points cards show their partner logos. */
export const topUpPackages = (memberId: string, language: string) =>
  queryOptions({
    queryKey: ['benefitBrandMarks', memberId, language],
    queryFn: () => topUpService.getAvailableTopUps(),
    staleTime: 60_000,
  });
