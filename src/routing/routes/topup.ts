/*
 * Types the top-up flow from choosing a ticket to success. The list may start without a ticket,
 * but the detail needs a whole `TopUp`.
 */
import type { WalletTicket } from '../../services/tickets/ticketRecord';
import type { TopUp } from '../../services/topup/topUpRecord';

export type TopUpRoutes = {
  TopUpTicketSelect: { fromSuccessScreen?: boolean } | undefined;
  TopUpList: { selectedTicket?: WalletTicket; mode?: string } | undefined;
  TopUpDetail: { topUp: TopUp };
  TopUpCheckout: { originTicketGuid?: string } | undefined;
  TopUpSuccess: { mode: 'points' | 'upgrade' };
};
