import { useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';

import { QUERY_KEYS } from '../config/queryKeys';
import { sanityService } from '../services/content/sanityService';
import { logError } from '../utils/logError';
import { PullToRefresh } from './PullToRefresh';

interface RefreshOptions {
  /** For pages with CMS content: also marks the cached content as stale. */
  cms?: boolean;
}

/**
 * Pull to refresh. The shown content stays while `reload` runs, and after it has failed. `refresh`
 * never rejects, so a retry button can call it too.
 */
export function useRefresh(reload: () => unknown, { cms = false }: RefreshOptions = {}) {
  const queryClient = useQueryClient();
  const [running, setRunning] = useState(0);

  const refresh = async () => {
    setRunning((count) => count + 1);
    if (cms) {
      sanityService.expireCaches();
      // Other pages refetch their content when they are next opened.
      void queryClient.invalidateQueries({ queryKey: QUERY_KEYS.contentRoot, refetchType: 'none' });
    }
    try {
      await reload();
    } catch (error) {
      logError('[Refresh]', 'Reloading failed', error);
    }
    setRunning((count) => count - 1);
  };

  const isRefreshing = running > 0;
  const refreshControl = (
    <PullToRefresh refreshing={isRefreshing} onRefresh={() => void refresh()} />
  );
  return { isRefreshing, refresh, refreshControl };
}
