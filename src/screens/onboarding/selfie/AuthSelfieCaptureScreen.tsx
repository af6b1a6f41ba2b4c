import { NoUserView } from '../../../components/auth/NoUserView';
import type { ScreenProps } from '../../../routing/appRoutes';
import { useAuthStore } from '../../../stores/AuthStore';
import { logError } from '../../../utils/logError';
import { useOnboardingUser } from '../useOnboardingUser';
import { SelfieCapture } from './SelfieCapture';

/** The last sign-up step: taking a selfie. */
export function AuthSelfieCaptureScreen({ navigation, route }: ScreenProps<'AuthSelfieCapture'>) {
  const { storeUser } = useAuthStore();
  const user = useOnboardingUser(route.params?.user);
  if (!user) return <NoUserView />;

  const skip = () => {
    storeUser({ ...user, hasCompletedSelfie: true, pictureUploaded: false }).catch(
      (error: unknown) => logError('[AuthSelfie] Failed to skip the selfie', error),
    );
  };
  return (
    <SelfieCapture
      isAuthFlow
      onPhoto={(imageUri) => navigation.navigate('AuthSelfieConfirmation', { user, imageUri })}
      onSkip={skip}
      // If the app started at this step, there is no screen to go back to.
      onBack={() =>
        navigation.canGoBack() ? navigation.goBack() : navigation.navigate('SignInSignUp')
      }
    />
  );
}
