/*
 * Builds the native stack for sign-in and sign-up from the screen list of the `Auth` group. The
 * user and the sign-in state together decide which screen comes first, and only that screen
 * receives the resume parameters.
 */
import { createNativeStackNavigator } from '@react-navigation/native-stack';

import { colors } from '../config/theme';
import { useNavigationBar } from '../platform/navigationBar';
import { resolveAuthResumeRoute } from '../services/session/sessionUser';
import { useAuthStore } from '../stores/AuthStore';
import { screensOf } from './screens';

const Stack = createNativeStackNavigator();

/** The screens before the main app. It starts at the first step missing from the profile. */
export function AuthNavigator() {
  useNavigationBar();
  const { user, isAuthenticated } = useAuthStore();
  // The stack reads its initial route only when it mounts, so a later change of the user doesn't
  // move the visitor; the screens have to navigate themselves.
  const resume = resolveAuthResumeRoute(user, isAuthenticated);

  return (
    <Stack.Navigator
      initialRouteName={resume.name}
      screenOptions={{
        headerShown: false,
        contentStyle: { backgroundColor: colors.background.primary },
      }}
    >
      {screensOf('Auth').map((screen) => (
        <Stack.Screen
          key={screen.name}
          {...screen}
          initialParams={screen.name === resume.name ? resume.params : undefined}
        />
      ))}
    </Stack.Navigator>
  );
}
