import { useEffect, useEffectEvent, useState } from 'react';

import { refreshHoldings } from '../../services/api/refreshHoldings';
import type { WalletTicket } from '../../services/tickets/ticketRecord';
import { TransferTicketModal } from './TransferTicketModal';

/** The back end's list may take a moment to show a transfer. */
const SETTLE_MS = 1500;

/** For a ticket's sheet: the form takes its place, and once the ticket is sent the sheet closes. */
export function useWalletTransfer(ticket: WalletTicket, closeSheet: () => void) {
  const [step, setStep] = useState<'sheet' | 'form' | 'sent'>('sheet');

  const finish = useEffectEvent(() => {
    void refreshHoldings('tickets');
    closeSheet();
  });
  useEffect(() => {
    if (step !== 'sent') return;
    const timer = setTimeout(() => finish(), SETTLE_MS);
    return () => clearTimeout(timer);
  }, [step]);

  return {
    open: () => {
      if (ticket.ticketGuid !== '') setStep('form');
    },
    /** To be drawn in place of the sheet while it is there. */
    form:
      step === 'form' ? (
        <TransferTicketModal
          ticket={ticket}
          onClose={() => setStep('sheet')}
          onTransferComplete={() => setStep('sent')}
        />
      ) : null,
  };
}
