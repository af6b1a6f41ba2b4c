import { keepSelfie } from '../../services/onboarding/selfieWatermark';
import type { RouteParams } from '../routeParams';

const user = { id: 'new', email: '', phoneNumber: '+85291230000' };

function takePhoto(): string {
  const imageUri = 'file:///cache/selfie.jpg';
  keepSelfie(imageUri);
  return imageUri;
}

export const params: RouteParams = {
  CompleteProfile: { user },
  Preferences: { user },
  AuthSelfieCapture: { user },
  AuthSelfieConfirmation: () => ({ user, imageUri: takePhoto() }),
  SelfieConfirmation: () => ({ imageUri: takePhoto() }),
};
