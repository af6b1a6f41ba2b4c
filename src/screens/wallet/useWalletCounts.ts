import { useMemo } from 'react';

import type { WalletTab } from '../../routing/routes/wallet';
import { listCards } from '../../services/tickets/ticketBundles';
import { filterBookingTickets } from '../../services/tickets/ticketFilters';
import { walletCardToVoucher } from '../../services/wallet/pointsCards';
import { voucherGroup } from '../../services/wallet/walletVoucher';
import { useMyTickets } from '../../stores/useMyTickets';
import { useMyVouchers } from '../../stores/useMyVouchers';
import { usePointsCards } from '../../stores/usePointsCards';

/** The number on each tab. A list that isn't loaded counts as empty; its tab shows the reason. */
export function useWalletCounts(): Record<WalletTab, number> {
  const { tickets } = useMyTickets();
  const { vouchers } = useMyVouchers();
  const { cards } = usePointsCards();
  return useMemo(() => {
    const benefits = [...cards.map((card) => walletCardToVoucher(card)), ...vouchers];
    return {
      tickets: listCards(tickets).length,
      benefits: benefits.filter((benefit) => voucherGroup(benefit) === 'available').length,
      bookings: filterBookingTickets(tickets).length,
      pricing: 0,
    };
  }, [tickets, vouchers, cards]);
}
