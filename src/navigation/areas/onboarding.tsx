/*
 * Maps the onboarding routes to their screens. None sets options, so presentation is left to the
 * navigator that registers them.
 */
import type { OnboardingRoutes } from '../../routing/routes/onboarding';
import { PersonalInformationScreen } from '../../screens/onboarding/PersonalInformationScreen';
import { PreferencesScreen } from '../../screens/onboarding/PreferencesScreen';
import { AuthSelfieCaptureScreen } from '../../screens/onboarding/selfie/AuthSelfieCaptureScreen';
import { AuthSelfieConfirmationScreen } from '../../screens/onboarding/selfie/AuthSelfieConfirmationScreen';
import { SelfieCaptureScreen } from '../../screens/onboarding/selfie/SelfieCaptureScreen';
import { SelfieConfirmationScreen } from '../../screens/onboarding/selfie/SelfieConfirmationScreen';
import type { AreaScreens } from '../areaScreens';

/**
 * The selfie steps exist twice, with and without the Auth prefix, and each route has a component
 * of its own. A change to one capture or confirmation screen therefore doesn't reach its
 * counterpart unless they share code below.
 */
export const onboardingScreens: AreaScreens<OnboardingRoutes> = {
  CompleteProfile: { getComponent: () => PersonalInformationScreen },
  Preferences: { getComponent: () => PreferencesScreen },
  AuthSelfieCapture: { getComponent: () => AuthSelfieCaptureScreen },
  AuthSelfieConfirmation: { getComponent: () => AuthSelfieConfirmationScreen },
  SelfieCapture: { getComponent: () => SelfieCaptureScreen },
  SelfieConfirmation: { getComponent: () => SelfieConfirmationScreen },
};
