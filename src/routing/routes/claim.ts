import type { WalletTicket } from '../../services/tickets/ticketRecord';

export type ClaimRoutes = {
  TicketClaim: {
    token?: string;
    ticketGuid?: string;
    mode?: 'cancel-transfer';
    ticket?: WalletTicket;
  };
  TransferTicket: { ticketId: string; ticket?: WalletTicket; fromCancelTransfer?: boolean };
  TransferAccept: { ticketGuid: string };
};
