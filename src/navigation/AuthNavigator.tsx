import { createNativeStackNavigator } from '@react-navigation/native-stack';

import { colors } from '../config/theme';
import { useNavigationBar } from '../platform/navigationBar';
import { PlaceholderScreen } from '../screens/PlaceholderScreen';
import { resolveAuthResumeRoute } from '../services/session/sessionUser';
import { useAuthStore } from '../stores/AuthStore';
import type { AuthStackRoutes } from './routes';

const Stack = createNativeStackNavigator<AuthStackRoutes>();

const ROUTES: (keyof AuthStackRoutes)[] = [
  'SplashLogo',
  'SplashPoweredBy',
  'SignInSignUp',
  'CheckEmail',
  'CheckSMS',
  'EmailLinkLoading',
  'SmsOtp',
  'VerifyEmail',
  'SignupPasswordSetup',
  'SignupSuccess',
  'ForgotPassword',
  'ForgotPasswordEmailSent',
  'ForgotPasswordSmsOtp',
  'SetUpPassword',
  'SetNewPassword',
  'PasswordScreen',
  'PasswordUpdated',
  'CompleteProfile',
  'Preferences',
  'AuthSelfieCapture',
  'AuthSelfieConfirmation',
  'MagicLinkRequest',
  'MagicLinkWaiting',
  'MagicLinkLogin',
  'Login',
  'Register',
];

/** All that a visitor sees before the main app. It opens at the first gap of the profile. */
export function AuthNavigator() {
  useNavigationBar();
  const { user, isAuthenticated } = useAuthStore();
  const resume = resolveAuthResumeRoute(user, isAuthenticated);

  return (
    <Stack.Navigator
      initialRouteName={resume.name}
      screenOptions={{
        headerShown: false,
        contentStyle: { backgroundColor: colors.background.primary },
      }}
    >
      {ROUTES.map((name) => (
        <Stack.Screen key={name} name={name} component={PlaceholderScreen} />
      ))}
    </Stack.Navigator>
  );
}
