import type { AuthRoutes } from '../../routing/routes/auth';
import { CheckEmailScreen } from '../../screens/auth/CheckEmailScreen';
import { CheckSMSScreen } from '../../screens/auth/CheckSMSScreen';
import { EmailLinkLoadingScreen } from '../../screens/auth/EmailLinkLoadingScreen';
import { ForgotPasswordEmailSentScreen } from '../../screens/auth/ForgotPasswordEmailSentScreen';
import { ForgotPasswordScreen } from '../../screens/auth/ForgotPasswordScreen';
import { ForgotPasswordSMSSentScreen } from '../../screens/auth/ForgotPasswordSMSSentScreen';
import { PasswordScreen } from '../../screens/auth/PasswordScreen';
import { PasswordUpdatedScreen } from '../../screens/auth/PasswordUpdatedScreen';
import { SetNewPasswordScreen } from '../../screens/auth/SetNewPasswordScreen';
import { SignInSignUpScreen } from '../../screens/auth/SignInSignUpScreen';
import { SignupPasswordSetupScreen } from '../../screens/auth/SignupPasswordSetupScreen';
import { SignupSuccessScreen } from '../../screens/auth/SignupSuccessScreen';
import { SmsOtpScreen } from '../../screens/auth/SmsOtpScreen';
import { SplashLogoScreen } from '../../screens/auth/SplashLogoScreen';
import { SplashPoweredByScreen } from '../../screens/auth/SplashPoweredByScreen';
import { VerifyEmailScreen } from '../../screens/auth/VerifyEmailScreen';
import type { AreaScreens } from '../areaScreens';

export const authScreens: AreaScreens<AuthRoutes> = {
  SplashLogo: { getComponent: () => SplashLogoScreen, options: { animation: 'none' } },
  SplashPoweredBy: { getComponent: () => SplashPoweredByScreen, options: { animation: 'none' } },
  SignInSignUp: { getComponent: () => SignInSignUpScreen, options: { animation: 'fade' } },
  CheckEmail: { getComponent: () => CheckEmailScreen },
  CheckSMS: { getComponent: () => CheckSMSScreen },
  EmailLinkLoading: { getComponent: () => EmailLinkLoadingScreen },
  SmsOtp: { getComponent: () => SmsOtpScreen },
  VerifyEmail: { getComponent: () => VerifyEmailScreen },
  SignupPasswordSetup: { getComponent: () => SignupPasswordSetupScreen },
  SignupSuccess: { getComponent: () => SignupSuccessScreen },
  ForgotPassword: { getComponent: () => ForgotPasswordScreen },
  ForgotPasswordEmailSent: { getComponent: () => ForgotPasswordEmailSentScreen },
  ForgotPasswordSmsOtp: { getComponent: () => ForgotPasswordSMSSentScreen },
  SetUpPassword: { getComponent: () => PasswordScreen },
  SetNewPassword: { getComponent: () => SetNewPasswordScreen },
  PasswordScreen: { getComponent: () => PasswordScreen },
  PasswordUpdated: { getComponent: () => PasswordUpdatedScreen },
  // Only links lead to these routes. They start the sign-in from the splash screen.
  MagicLinkRequest: { getComponent: () => SplashLogoScreen },
  MagicLinkWaiting: { getComponent: () => SplashLogoScreen },
  MagicLinkLogin: { getComponent: () => SplashLogoScreen },
  Login: { getComponent: () => SplashLogoScreen },
  Register: { getComponent: () => SplashLogoScreen },
};
