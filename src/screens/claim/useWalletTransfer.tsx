import { useEffect, useEffectEvent, useState } from 'react';

import { refreshHoldings } from '../../services/api/refreshHoldings';
import type { WalletTicket } from '../../services/tickets/ticketRecord';
import { TransferTicketModal } from './TransferTicketModal';

/** The delay before refetching, because the back end's list shows a transfer a moment later. */
const REFETCH_DELAY_MS = 1500;

/** The transfer form, which replaces the sheet of the ticket details. */
export function useWalletTransfer(ticket: WalletTicket, closeSheet: () => void) {
  const [step, setStep] = useState<'sheet' | 'form' | 'sent'>('sheet');

  const finish = useEffectEvent(() => {
    void refreshHoldings('tickets');
    closeSheet();
  });
  useEffect(() => {
    if (step !== 'sent') return;
    const timer = setTimeout(() => finish(), REFETCH_DELAY_MS);
    return () => clearTimeout(timer);
  }, [step]);

  return {
    open: () => {
      if (ticket.ticketGuid !== '') setStep('form');
    },
    /** Render this instead of the sheet unless it is null. */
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
