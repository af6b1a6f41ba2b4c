import { apiClient } from '../../services/api/apiClient';
import { ticketsService } from '../../services/tickets/ticketsService';
import type { RouteParams } from '../routeParams';

async function flexTicket() {
  const { items } = (await ticketsService.getMyTickets()).data;
  return items.find(({ is_b2b }) => is_b2b)!;
}

export const params: RouteParams = {
  TicketClaim: async () => {
    const ticket = await flexTicket();
    return { mode: 'cancel-transfer', ticketGuid: ticket.ticketGuid, ticket };
  },
  TransferTicket: async () => ({ ticketId: (await flexTicket()).id }),
  TransferAccept: async () => {
    await apiClient.post('/claims/fee', { email: 'mei@festival.example' });
    return { ticketGuid: (await ticketsService.listPendingTransferOffers())[0]!.ticketGuid };
  },
};
