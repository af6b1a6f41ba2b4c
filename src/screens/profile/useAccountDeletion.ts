import { useEffect, useRef, useState } from 'react';

import { showAppAlert } from '../../components/dialogs/AppAlert';
import { useIsMounted } from '../../components/useIsMounted';
import { useOneAtATime } from '../../components/useOneAtATime';
import { i18n } from '../../i18n/i18n';
import { systemDialog } from '../../platform/systemDialog';
import { describeFailure } from '../../services/api/errors';
import { markAccountAsDeleted } from '../../services/session/dueSignOut';
import {
  currentSession,
  hasDecidedSince,
  isCurrentSession,
  startNewSession,
} from '../../services/session/storedSession';
import { userService } from '../../services/user/userService';
import { useAuthStore } from '../../stores/AuthStore';
import { logError } from '../../utils/logError';

/**
 * Deletes the account after a confirmation, and then signs out. The sign-out clears the phone, so
 * it also runs if the screen closes before the user has confirmed the final message.
 */
export function useAccountDeletion() {
  const { logout } = useAuthStore();
  const { isBusy, run } = useOneAtATime();
  const [dialog, setDialog] = useState<'confirmation' | 'deleted'>();
  const isMounted = useIsMounted();
  /** The session whose account was deleted, or may have been. */
  const deletedIn = useRef<number>(undefined);

  const [signOut] = useState(() => () => {
    const session = deletedIn.current;
    deletedIn.current = undefined;
    if (session !== undefined && !hasDecidedSince(session)) void logout();
  });
  useEffect(() => signOut, [signOut]);

  async function deleteAccount() {
    const session = currentSession();
    try {
      await userService.deleteAccount();
    } catch (error) {
      logError('[DeleteAccount]', 'Deletion failed', error);
      setDialog(undefined);
      // The back end has ended the session: an earlier deletion may have succeeded with its answer
      // lost.
      if (!isCurrentSession(session)) {
        deletedIn.current = session;
        signOut();
      }
      const reason = describeFailure(error, 'Failed to delete account');
      return systemDialog.tell('', `${i18n.t('common.error')}: ${reason}`);
    }
    if (hasDecidedSince(session)) return;
    // Calls that are still running belong to the former session, and can't report that it has expired.
    deletedIn.current = startNewSession();
    await markAccountAsDeleted();
    if (isMounted()) return setDialog('deleted');
    signOut();
    showAppAlert(i18n.t('profile.accountDeleted'), i18n.t('profile.accountDeletedMessage'));
  }

  return {
    dialog,
    isDeleting: isBusy,
    ask: () => setDialog('confirmation'),
    /** Closes the dialog only; a running deletion isn't cancelled. */
    cancel: () => setDialog(undefined),
    confirm: () => void run(deleteAccount),
    finish() {
      setDialog(undefined);
      signOut();
    },
  };
}
