import { useQuery } from '@tanstack/react-query';
import { useEffect, useState } from 'react';

import { VOTING_CONFIG } from '../config/constants';
import { cacheStorage } from '../platform/storage';
import { useActiveWalletEventId } from '../services/wallet/useActiveWalletEventId';
import { namedVotingSession, openVotingSessions } from '../services/wallet/votingQueries';
import { preferFilledText } from '../utils/text';
import { useRequireAuth } from './AuthStore';

/**
 * Stores the last active vote: the back end no longer lists a vote that has ended, but its result
 * is still shown.
 */
const LAST_SESSION_KEY = 'voting.lastSessionId';

/**
 * The charity vote to show: the one that the CMS or the build sets, else the active one, else the
 * last one.
 */
export function useVotingSessionId(): string | undefined {
  const eventId = useActiveWalletEventId();
  const override = useQuery(namedVotingSession());
  const active = useQuery({ ...openVotingSessions(eventId), enabled: useRequireAuth() });
  const activeId = preferFilledText(active.data?.sessions[0]?.session_id);

  const [remembered, setRemembered] = useState<string | null>(null);
  if (activeId !== undefined && activeId !== remembered) setRemembered(activeId);
  useEffect(() => {
    cacheStorage.getItemAsync(LAST_SESSION_KEY).then(
      (stored) => setRemembered((known) => known ?? stored),
      () => undefined,
    );
  }, []);
  useEffect(() => {
    if (activeId === undefined) return;
    cacheStorage.setItemAsync(LAST_SESSION_KEY, activeId).catch(() => undefined);
  }, [activeId]);

  return preferFilledText(override.data, VOTING_CONFIG.SESSION_ID, activeId, remembered);
}
