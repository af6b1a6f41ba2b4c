import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useEffect, useMemo, useState } from 'react';

import { useOnScreenFocus } from '../../../components/useOnScreenFocus';
import { renewQueries } from '../../../config/queryClient';
import { QUERY_KEYS } from '../../../config/queryKeys';
import { useTranslation } from '../../../i18n/i18n';
import { topUpPackages } from '../../../services/topup/topUpQueries';
import { pendingIssuance } from '../../../services/wallet/pendingIssuance';
import { brandMarkUrlForGrant, walletCardToVoucher } from '../../../services/wallet/pointsCards';
import { cardsAsVouchers } from '../../../services/wallet/walletQueries';
import { useMemberId } from '../../../stores/useMemberId';
import { useMyVouchers } from '../../../stores/useMyVouchers';
import { usePointsCards } from '../../../stores/usePointsCards';

/** The coupons. After a redeemed code, polls until the new voucher is in the list. */
function useCoupons() {
  const [isPolling, setPolling] = useState(pendingIssuance.isActive);
  const [isIssuing, setIssuing] = useState(pendingIssuance.isAccepted);
  const { list, vouchers } = useMyVouchers(isPolling ? 2000 : undefined);
  const hasList = list.data !== undefined;

  useEffect(() => {
    // Without a loaded list as the baseline, existing coupons would count as the new one.
    if (hasList) pendingIssuance.setBaseline(vouchers.length);
    const update = () => {
      setPolling(pendingIssuance.isActive());
      setIssuing(pendingIssuance.isAccepted());
    };
    const timer = pendingIssuance.settleIfLanded(vouchers.length) ? setTimeout(update) : undefined;
    const interval = setInterval(update, 1000);
    return () => {
      clearTimeout(timer);
      clearInterval(interval);
    };
  }, [vouchers, hasList]);

  return { list, vouchers, isIssuing };
}

/** The points cards as vouchers. CMS texts and brand logos are added as they load. */
function useCardVouchers() {
  const { language } = useTranslation().i18n;
  const memberId = useMemberId();
  const { cards, isLoading, error } = usePointsCards();
  const enabled = memberId !== '' && cards.length > 0;

  const cardContent = useQuery({ ...cardsAsVouchers(memberId, cards, language), enabled });
  const { data: packages } = useQuery({ ...topUpPackages(memberId, language), enabled });

  const vouchers = useMemo(
    () =>
      cards.map((card) => ({
        ...walletCardToVoucher(
          card,
          cardContent.data?.find(({ id }) => id === card.voucher_id),
        ),
        brandMarkUrl: brandMarkUrlForGrant(card.grant_key, packages) ?? undefined,
      })),
    [cards, cardContent.data, packages],
  );
  return { vouchers, isLoading, error, reloadTemplates: cardContent.refetch };
}

const LISTS = [QUERY_KEYS.vouchersRoot, QUERY_KEYS.activeWalletEventId, QUERY_KEYS.walletCardsRoot];

/** The content of the benefits tab: first the points cards, then the coupons. */
export function useBenefits() {
  const queryClient = useQueryClient();
  const coupons = useCoupons();
  const cards = useCardVouchers();

  useOnScreenFocus(() => renewQueries(...LISTS));

  const hasCoupons = coupons.list.data !== undefined;
  const benefits = useMemo(
    // Points cards alone would look as if the user had no coupons.
    () => (hasCoupons ? [...cards.vouchers, ...coupons.vouchers] : []),
    [cards.vouchers, coupons.vouchers, hasCoupons],
  );
  return {
    /** The coupons can come from the phone, so they don't wait for the points cards. */
    benefits,
    /** Whether more benefits may come, and why they haven't. */
    isLoading: coupons.list.isLoading || cards.isLoading,
    error: hasCoupons ? cards.error : coupons.list.error,
    isIssuing: coupons.isIssuing,
    reload: () =>
      Promise.all([
        ...LISTS.map((queryKey) => queryClient.invalidateQueries({ queryKey })),
        cards.reloadTemplates(),
      ]),
  };
}
