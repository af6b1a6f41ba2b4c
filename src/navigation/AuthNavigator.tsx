import { createNativeStackNavigator } from '@react-navigation/native-stack';

import { colors } from '../config/theme';
import { useNavigationBar } from '../platform/navigationBar';
import { CheckEmailScreen } from '../screens/auth/CheckEmailScreen';
import { CheckSMSScreen } from '../screens/auth/CheckSMSScreen';
import { EmailLinkLoadingScreen } from '../screens/auth/EmailLinkLoadingScreen';
import { ForgotPasswordEmailSentScreen } from '../screens/auth/ForgotPasswordEmailSentScreen';
import { ForgotPasswordScreen } from '../screens/auth/ForgotPasswordScreen';
import { ForgotPasswordSMSSentScreen } from '../screens/auth/ForgotPasswordSMSSentScreen';
import { PasswordScreen } from '../screens/auth/PasswordScreen';
import { PasswordUpdatedScreen } from '../screens/auth/PasswordUpdatedScreen';
import { SetNewPasswordScreen } from '../screens/auth/SetNewPasswordScreen';
import { SignInSignUpScreen } from '../screens/auth/SignInSignUpScreen';
import { SignupPasswordSetupScreen } from '../screens/auth/SignupPasswordSetupScreen';
import { SignupSuccessScreen } from '../screens/auth/SignupSuccessScreen';
import { SmsOtpScreen } from '../screens/auth/SmsOtpScreen';
import { SplashLogoScreen } from '../screens/auth/SplashLogoScreen';
import { SplashPoweredByScreen } from '../screens/auth/SplashPoweredByScreen';
import { VerifyEmailScreen } from '../screens/auth/VerifyEmailScreen';
import { PlaceholderScreen } from '../screens/PlaceholderScreen';
import { resolveAuthResumeRoute } from '../services/session/sessionUser';
import { useAuthStore } from '../stores/AuthStore';
import type { AuthStackRoutes } from '../routing/routes';

const Stack = createNativeStackNavigator<AuthStackRoutes>();

/** All that a visitor sees before the main app. It opens at the first gap of the profile. */
export function AuthNavigator() {
  useNavigationBar();
  const { user, isAuthenticated } = useAuthStore();
  const resume = resolveAuthResumeRoute(user, isAuthenticated);
  /** Where the stack opens, that screen gets what it needs. */
  const resumed = (name: typeof resume.name) =>
    resume.name === name ? (resume.params as never) : undefined;

  return (
    <Stack.Navigator
      initialRouteName={resume.name}
      screenOptions={{
        headerShown: false,
        contentStyle: { backgroundColor: colors.background.primary },
      }}
    >
      <Stack.Group screenOptions={{ animation: 'none' }}>
        <Stack.Screen name="SplashLogo" component={SplashLogoScreen} />
        <Stack.Screen name="SplashPoweredBy" component={SplashPoweredByScreen} />
      </Stack.Group>
      <Stack.Screen
        name="SignInSignUp"
        component={SignInSignUpScreen}
        options={{ animation: 'fade' }}
      />
      <Stack.Screen name="CheckEmail" component={CheckEmailScreen} />
      <Stack.Screen name="CheckSMS" component={CheckSMSScreen} />
      <Stack.Screen name="EmailLinkLoading" component={EmailLinkLoadingScreen} />
      <Stack.Screen name="VerifyEmail" component={VerifyEmailScreen} />

      <Stack.Screen name="SmsOtp" component={SmsOtpScreen} />
      <Stack.Screen name="SignupPasswordSetup" component={SignupPasswordSetupScreen} />
      <Stack.Screen name="SignupSuccess" component={SignupSuccessScreen} />
      <Stack.Screen name="ForgotPassword" component={ForgotPasswordScreen} />
      <Stack.Screen name="ForgotPasswordEmailSent" component={ForgotPasswordEmailSentScreen} />
      <Stack.Screen name="ForgotPasswordSmsOtp" component={ForgotPasswordSMSSentScreen} />
      <Stack.Screen name="SetUpPassword" component={PasswordScreen} />
      <Stack.Screen name="SetNewPassword" component={SetNewPasswordScreen} />
      <Stack.Screen
        name="PasswordScreen"
        component={PasswordScreen}
        initialParams={resumed('PasswordScreen')}
      />
      <Stack.Screen name="PasswordUpdated" component={PasswordUpdatedScreen} />

      <Stack.Screen
        name="CompleteProfile"
        component={PlaceholderScreen}
        initialParams={resumed('CompleteProfile')}
      />
      <Stack.Screen
        name="Preferences"
        component={PlaceholderScreen}
        initialParams={resumed('Preferences')}
      />
      <Stack.Screen
        name="AuthSelfieCapture"
        component={PlaceholderScreen}
        initialParams={resumed('AuthSelfieCapture')}
      />
      <Stack.Screen name="AuthSelfieConfirmation" component={PlaceholderScreen} />

      {/* Names that links use. */}
      <Stack.Screen name="MagicLinkRequest" component={SplashLogoScreen} />
      <Stack.Screen name="MagicLinkWaiting" component={SplashLogoScreen} />
      <Stack.Screen name="MagicLinkLogin" component={SplashLogoScreen} />
      <Stack.Screen name="Login" component={SplashLogoScreen} />
      <Stack.Screen name="Register" component={SplashLogoScreen} />
    </Stack.Navigator>
  );
}
