import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';

import { useTranslation } from '../../../i18n/i18n';
import type { AppRoutes } from '../../../routing/appRoutes';
import { useVoucherTemplateThumbs } from '../../../services/content/contentHooks';
import {
  pickDefaultPayCard,
  readWalletCards,
  type WalletCard,
} from '../../../services/wallet/pointsCards';
import { walletCards } from '../../../services/wallet/walletQueries';
import { useMemberId } from '../../../stores/useMemberId';
import { firstText } from '../../../utils/text';
import { listPayableCards } from './payByPointsRules';

export interface NamedCard extends WalletCard {
  name: string;
  logoUrl?: string;
}

/** The cards that can pay this vendor, with their names and pictures, and the one that will. */
export function usePayableCards(params: AppRoutes['PayByPoints']) {
  const { t, i18n } = useTranslation();
  const known = useQuery(walletCards(useMemberId(), params.eventId));
  const payable = listPayableCards(
    readWalletCards(params.cards),
    readWalletCards(known.data?.cards),
    params.lockedVoucherId,
  );
  const templateIds = payable.map(({ template_id }) => template_id);
  const thumbs = useVoucherTemplateThumbs(templateIds, i18n.language, params.eventId).data;
  const cards = payable.map((card): NamedCard => {
    const thumb = thumbs?.[card.template_id];
    const name = firstText(thumb?.title, card.display, t('payByPoints.defaultCardName'));
    return { ...card, name, logoUrl: thumb?.thumbUrl ?? undefined };
  });

  const [chosenId, choose] = useState<string>();
  const card = cards.find(({ voucher_id }) => voucher_id === chosenId) ?? pickDefaultPayCard(cards);
  return { cards, card, choose };
}
