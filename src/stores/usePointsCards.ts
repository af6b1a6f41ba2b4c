import { useQuery } from '@tanstack/react-query';
import { useMemo } from 'react';

import { readWalletCards } from '../services/wallet/pointsCards';
import { useActiveWalletEventId } from '../services/wallet/useActiveWalletEventId';
import { walletCards } from '../services/wallet/walletQueries';
import { useMemberId } from './useMemberId';

/** The user's points cards for the event that the app shows. */
export function usePointsCards(timing: { staleTime?: number; retry?: number } = {}) {
  const list = useQuery({ ...walletCards(useMemberId(), useActiveWalletEventId()), ...timing });
  const cards = useMemo(() => readWalletCards(list.data?.cards), [list.data]);
  return { list, cards };
}
