import type { RecordToCome } from '../recordToCome';

export type ClaimRoutes = {
  TicketClaim: {
    token?: string;
    ticketGuid?: string;
    mode?: 'cancel-transfer';
    ticket?: RecordToCome;
  };
  TransferTicket: { ticketId: string; ticket: RecordToCome; fromCancelTransfer?: boolean };
  TransferAccept: { ticketGuid: string };
};
