import { useEffect, useEffectEvent, useState } from 'react';

import { NewPasswordForm } from '../../../components/auth/NewPasswordForm';
import { useBackKey } from '../../../platform/useBackKey';
import type { ScreenProps } from '../../../routing/appRoutes';
import { navigate } from '../../../routing/navigationRef';
import { isVerifiedForReset } from '../../../services/profile/passwordReset';
import { afterNewPassword } from '../../../services/session/authErrors';
import { resetPassword } from '../../../services/session/newPassword';
import type { SessionUser } from '../../../services/session/sessionUser';
import { currentSession, isCurrentSession } from '../../../services/session/storedSession';
import { useAuthStore } from '../../../stores/AuthStore';
import { emailsMatch } from '../../../utils/transferRules';
import { useBackToProfile } from './useBackToProfile';

/**
 * Leads back to the profile unless a code or link has verified the signed-in user. Otherwise whoever
 * finds an unlocked phone could take over the account.
 */
export function ProfileResetSetPasswordScreen({ route }: ScreenProps<'ProfileResetSetPassword'>) {
  const { user } = useAuthStore();
  // Checked only once: a new password can start a new session, which forgets the verification.
  const [verified] = useState(() => {
    const given = route.params?.user;
    const isOwn = given && emailsMatch(given.email, user?.email ?? '');
    return isOwn && isVerifiedForReset(given.email) ? given : undefined;
  });
  return verified ? <NewPassword user={verified} /> : <BackToProfile />;
}

function BackToProfile() {
  const leave = useEffectEvent(useBackToProfile());
  useEffect(() => leave(), []);
  return null;
}

/** Sets the new password in the current session. */
function NewPassword({ user }: { user: SessionUser }) {
  const { storeUser } = useAuthStore();
  const backToProfile = useBackToProfile();
  // Back skips the code screen, whose code is used. After a link there is no previous screen.
  useBackKey(backToProfile);

  async function reset(password: string) {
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
