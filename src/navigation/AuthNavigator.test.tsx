/*
 * Runs the sign-in screens in a real navigation container and checks where the visitor ends up
 * when timers, links and requests finish after another screen has opened or closed. Each test
 * moves with `navigate`, lets fake time pass and reads the open routes back from `navigationRef`.
 * The requests are spied on, so a test decides when and how they end.
 */
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { AxiosError } from 'axios';

import { getCurrentRouteName, navigate, navigationRef } from '../routing/navigationRef';
import { authService } from '../services/session/authService';
import * as newPassword from '../services/session/newPassword';
import { startAfresh, fakeCms } from '../testing/fakeCms';
import { TestProviders } from '../testing/renderScreen';
import { AuthNavigator } from './AuthNavigator';

const Stack = createNativeStackNavigator();
const user = { id: 'new', email: 'new@festival.example' };
/**
 * Storing the user changes nothing here, so any move to another screen comes from the screens
 * themselves.
 */
const session = { isAuthenticated: false, storeUser: async () => {}, setUser: () => {} };

/**
 * The clock moves inside `act`, so the state updates that the timers cause are rendered before the
 * test goes on.
 */
const pass = (seconds: number) => act(() => jest.advanceTimersByTimeAsync(seconds * 1000));
/**
 * Lists the stack inside `Auth` from the bottom up. It is undefined until that nested stack has
 * state.
 */
const openScreens = () =>
  navigationRef.getRootState()?.routes[0]?.state?.routes.map(({ name }) => name);

startAfresh();
beforeEach(async () => {
  // Fake time has to start before the render, or timers set by the first screen would run on the
  // real clock.
  jest.useFakeTimers();
  fakeCms([]);
  await render(
    <TestProviders user={user} session={session}>
      <NavigationContainer ref={navigationRef}>
        <Stack.Navigator>
          <Stack.Screen name="Auth" component={AuthNavigator} />
        </Stack.Navigator>
      </NavigationContainer>
    </TestProviders>,
  );
});
afterEach(() => jest.useRealTimers());

test('a screen that opens during the splash stays open, with the sign-in beneath it', async () => {
  await pass(0.5);
  await act(async () => navigate('ForgotPassword'));
  await pass(2);
  // A second step also runs timers that were set by effects at the end of the first.
  await pass(2);
  expect(openScreens()).toEqual(['SignInSignUp', 'ForgotPassword']);
});

test('a screen that opens while a link loads stays open, and the link is verified beneath it', async () => {
  // This promise never settles, so the verification stays pending while the routes are read.
  jest.spyOn(authService, 'verifyMagicLinkOnly').mockReturnValue(new Promise(() => {}));
  await act(async () => navigate('EmailLinkLoading', { email: user.email, token: '1' }));
  await act(async () => navigate('ForgotPassword'));
  await pass(2);
  expect(openScreens()?.slice(1)).toEqual(['VerifyEmail', 'ForgotPassword']);
});

test('a sign-in link that met no network is sent again at the next tap', async () => {
  const verify = jest.spyOn(authService, 'verifyMagicLinkOnly');
  const tap = async () => {
    await act(async () => navigate('VerifyEmail', { email: user.email, token: 'good' }));
    await pass(8);
    await pass(1);
  };
  jest.spyOn(console, 'error').mockImplementation();
  // Without a response, the error stands for a request that never reached the server.
  verify.mockRejectedValue(new AxiosError('Network Error', 'ERR_NETWORK'));
  await tap();
  expect(screen.getByText('Verification Failed')).toBeTruthy();

  // The link is the same as before, so this passes only if the failed attempt hasn't used it up.
  verify.mockResolvedValue({ user });
  await tap();
  expect(getCurrentRouteName()).toBe('SignupPasswordSetup');
});

test.each([
  ['SetNewPassword', 'PasswordUpdated', {}],
  ['SignupPasswordSetup', 'CompleteProfile', {}],
  ['PasswordScreen', 'CompleteProfile', {}],
  ['PasswordScreen', 'CompleteProfile', { mode: 'setup' }],
] as const)(
  'after leaving %s while its request runs, the visitor gets to %s (%j)',
  async (route, next, more) => {
    // Keeps the promise's `resolve` within reach, so that the request can succeed after the screen
    // has been left.
    let accept = () => {};
    const accepted = new Promise<typeof user>((resolve) => (accept = () => resolve(user)));
    jest.spyOn(newPassword, 'resetPassword').mockReturnValue(accepted);
    jest.spyOn(newPassword, 'setUpPassword').mockReturnValue(accepted);
    jest.spyOn(newPassword, 'addPassword').mockReturnValue(accepted);
    jest
      .spyOn(authService, 'login')
      .mockReturnValue(
        accepted.then(() => ({ user, tokens: { accessToken: 'a', refreshToken: 'r' } })),
      );
    await act(async () => navigate(route, { user, email: user.email, ...more }));
    for (const field of screen.getAllByPlaceholderText(/password/i))
      await fireEvent.changeText(field, 'Lantern-88');
    await pass(1);
    await fireEvent.press(screen.getByText(/^(Confirm|Next|Continue)$/));
    // Lets the press take effect, so the request is already running when the visitor goes back.
    await pass(0);
    await act(async () => navigationRef.goBack());
    await act(async () => accept());
    expect(getCurrentRouteName()).toBe(next);
  },
);
