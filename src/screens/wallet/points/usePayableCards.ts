import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';

import { useTranslation } from '../../../i18n/i18n';
import type { AppRoutes } from '../../../routing/appRoutes';
import { useVoucherTemplateThumbs } from '../../../services/content/contentHooks';
import { pickDefaultPayCard, readWalletCards } from '../../../services/wallet/pointsCards';
import { unsettledPaymentsTo } from '../../../services/wallet/unsettledPayments';
import { walletCards } from '../../../services/wallet/walletQueries';
import { useMemberId } from '../../../stores/useMemberId';
import { firstText } from '../../../utils/text';
import { exhibitorOf, listPayableCards, type PayableCard } from './payByPointsRules';

export interface NamedCard extends PayableCard {
  name: string;
  logoUrl?: string;
}

/** The cards that can pay this exhibitor, with names and pictures, and the selected one. */
export function usePayableCards(params: AppRoutes['PayByPoints']) {
  const { t, i18n } = useTranslation();
  const known = useQuery(walletCards(useMemberId(), params.eventId));
  const [unsettled] = useState(() => unsettledPaymentsTo(exhibitorOf(params)));
  const payable = listPayableCards({
    offered: readWalletCards(params.cards),
    known: readWalletCards(known.data?.cards),
    unsettled,
    lockedVoucherId: params.lockedVoucherId,
  });
  const templateIds = payable.map(({ template_id }) => template_id);
  const thumbs = useVoucherTemplateThumbs(templateIds, i18n.language, params.eventId).data;
  const cards = payable.map((card): NamedCard => {
    const thumb = thumbs?.[card.template_id];
    const name = firstText(thumb?.title, card.display, t('payByPoints.defaultCardName'));
    return { ...card, name, logoUrl: thumb?.thumbUrl ?? undefined };
  });

  // Preselects the card of an unsettled payment: with another one, the user might pay twice.
  const [chosenId, choose] = useState(unsettled[0]?.card.voucher_id);
  const card = cards.find(({ voucher_id }) => voucher_id === chosenId) ?? pickDefaultPayCard(cards);
  return { cards, card, choose };
}
