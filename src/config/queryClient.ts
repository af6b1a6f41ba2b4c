import { QueryClient, type QueryKey } from '@tanstack/react-query';

import { API_CONFIG } from './constants';

const MINUTE = 60_000;

export const queryClient = new QueryClient({
  defaultOptions: {
    queries: {
      retry: API_CONFIG.RETRY_ATTEMPTS,
      retryDelay: (failures) => Math.min(API_CONFIG.RETRY_DELAY * 2 ** failures, 30_000),
      staleTime: 5 * MINUTE,
      gcTime: 10 * MINUTE,
      // Queries run offline too, since the services can answer from what is stored on the phone.
      networkMode: 'always',
      // Home stays mounted for days, so its queries set this to true: on a return to the app, they
      // fetch what is old or has failed.
      refetchOnWindowFocus: false,
      refetchOnMount: true,
      refetchOnReconnect: true,
    },
    mutations: {
      retry: 1,
      retryDelay: API_CONFIG.RETRY_DELAY,
      // Offline, a mutation fails at once. A paused one would be sent later, when the user no
      // longer expects it.
      networkMode: 'always',
    },
  },
});

/**
 * Marks the queries whose keys begin with one of these as old, and refetches those in use. One that
 * is being fetched isn't started again.
 */
export function renewQueries(...keys: QueryKey[]): void {
  for (const queryKey of keys) {
    void queryClient.invalidateQueries({ queryKey }, { cancelRefetch: false });
  }
}
