import { useQuery } from '@tanstack/react-query';
import { useEffect, useState } from 'react';

import { VOTING_CONFIG } from '../config/constants';
import { cacheStorage } from '../platform/storage';
import { sanityService } from '../services/content/sanityService';
import { useActiveWalletEventId } from '../services/wallet/useActiveWalletEventId';
import { votingService } from '../services/wallet/votingService';
import { preferFilledText } from '../utils/text';
import { useRequireAuth } from './AuthStore';

/** A vote that has ended is no longer listed, and its record is still to be shown. */
const LAST_SESSION = 'voting.lastSessionId';

/** The charity vote to show: the one that the CMS or the build names, the open one, the last one. */
export function useVotingSessionId(): string | undefined {
  const eventId = useActiveWalletEventId();
  const override = useQuery({
    queryKey: ['voting', 'sessionIdOverride'],
    queryFn: async () => (await sanityService.getAppConfig())?.votingSessionId ?? null,
    staleTime: 300_000,
  });
  const active = useQuery({
    queryKey: ['voting', 'active', eventId ?? 'all'],
    queryFn: () => votingService.getActiveSessions(eventId),
    enabled: useRequireAuth(),
    staleTime: 60_000,
    retry: 1,
  });
  const activeId = preferFilledText(active.data?.sessions[0]?.session_id);

  const [remembered, setRemembered] = useState<string | null>(null);
  if (activeId !== undefined && activeId !== remembered) setRemembered(activeId);
  useEffect(() => {
    cacheStorage.getItemAsync(LAST_SESSION).then(
      (stored) => setRemembered((known) => known ?? stored),
      () => undefined,
    );
  }, []);
  useEffect(() => {
    if (activeId === undefined) return;
    cacheStorage.setItemAsync(LAST_SESSION, activeId).catch(() => undefined);
  }, [activeId]);

  return preferFilledText(override.data, VOTING_CONFIG.SESSION_ID, activeId, remembered);
}
