import { useInfiniteQuery, useQuery, useQueryClient } from '@tanstack/react-query';
import { useMemo } from 'react';

import { useTranslation } from '../../../i18n/i18n';
import { useVoucherTemplateThumbs } from '../../../services/content/contentHooks';
import { exhibitorKey } from '../../../services/wallet/exhibitorCodes';
import { activeWalletEventId } from '../../../services/wallet/useActiveWalletEventId';
import { exhibitorBrands, walletHistory } from '../../../services/wallet/walletQueries';
import type { WalletHistoryEntry } from '../../../services/wallet/walletService';
import { useMemberId } from '../../../stores/useMemberId';
import { firstText } from '../../../utils/text';

export interface HistoryRow {
  entry: WalletHistoryEntry;
  name: string;
  pictureUrl?: string | null;
}

export const recipientKey = ({ recipient }: WalletHistoryEntry): string | undefined =>
  recipient && exhibitorKey(recipient);

/** The paginated points history, with a name and picture for each entry. */
export function usePointsHistory() {
  const { t, i18n } = useTranslation();
  const queryClient = useQueryClient();
  const event = useQuery(activeWalletEventId);
  const query = walletHistory(useMemberId(), event.data ?? undefined);
  const pages = useInfiniteQuery(query);

  const entries = useMemo(() => {
    // A payment between two page requests shifts the entries, so one may be in both pages.
    const all = pages.data?.pages.flatMap(({ items }) => items) ?? [];
    return [...new Map(all.map((entry) => [entry.id, entry])).values()];
  }, [pages.data]);
  const exhibitors = entries.flatMap(({ recipient }) => recipient ?? []);
  const brands = useQuery(exhibitorBrands(exhibitors, i18n.language)).data;
  const templateIds = entries.map(({ template_id }) => template_id);
  const thumbs = useVoucherTemplateThumbs(templateIds, i18n.language).data;

  const rows = useMemo(
    () =>
      entries.map((entry): HistoryRow => {
        const isPayment = entry.direction === 'debit';
        const brand = isPayment ? brands?.[recipientKey(entry) ?? ''] : undefined;
        return {
          entry,
          name: firstText(brand?.name, entry.display, t('payByPoints.defaultCardName')),
          pictureUrl: isPayment ? brand?.logoUrl : thumbs?.[entry.template_id ?? '']?.thumbUrl,
        };
      }),
    [entries, brands, thumbs, t],
  );

  /** Refetches the first page only. The others load again when the user scrolls. */
  const reload = async () => {
    // Once the event is known, the history loads by itself.
    if (query.enabled === false) return event.refetch();
    queryClient.setQueryData(
      query.queryKey,
      (data) => data && { pages: data.pages.slice(0, 1), pageParams: data.pageParams.slice(0, 1) },
    );
    return pages.refetch();
  };

  return {
    pages,
    rows,
    isLoading: event.isLoading || pages.isLoading,
    /** Without the event, an empty history would look as if there had been no payments. */
    isError: event.isLoadingError || pages.isError,
    reload,
  };
}
