/*
 * Maps the screen names of the sign-in flow to the parameters they take, so that the compiler can
 * check what a navigation call passes. Plain `undefined` means that a screen takes nothing; a
 * union with `undefined` lets the caller leave the whole object out, so the screen needs a
 * fallback before it destructures.
 */
import type { SessionUser } from '../../services/session/sessionUser';

export type AuthRoutes = {
  SplashLogo: undefined;
  SplashPoweredBy: undefined;
  SignInSignUp: undefined;
  CheckEmail: { email: string; reset?: boolean; initialDelivery?: 'code' | 'link' };
  CheckSMS: { phone: string; reset?: boolean };
  /**
   * `EmailLinkLoading` passes `email` and `token` on to `VerifyEmail`, with an empty string for a
   * missing one, and turns `flow` into `reset`.
   */
  EmailLinkLoading: { flow?: string; email?: string; token?: string } | undefined;
  SmsOtp: { phone: string; purpose: 'signup' | 'reset' };
  VerifyEmail: {
    email: string;
    token: string;
    reset?: boolean;
    redirectURI?: string;
    onboardingState?: string;
  };
  SignupPasswordSetup: { user?: SessionUser; accessToken?: string } | undefined;
  SignupSuccess: undefined;
  ForgotPassword: { mode?: 'email' | 'phone' } | undefined;
  ForgotPasswordEmailSent: { email: string };
  /**
   * `ForgotPasswordSMSSentScreen` takes its props from this name, which differs from its own.
   */
  ForgotPasswordSmsOtp: { phone: string };
  SetUpPassword: { token?: string; email?: string; phone?: string };
  SetNewPassword: { user: SessionUser; accessToken?: string };
  PasswordScreen: { mode?: 'setup' | 'change'; email?: string };
  PasswordUpdated: { user?: SessionUser } | undefined;
  // These names are only used by links. Each shows the logo splash, which leads to the normal
  // sign-in.
  MagicLinkRequest: undefined;
  MagicLinkWaiting: undefined;
  MagicLinkLogin: undefined;
  Login: undefined;
  Register: undefined;
};
