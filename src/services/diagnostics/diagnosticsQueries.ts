import { queryOptions } from '@tanstack/react-query';

import { diagnosticsService } from './diagnosticsService';

/** The report is only created when the screen opens, or when the user refreshes it. */
export const diagnostics = () =>
  queryOptions({
    queryKey: ['diagnostics'],
    queryFn: async () => ({
      report: await diagnosticsService.getShareableDiagnostics(),
      count: diagnosticsService.getLogCount(),
    }),
    staleTime: Infinity,
    gcTime: 0,
    retry: false,
  });
