import type { WalletTicket } from '../../services/tickets/ticketRecord';

export type ClaimRoutes = {
  TicketClaim: {
    token?: string;
    ticketGuid?: string;
    mode?: 'cancel-transfer';
    ticket?: WalletTicket;
  };
  TransferTicket: { ticketId: string; ticket?: WalletTicket; fromCancelTransfer?: boolean };
  /** The same screen as `TicketClaim`. Only links lead here; the app itself opens `TicketClaim`. */
  TransferAccept: { ticketGuid: string };
};
