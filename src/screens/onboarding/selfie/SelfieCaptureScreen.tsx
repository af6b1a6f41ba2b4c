import type { ScreenProps } from '../../../routing/appRoutes';
import { SelfieCapture } from './SelfieCapture';

/** Takes a new selfie, opened from the profile. */
export function SelfieCaptureScreen({ navigation, route }: ScreenProps<'SelfieCapture'>) {
  const fromProfileAvatar = route.params?.fromProfileAvatar;
  return (
    <SelfieCapture
      onPhoto={(imageUri) =>
        navigation.navigate('SelfieConfirmation', { imageUri, fromProfileAvatar })
      }
      onSkip={() => navigation.goBack()}
      onBack={() => navigation.goBack()}
    />
  );
}
