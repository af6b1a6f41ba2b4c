import { NewPasswordForm } from '../../../components/auth/NewPasswordForm';
import { useBackKey } from '../../../platform/useBackKey';
import type { ScreenProps } from '../../../routing/appRoutes';
import { navigate } from '../../../routing/navigationRef';
import { hasRealEmail } from '../../../services/onboarding/contactDetails';
import { afterNewPassword } from '../../../services/session/authErrors';
import { NewPasswordError, resetPassword } from '../../../services/session/newPassword';
import { currentSession, isCurrentSession } from '../../../services/session/storedSession';
import { useAuthStore } from '../../../stores/AuthStore';
import { logError } from '../../../utils/logError';
import { firstText } from '../../../utils/text';
import { useBackToProfile } from './useBackToProfile';

/** After the code or the link: the new password, set under the session that is signed in. */
export function ProfileResetSetPasswordScreen({ route }: ScreenProps<'ProfileResetSetPassword'>) {
  const { storeUser } = useAuthStore();
  const backToProfile = useBackToProfile();
  // Behind it lies a spent code, or after a link nothing at all.
  useBackKey(backToProfile);

  async function reset(password: string) {
    const user = route.params?.user;
    if (!user || firstText(user.email, user.phoneNumber) === '') {
      return logError('[ProfileResetSetPassword]', 'The user has no email or phone');
    }
    if (!hasRealEmail(user)) throw new NewPasswordError('Email is required for password reset');
    const session = currentSession();
    const updated = await resetPassword(user, password);
    // A second sign-in has emptied the stores. They load anew for a new user record.
    if (!isCurrentSession(session)) await afterNewPassword(() => storeUser(updated));
    // Also for somebody who went back meanwhile: the old password no longer works.
    navigate('ProfileResetSuccess', { user: updated });
  }

  return <NewPasswordForm kind="profileReset" onSubmit={reset} onBack={backToProfile} />;
}
