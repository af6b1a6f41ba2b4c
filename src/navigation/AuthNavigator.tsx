import { createNativeStackNavigator } from '@react-navigation/native-stack';

import { colors } from '../config/theme';
import { useNavigationBar } from '../platform/navigationBar';
import { resolveAuthResumeRoute } from '../services/session/sessionUser';
import { useAuthStore } from '../stores/AuthStore';
import { screensOf } from './screens';

const Stack = createNativeStackNavigator();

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
