import { useState } from 'react';

import { showAppAlert } from '../../components/dialogs/AppAlert';
import { useIsMounted } from '../../components/useIsMounted';
import { useOneAtATime } from '../../components/useOneAtATime';
import { useTranslation } from '../../i18n/i18n';
import { translateNetworkError, isRefusal } from '../../services/api/errors';
import type { TransferRecipient } from '../../services/claim/claimRecords';
import { currentSession, isCurrentSession } from '../../services/session/storedSession';
import { ticketsService } from '../../services/tickets/ticketsService';
import { firstText } from '../../utils/text';
import { parseTransferError } from '../../utils/transferRules';
import { refreshAfterMove } from './performClaim';

interface SendOptions {
  /** First checks whether the address conflicts with an existing account. */
  looksUp?: boolean;
  /** Called with the error message, in addition to the alert. */
  onFailure?: (message: string) => void;
}

/**
 * Transfers a ticket. If the request ends after the form has closed, the wallet is still refetched
 * and a failure still shown.
 */
export function useSendTicket(ticketGuid: string, { looksUp = false, onFailure }: SendOptions) {
  const { t } = useTranslation();
  const { isBusy, run } = useOneAtATime();
  const [sentTo, setSentTo] = useState<string>();
  const isOpen = useIsMounted();

  async function isInConflict(email: string): Promise<boolean> {
    const { code, details } = await ticketsService.lookupUserForTransfer(email);
    if (code !== 'USER_MIXUP') return false;
    const message = firstText(details.message, t('wallet.contactInfoConflict'));
    showAppAlert(t('wallet.contactInfoIssue'), message);
    return true;
  }

  function tellFailure(error: unknown, retry: () => void) {
    const failure = parseTransferError(error);
    const message = translateNetworkError(failure.message);
    onFailure?.(message);
    showAppAlert(
      t('wallet.transferFailedTitle'),
      message,
      failure.retryable && isOpen()
        ? [
            { text: t('common.cancel'), style: 'cancel' },
            { text: t('common.retry'), onPress: retry },
          ]
        : [{ text: t('common.okay') }],
    );
  }

  const send = (recipient: TransferRecipient): Promise<void> =>
    run(async () => {
      const session = currentSession();
      try {
        if (looksUp && (await isInConflict(recipient.email))) return;
        if (!isCurrentSession(session)) return;
        await ticketsService.transferTicket(ticketGuid, recipient);
      } catch (error) {
        if (!isCurrentSession(session)) return;
        // The transfer may have succeeded with its answer lost, so the wallet is refetched.
        if (!isRefusal(error)) void refreshAfterMove();
        return tellFailure(error, () => void send(recipient));
      }
      await refreshAfterMove();
      setSentTo(recipient.email);
    });

  return { send, isSending: isBusy, sentTo };
}
