import { createNativeStackNavigator } from '@react-navigation/native-stack';

import { screensOf } from './screens';

const Stack = createNativeStackNavigator();

/** The shop's stack navigator, from the collections to the submitted wishlist. */
export function ShopNavigator() {
  return (
    <Stack.Navigator initialRouteName="ShopCollections" screenOptions={{ headerShown: false }}>
      {screensOf('Shop').map((screen) => (
        <Stack.Screen key={screen.name} {...screen} />
      ))}
    </Stack.Navigator>
  );
}
