import type { NativeStackScreenProps } from '@react-navigation/native-stack';

import { NewPasswordForm } from '../../components/auth/NewPasswordForm';
import type { AuthStackRoutes } from '../../routing/appRoutes';
import { navigate } from '../../routing/navigationRef';
import { afterNewPassword } from '../../services/session/authErrors';
import { resetPassword } from '../../services/session/newPassword';
import { useAuthStore } from '../../stores/AuthStore';

type Props = NativeStackScreenProps<AuthStackRoutes, 'SetNewPassword'>;

/** The last step of a password reset, after the code or link was verified. */
export function SetNewPasswordScreen({ route }: Props) {
  const { storeUser } = useAuthStore();

  async function reset(password: string) {
    const user = await resetPassword(route.params.user, password, route.params.accessToken);
    await afterNewPassword(() => storeUser(user));
    // Even if the user went back meanwhile: they are signed in, and their code can't be used again.
    navigate('PasswordUpdated', { user });
  }
  return <NewPasswordForm kind="reset" onSubmit={reset} />;
}
