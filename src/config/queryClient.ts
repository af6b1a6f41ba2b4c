import { QueryClient } from '@tanstack/react-query';

import { API_CONFIG } from './constants';

const MINUTE = 60_000;

export const queryClient = new QueryClient({
  defaultOptions: {
    queries: {
      retry: API_CONFIG.RETRY_ATTEMPTS,
      retryDelay: (failures) => Math.min(API_CONFIG.RETRY_DELAY * 2 ** failures, 30_000),
      staleTime: 5 * MINUTE,
      gcTime: 10 * MINUTE,
      // The services know what is stored on the phone, so they are asked without a network too.
      networkMode: 'always',
      refetchOnWindowFocus: false,
      refetchOnMount: true,
      refetchOnReconnect: true,
    },
    mutations: {
      retry: 1,
      retryDelay: API_CONFIG.RETRY_DELAY,
      // A paused mutation would go out by itself, long after the person gave up on it.
      networkMode: 'always',
    },
  },
});
