import { useQuery } from '@tanstack/react-query';

import { eligibleSessions } from '../services/pricing/pricingQueries';
import { useAuthStore } from './AuthStore';

/** The id in the query keys of pricing sessions; empty until a user is signed in. */
export function usePricingUserId(): string {
  const { user, isAuthenticated, isLoading } = useAuthStore();
  return isAuthenticated && !isLoading ? (user?.id ?? '') : '';
}

/** The name-your-price sessions in which the user may take part. */
export const useEligiblePricingSessions = () => useQuery(eligibleSessions(usePricingUserId()));
