import { useQuery } from '@tanstack/react-query';
import { useMemo } from 'react';

import { readWalletCards } from '../services/wallet/pointsCards';
import { activeWalletEventId } from '../services/wallet/useActiveWalletEventId';
import { walletCards } from '../services/wallet/walletQueries';
import { useMemberId } from './useMemberId';

/** The user's points cards for the event that the app shows. */
export function usePointsCards(timing: { staleTime?: number; retry?: number } = {}) {
  const event = useQuery(activeWalletEventId);
  const list = useQuery({ ...walletCards(useMemberId(), event.data ?? undefined), ...timing });
  const cards = useMemo(() => readWalletCards(list.data?.cards), [list.data]);
  const isKnown = list.data !== undefined || event.data === null;
  return {
    cards,
    /** False until there was an answer. Only then, no cards means no points. */
    isKnown,
    isLoading: event.isLoading || list.isLoading,
    /** Null if an earlier answer is still shown. */
    error: isKnown ? null : (event.error ?? list.error),
  };
}
