import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, render, screen } from '@testing-library/react-native';

import { getCurrentRouteName, navigate, navigationRef } from '../routing/navigationRef';
import * as newPassword from '../services/session/newPassword';
import { startAfresh, fakeCms } from '../testing/fakeCms';
import { TestProviders } from '../testing/renderScreen';
import { AuthNavigator } from './AuthNavigator';

const Stack = createNativeStackNavigator();
const user = { id: 'new', email: 'new@festival.example' };
const session = { storeUser: async () => {} };

const pass = (seconds: number) => act(() => jest.advanceTimersByTimeAsync(seconds * 1000));
const openScreens = () =>
  navigationRef.getRootState()?.routes[0]?.state?.routes.map(({ name }) => name);

startAfresh();
beforeEach(async () => {
  jest.useFakeTimers();
  fakeCms([]);
  await render(
    <TestProviders user={null} session={session}>
      <NavigationContainer ref={navigationRef}>
        <Stack.Navigator>
          <Stack.Screen name="Auth" component={AuthNavigator} />
        </Stack.Navigator>
      </NavigationContainer>
    </TestProviders>,
  );
});
afterEach(() => jest.useRealTimers());

test('what opens during the splash stays, and the sign-in lies beneath it', async () => {
  await pass(0.5);
  await act(async () => navigate('ForgotPassword'));
  await pass(2);
  await pass(2);
  expect(openScreens()).toEqual(['SignInSignUp', 'ForgotPassword']);
});

test('who goes back while the password is being set goes on once it is', async () => {
  let accept = () => {};
  jest
    .spyOn(newPassword, 'resetPassword')
    .mockReturnValue(new Promise((resolve) => (accept = () => resolve(user))));
  await act(async () => navigate('SetNewPassword', { user }));
  for (const field of screen.getAllByPlaceholderText(/password/i))
    await fireEvent.changeText(field, 'Lantern-88');
  await pass(1);
  await fireEvent.press(screen.getByText('Confirm'));
  await pass(0);
  await act(async () => navigationRef.goBack());
  await act(async () => accept());
  expect(getCurrentRouteName()).toBe('PasswordUpdated');
});
