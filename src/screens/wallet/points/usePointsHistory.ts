import {
  keepPreviousData,
  useInfiniteQuery,
  useQuery,
  useQueryClient,
} from '@tanstack/react-query';
import { useMemo } from 'react';

import { useTranslation } from '../../../i18n/i18n';
import { CONTENT_ROOT, useVoucherTemplateThumbs } from '../../../services/content/contentHooks';
import { sanityService } from '../../../services/content/sanityService';
import { useActiveWalletEventId } from '../../../services/wallet/useActiveWalletEventId';
import { exhibitorKey } from '../../../services/wallet/vendorCodes';
import { walletHistory } from '../../../services/wallet/walletQueries';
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

/** The brand of each vendor that was paid, by `recipientKey`. */
function useVendorBrands(entries: WalletHistoryEntry[]) {
  const { language } = useTranslation().i18n;
  const vendors = new Map(
    entries.flatMap(({ recipient }) => (recipient ? [[exhibitorKey(recipient), recipient]] : [])),
  );
  return useQuery({
    queryKey: [CONTENT_ROOT, 'exhibitorBrandMap', language, [...vendors.keys()]],
    queryFn: async () => {
      const brands = [...vendors].map(async ([key, { entity_id, event_id, booth_label }]) => {
        const brand = sanityService.getExhibitorBrand(entity_id, event_id, booth_label, language);
        return [key, await brand] as const;
      });
      return Object.fromEntries(await Promise.all(brands));
    },
    enabled: vendors.size > 0,
    staleTime: 60_000,
    // A further page brings further vendors; the rows above keep their names meanwhile.
    placeholderData: keepPreviousData,
  }).data;
}

/** The points history, page by page, with the name and picture of each row. */
export function usePointsHistory() {
  const { t, i18n } = useTranslation();
  const queryClient = useQueryClient();
  const query = walletHistory(useMemberId(), useActiveWalletEventId());
  const pages = useInfiniteQuery(query);

  const entries = useMemo(() => {
    // A payment between two pages moves the last row of the one to the top of the next.
    const all = pages.data?.pages.flatMap(({ items }) => items) ?? [];
    return [...new Map(all.map((entry) => [entry.id, entry])).values()];
  }, [pages.data]);
  const brands = useVendorBrands(entries);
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

  /** Asks for the first page alone; the others come again as the visitor scrolls. */
  const reload = async () => {
    if (query.enabled === false) return;
    queryClient.setQueryData(
      query.queryKey,
      (data) => data && { pages: data.pages.slice(0, 1), pageParams: data.pageParams.slice(0, 1) },
    );
    await pages.refetch();
  };

  return { pages, rows, reload };
}
