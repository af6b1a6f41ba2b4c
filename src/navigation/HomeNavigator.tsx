import { createNativeStackNavigator } from '@react-navigation/native-stack';

import { screensOf } from './screens';

const Stack = createNativeStackNavigator();

/** The stack inside the Home tab. */
export function HomeNavigator() {
  return (
    <Stack.Navigator initialRouteName="HomeScreen" screenOptions={{ headerShown: false }}>
      {screensOf('Home').map((screen) => (
        <Stack.Screen key={screen.name} {...screen} />
      ))}
    </Stack.Navigator>
  );
}
