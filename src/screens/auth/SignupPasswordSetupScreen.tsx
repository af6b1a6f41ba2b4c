import type { NativeStackScreenProps } from '@react-navigation/native-stack';

import { NewPasswordForm } from '../../components/auth/NewPasswordForm';
import { NoUserView } from '../../components/auth/NoUserView';
import type { AuthStackRoutes } from '../../routing/appRoutes';
import { navigate } from '../../routing/navigationRef';
import { setUpPassword } from '../../services/session/newPassword';
import { useAuthStore } from '../../stores/AuthStore';

type Props = NativeStackScreenProps<AuthStackRoutes, 'SignupPasswordSetup'>;

/** Sets the password of a new account, after its e-mail address or phone number was verified. */
export function SignupPasswordSetupScreen({ navigation, route }: Props) {
  const { user: signedIn, storeUser } = useAuthStore();
  const { user: verified, accessToken } = route.params ?? {};
  const visitor = verified ?? signedIn;

  if (!visitor) return <NoUserView />;

  const setUp = async (password: string) => {
    const confirmed = await setUpPassword(visitor, password, accessToken);
    // The sign-up continues with name, interests and selfie.
    const user = { ...confirmed, hasCompletedPreferences: false, hasCompletedSelfie: false };
    await storeUser(user);
    const next = { user, onboardingState: 'NEW_USER' };
    if (navigation.isFocused()) navigation.replace('CompleteProfile', next);
    // The user went back meanwhile, but is signed in, and their code can't be used again.
    else navigate('CompleteProfile', next);
  };
  return <NewPasswordForm kind="first" onSubmit={setUp} />;
}
