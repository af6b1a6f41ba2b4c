import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentType } from 'react';

import { pricingScreens } from '../navigation/areas/pricing';
import { navigationRef } from '../routing/navigationRef';
import type { PricingRoutes } from '../routing/routes/pricing';
import { apiClient } from '../services/api/apiClient';
import { answerWith, type FakeAnswer } from './fakeBackEnd';
import { type Surroundings, TestProviders } from './renderScreen';

/** For tests of the pricing screens, which run on Jest's clock. */

export const ok = (data?: unknown): FakeAnswer => ({ body: { success: true, data } });

/**
 * A pricing back end that answers by the last word of the path. The answers can be changed later;
 * `count` tells how often one was asked for.
 */
export function fakePricing(answers: Record<string, FakeAnswer | Promise<FakeAnswer>>) {
  const nameOf = (url: string) => url.split('/').at(-1) ?? '';
  const sent = answerWith(apiClient, ({ url }) => answers[nameOf(url)]);
  const calls = (name: string) => sent.filter(({ url }) => nameOf(url) === name);
  return { answers, sent, calls, count: (name: string) => calls(name).length };
}

export const pass = (milliseconds = 100) => act(() => jest.advanceTimersByTimeAsync(milliseconds));

export async function press(name: string) {
  await fireEvent.press(screen.getByRole('button', { name }));
  await pass();
}

/** The names of the routes that lie over the main stack. */
export const openRoutes = () =>
  navigationRef
    .getRootState()
    ?.routes.slice(1)
    .map(({ name }) => name);

const Stack = createNativeStackNavigator();
const Nothing = () => null;

/** A root stack with all pricing screens, one of them open over `Main`. */
export async function renderPricing<Name extends keyof PricingRoutes>(
  open: { name: Name; params: PricingRoutes[Name] } | { Main: ComponentType },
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
          {Object.entries(pricingScreens).map(([name, { getComponent }]) => (
            <Stack.Screen key={name} name={name} component={getComponent() as ComponentType} />
          ))}
        </Stack.Navigator>
      </NavigationContainer>
    </TestProviders>,
  );
  await pass();
  await pass();
}
