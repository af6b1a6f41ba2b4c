import type { NativeStackScreenProps } from '@react-navigation/native-stack';

import { NewPasswordForm } from '../../components/auth/NewPasswordForm';
import { NoUserView } from '../../components/auth/NoUserView';
import type { AuthStackRoutes } from '../../routing/appRoutes';
import { navigate } from '../../routing/navigationRef';
import { setUpPassword } from '../../services/session/newPassword';
import { useAuthStore } from '../../stores/AuthStore';

type Props = NativeStackScreenProps<AuthStackRoutes, 'SignupPasswordSetup'>;

/** A new visitor has proved an address or a number, and chooses a password for it. */
export function SignupPasswordSetupScreen({ navigation, route }: Props) {
  const { user: signedIn, storeUser } = useAuthStore();
  const { user: verified, accessToken } = route.params ?? {};
  const visitor = verified ?? signedIn;

  if (!visitor) return <NoUserView />;

  const setUp = async (password: string) => {
    const confirmed = await setUpPassword(visitor, password, accessToken);
    // Names, interests and selfie are what comes next.
    const user = { ...confirmed, hasCompletedPreferences: false, hasCompletedSelfie: false };
    await storeUser(user);
    const next = { user, onboardingState: 'NEW_USER' };
    if (navigation.isFocused()) navigation.replace('CompleteProfile', next);
    // Somebody who went back meanwhile is signed in all the same, and their code is spent.
    else navigate('CompleteProfile', next);
  };
  return <NewPasswordForm kind="first" onSubmit={setUp} />;
}
