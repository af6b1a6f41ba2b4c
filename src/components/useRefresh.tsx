import { useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';

import { CONTENT_ROOT } from '../services/content/contentHooks';
import { sanityService } from '../services/content/sanityService';
import { logError } from '../utils/logError';
import { PullToRefresh } from './PullToRefresh';

interface RefreshOptions {
  /** The page shows content of the CMS: what is held of it no longer counts as fresh. */
  cms?: boolean;
}

/**
 * Pull to refresh. What is on the screen stays until `reload` has ended, and after it has failed.
 * `refresh` never rejects, and serves a retry button too.
 */
export function useRefresh(reload: () => unknown, { cms = false }: RefreshOptions = {}) {
  const queryClient = useQueryClient();
  const [running, setRunning] = useState(0);

  const refresh = async () => {
    setRunning((count) => count + 1);
    if (cms) {
      sanityService.expireCaches();
      // Other pages ask again when they are next opened.
      void queryClient.invalidateQueries({ queryKey: [CONTENT_ROOT], refetchType: 'none' });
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
