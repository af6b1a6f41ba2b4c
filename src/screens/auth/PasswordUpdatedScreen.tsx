import type { NativeStackScreenProps } from '@react-navigation/native-stack';

import { DoneView } from '../../components/auth/DoneView';
import { Button } from '../../components/Button';
import { useTranslation } from '../../i18n/i18n';
import type { AuthStackRoutes } from '../../routing/appRoutes';
import { isProfileComplete } from '../../services/session/onboarding';
import { useAuthStore } from '../../stores/AuthStore';

type Props = NativeStackScreenProps<AuthStackRoutes, 'PasswordUpdated'>;

/**
 * Confirms a password reset to users whose profile is incomplete. For all others, the reset opens
 * the app instead.
 */
export function PasswordUpdatedScreen({ navigation, route }: Props) {
  const { t } = useTranslation();
  const { isAuthenticated, setUser, user: signedIn } = useAuthStore();
  const visitor = route.params?.user ?? signedIn;

  function browse() {
    if (!isAuthenticated || !visitor) return;
    setUser(visitor);
    if (!isProfileComplete(visitor, 'password')) {
      navigation.navigate('CompleteProfile', { user: visitor });
    }
  }
  return (
    <DoneView
      title={t('auth.passwordUpdated')}
      bottom={<Button variant="light" title={t('auth.browseHome')} onPress={browse} />}
    />
  );
}
