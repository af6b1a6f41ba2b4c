import { createNativeStackNavigator } from '@react-navigation/native-stack';

import { PlaceholderScreen } from '../screens/PlaceholderScreen';
import { slideFull } from './screenOptions';
import type { HomeStackRoutes } from '../routing/routes';

const Stack = createNativeStackNavigator<HomeStackRoutes>();

/** A thin line parts the content from the header above it. */
const underLine = {
  gestureEnabled: true,
  fullScreenGestureEnabled: true,
  contentStyle: { borderTopWidth: 1, borderTopColor: '#FFFFFF' },
} as const;

export function HomeNavigator() {
  return (
    <Stack.Navigator screenOptions={{ headerShown: false }}>
      <Stack.Screen name="HomeScreen" component={PlaceholderScreen} />
      <Stack.Screen name="DynamicPillar" component={PlaceholderScreen} options={slideFull} />
      <Stack.Screen name="Media" component={PlaceholderScreen} options={underLine} />
      <Stack.Screen name="FAQ" component={PlaceholderScreen} options={slideFull} />
      <Stack.Screen name="Detail" component={PlaceholderScreen} options={underLine} />
      <Stack.Screen name="FoodBoothsEntry" component={PlaceholderScreen} options={slideFull} />
      <Stack.Screen name="FoodBoothDetail" component={PlaceholderScreen} options={slideFull} />
      <Stack.Screen name="HomeImageDetail" component={PlaceholderScreen} options={slideFull} />
    </Stack.Navigator>
  );
}
