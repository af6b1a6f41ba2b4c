import { useState } from 'react';

import { showAppAlert } from '../../components/dialogs/AppAlert';
import { DialogButton } from '../../components/dialogs/Dialog';
import { useOneAtATime } from '../../components/useOneAtATime';
import { useTranslation } from '../../i18n/i18n';
import { navigate } from '../../routing/navigationRef';
import { describeFailure } from '../../services/api/errors';
import type { WalletTicket } from '../../services/tickets/ticketRecord';
import { ticketsService } from '../../services/tickets/ticketsService';
import { useAuthStore } from '../../stores/AuthStore';
import { ClaimPanel, PanelButtons, Paragraph } from './ClaimPanel';
import { refreshAfterMove } from './performClaim';
import { claimFace } from './stubFaces';
import { TicketStub } from './TicketStub';
import { useClaimExits } from './useClaimExits';

/** For a ticket in transfer: the sender takes it back, or sends it to someone else. */
export function CancelTransferCard({ ticket }: { ticket: WalletTicket }) {
  const { t } = useTranslation();
  const { user } = useAuthStore();
  const exits = useClaimExits();
  const { isBusy: isAsking, run } = useOneAtATime();
  const [isKept, setKept] = useState(false);
  const isBusy = isAsking || isKept;

  const handleKeepTicket = async () => {
    try {
      await ticketsService.cancelTransfer(ticket.ticketGuid);
    } catch (error) {
      showAppAlert(t('common.error'), describeFailure(error, t('wallet.cancelTransferError')));
      // The recipient may have accepted it already, or the request succeeded with its answer lost.
      return void refreshAfterMove();
    }
    setKept(true);
    await refreshAfterMove();
    exits.navigateToWalletSoon();
  };

  return (
    <ClaimPanel title={t('wallet.cancelTransferTitle')} onClose={exits.close} isBusy={isBusy}>
      <Paragraph text={t('wallet.cancelTransferBody')} />
      <TicketStub {...claimFace(ticket, user)} />
      <PanelButtons>
        <DialogButton
          title={t('wallet.keepTicket')}
          onPress={() => void run(handleKeepTicket)}
          busy={isBusy}
        />
        <DialogButton
          title={t('wallet.transferTicket')}
          onPress={() =>
            navigate('TransferTicket', { ticketId: ticket.id, ticket, fromCancelTransfer: true })
          }
          disabled={isBusy}
          outlined
        />
      </PanelButtons>
    </ClaimPanel>
  );
}
