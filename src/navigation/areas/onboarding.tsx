import type { OnboardingRoutes } from '../../routing/routes/onboarding';
import { PlaceholderScreen } from '../../screens/PlaceholderScreen';
import type { AreaScreens } from '../areaScreens';

export const onboardingScreens: AreaScreens<OnboardingRoutes> = {
  CompleteProfile: { getComponent: () => PlaceholderScreen },
  Preferences: { getComponent: () => PlaceholderScreen },
  AuthSelfieCapture: { getComponent: () => PlaceholderScreen },
  AuthSelfieConfirmation: { getComponent: () => PlaceholderScreen },
  SelfieCapture: { getComponent: () => PlaceholderScreen },
  SelfieConfirmation: { getComponent: () => PlaceholderScreen },
};
