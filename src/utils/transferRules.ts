interface TransferRights {
  /** Older tickets don't say; flex tickets can be transferred then. */
  can_wallet_transfer?: boolean | null;
  is_b2b: boolean;
  status: string;
}

export const canWalletTransferTicket = (ticket: TransferRights | null | undefined): boolean =>
  ticket?.status === 'active' && (ticket.can_wallet_transfer ?? ticket.is_b2b);
