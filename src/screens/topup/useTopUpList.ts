/*
 * Loads the offers and the tickets in one query and derives from them what the list shows. Tickets
 * in transfer are found first, since `listTopUps` needs them to drop their upgrades. The query is
 * fetched again on focus and on a pull to refresh, and only the latter reports a failure.
 */
import { useQuery } from '@tanstack/react-query';
import { useMemo } from 'react';

import { showAppAlert } from '../../components/dialogs/AppAlert';
import { useOnScreenFocus } from '../../components/useOnScreenFocus';
import { useRefresh } from '../../components/useRefresh';
import { useTranslation } from '../../i18n/i18n';
import { isTransferPending } from '../../services/tickets/ticketFilters';
import type { WalletTicket } from '../../services/tickets/ticketRecord';
import { topUpOffers } from '../../services/topup/topUpQueries';
import { useAuthStore } from '../../stores/AuthStore';
import { listTopUps } from './topUpListRules';

/** The top-ups of the list. */
export function useTopUpList(isPoints: boolean, selectedTicket: WalletTicket | undefined) {
  const { t, i18n } = useTranslation();
  const { user } = useAuthStore();
  const list = useQuery(topUpOffers(user?.id ?? '', i18n.language));
  const { data, refetch } = list;

  // With `cancelRefetch: false`, a request that is already running is reused, not cancelled and
  // restarted.
  useOnScreenFocus(() => void refetch({ cancelRefetch: false }));

  const { refreshControl } = useRefresh(
    async () => {
      // `refetch` resolves even on failure, so the error must be read from its result.
      const { isError } = await refetch();
      if (isError) showAppAlert(t('common.error'), t('topUp.failedToLoad'));
    },
    { cms: true },
  );

  const shown = useMemo(() => {
    const leaving = data?.tickets.filter((ticket) => isTransferPending(ticket, user)) ?? [];
    return {
      topUps: listTopUps(data?.topUps ?? [], { isPoints, selectedTicket, leaving }),
      hasPendingTransfer: leaving.some(({ ticketGuid }) => ticketGuid !== ''),
    };
  }, [data, user, isPoints, selectedTicket]);

  return { list, refreshControl, ...shown };
}
