/*
 * Types the steps that complete an account. Most of them need the `SessionUser`; the
 * `SelfieCapture` pair does without and carries `fromProfileAvatar` instead.
 */
import type { SessionUser } from '../../services/session/sessionUser';

export type OnboardingRoutes = {
  CompleteProfile: { user: SessionUser; onboardingState?: string };
  Preferences: { user: SessionUser };
  AuthSelfieCapture: { user: SessionUser };
  AuthSelfieConfirmation: { user: SessionUser; imageUri: string };
  SelfieCapture: { fromProfileAvatar?: boolean } | undefined;
  SelfieConfirmation: { imageUri: string; fromProfileAvatar?: boolean };
};
