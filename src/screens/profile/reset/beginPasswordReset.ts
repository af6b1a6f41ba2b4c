import { showAppAlert } from '../../../components/dialogs/AppAlert';
import { i18n } from '../../../i18n/i18n';
import { navigate } from '../../../routing/navigationRef';
import { hasRealEmail } from '../../../services/onboarding/contactDetails';
import { startPasswordReset } from '../../../services/profile/passwordReset';
import { explainSendFailure } from '../../../services/session/codeFailures';
import type { SessionUser } from '../../../services/session/sessionUser';
import { currentSession, isCurrentSession } from '../../../services/session/storedSession';

/** Requests the reset e-mail and opens the screen that waits for it, or shows an alert. */
export async function beginPasswordReset(user: SessionUser): Promise<void> {
  const { t } = i18n;
  if (!hasRealEmail(user)) {
    return showAppAlert(t('profile.resetPasswordUnavailable'), t('profile.emailRequiredForReset'));
  }
  const session = currentSession();
  try {
    const useCode = await startPasswordReset(user.email);
    if (isCurrentSession(session))
      navigate('ProfileResetEmailSent', { email: user.email, useCode });
  } catch (error) {
    if (!isCurrentSession(session)) return;
    showAppAlert(t('common.error'), t(explainSendFailure(error, 'profile.resetLinkError')));
  }
}
