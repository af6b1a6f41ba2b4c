import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentType } from 'react';

import type { AreaScreens } from '../navigation/areaScreens';
import { navigationRef } from '../routing/navigationRef';
import { type Surroundings, TestProviders } from './renderScreen';

/** Helpers for tests of screens that open others. They need Jest's fake timers. */

export const pass = (milliseconds = 100) => act(() => jest.advanceTimersByTimeAsync(milliseconds));

export async function press(name: string) {
  await fireEvent.press(screen.getByRole('button', { name }));
  await pass();
}

/** The names of the routes on top of the main stack. */
export const openRoutes = () =>
  navigationRef
    .getRootState()
    ?.routes.slice(1)
    .map(({ name }) => name);

const Stack = createNativeStackNavigator();
const Nothing = () => null;

/** Renders a root stack with the screens of an area, one of them open on top of `Main`. */
export async function renderRoutes(
  screens: AreaScreens<Record<string, unknown>>,
  open: { name: string; params?: object } | { Main: ComponentType },
  surroundings?: Surroundings,
) {
  const routes = 'Main' in open ? [] : [open];
  await render(
    <TestProviders {...surroundings}>
      <NavigationContainer
        ref={navigationRef}
        initialState={{ routes: [{ name: 'Main' }, ...routes] }}
      >
        <Stack.Navigator screenOptions={{ headerShown: false }}>
          <Stack.Screen name="Main" component={'Main' in open ? open.Main : Nothing} />
          {Object.entries(screens).map(([name, { getComponent }]) => (
            <Stack.Screen key={name} name={name} component={getComponent() as ComponentType} />
          ))}
        </Stack.Navigator>
      </NavigationContainer>
    </TestProviders>,
  );
  await pass();
  await pass();
}
