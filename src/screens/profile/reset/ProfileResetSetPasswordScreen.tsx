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

/** Sets the new password in the current session, after the code or link was verified. */
export function ProfileResetSetPasswordScreen({ route }: ScreenProps<'ProfileResetSetPassword'>) {
  const { storeUser } = useAuthStore();
  const backToProfile = useBackToProfile();
  // Back skips the code screen, whose code is used. After a link there is no previous screen.
  useBackKey(backToProfile);

  async function reset(password: string) {
    const user = route.params?.user;
    if (!user || firstText(user.email, user.phoneNumber) === '') {
      return logError('[ProfileResetSetPassword]', 'The user has no email or phone');
    }
    if (!hasRealEmail(user)) throw new NewPasswordError('Email is required for password reset');
    const session = currentSession();
    const updated = await resetPassword(user, password);
    // If setting the password created a new session, the stores were cleared, and load again for a
    // new user record.
    if (!isCurrentSession(session)) await afterNewPassword(() => storeUser(updated));
    // Even if the user went back meanwhile, because the old password no longer works.
    navigate('ProfileResetSuccess', { user: updated });
  }

  return <NewPasswordForm kind="profileReset" onSubmit={reset} onBack={backToProfile} />;
}
